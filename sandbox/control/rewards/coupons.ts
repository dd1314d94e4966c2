import { userWith } from '../../world/account/accounts'
import { issueCoupons } from '../../world/rewards/coupons'
import { choice } from '../../controls'

/** Coupons wait for the user until the next tab that shows. */
export const coupons = (count: number, phone?: string) => issueCoupons(userWith(phone).id, count)

export const controls = [
  choice('赠送优惠券', { 一张: 1, 两张: 2, 三张: 3 }, ({ user }, count) =>
    coupons(count, user.phone),
  ),
]
