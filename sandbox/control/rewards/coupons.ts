import { userWith } from '../../world/account/accounts'
import { issueCoupons } from '../../world/rewards/coupons'

/** Coupons wait for the user until the next tab that shows. */
export const coupons = (count: number, phone?: string) => issueCoupons(userWith(phone).id, count)
