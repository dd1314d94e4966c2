import { accountByPhone } from '../world/accounts'
import { offerDraw } from '../world/draws'

/** Offers the draw for new users to the demo user, or to another one, once more. */
export const offer = (phone = '13800138000') => offerDraw(accountByPhone(phone)!.id)
