import { userWith } from '../../world/account/accounts'
import { offerDraw } from '../../world/rewards/draws'
import { button } from '../../controls'

/** Offers the draw for new users to the demo user, or to another one, once more. */
export const offer = (phone?: string) => offerDraw(userWith(phone).id)

export const controls = [button('送新人抽奖', ({ user }) => offer(user.phone))]
