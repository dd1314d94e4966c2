import { refuse } from '../../answer'
import { choice } from '../../controls'
import type { Order } from '../../world/orders/orders'
import { failRefund, moveRefundOn } from '../../world/orders/refunds'
import { act } from './coach'

const isRefunding = ({ stage }: Order) => stage === 'refunding'

/** Begun → under way → done, without the wait. */
export const moveOn = act(isRefunding, moveRefundOn)
/** The wallet doesn't take the money back. */
export const fail = act(isRefunding, failRefund)

export const controls = [
  choice('退款', { 推进一步: moveOn, 失败: fail }, ({ user }, hand) => {
    const told = hand(undefined, user.id) ?? refuse('没有正在退款的订单')
    // The order of a refund that failed goes on reading "退款中".
    return hand === fail ? `${told}，退款进度中显示失败` : told
  }),
]
