import { button } from '../../controls'
import { userWith } from '../../world/account/accounts'
import { openOrdersOf, withdrawableOf } from '../../world/account/leaving'
import { happen, type Order } from '../../world/orders/orders'
import { cancelWithRefund, moveRefundOn } from '../../world/orders/refunds'
import { complaintsOf, isSettled, moveComplaintOn } from '../../world/safety/complaints'
import { enter } from '../../world/wallet/balance'
import { moveWithdrawalOn, openWithdrawalsOf } from '../../world/wallet/withdrawals'

/** One step towards its end, by the shortest way. */
function windDown(order: Order) {
  if (order.stage === 'unpaid') happen(order, 'giveUp', 'user')
  else if (order.stage === 'paused') happen(order, 'resume', 'coach')
  else if (order.stage === 'running' || order.stage === 'timeUp') happen(order, 'finish', 'coach')
  else if (order.stage === 'refunding') moveRefundOn(order)
  else cancelWithRefund(order)
}

/** Ends whatever stands in the way of deleting the account. */
export function settleUp(phone?: string) {
  const { id: userId } = userWith(phone)
  while (openOrdersOf(userId).length) openOrdersOf(userId).forEach(windDown)
  while (openWithdrawalsOf(userId).length) moveWithdrawalOn(userId)
  const fen = withdrawableOf(userId)
  if (fen) enter({ userId, kind: 'withdrawal', subject: '提现到支付宝', fen: -fen })
  for (const complaint of complaintsOf(userId))
    while (!isSettled(complaint)) moveComplaintOn(complaint)
}

export const controls = [button('了结订单、余额和投诉', ({ user }) => settleUp(user.phone))]
