/** What a user must have settled before the account can be deleted, as the deletion notice lists it. */
import { orderKind } from '../../../src/api/order'
import { ordersOf } from '../orders/orders'
import type { Stage } from '../orders/stages'
import { complaintsOf, isSettled } from '../safety/complaints'
import { fundsOf } from '../wallet/balance'
import { openWithdrawalsOf, withdrawalUnit } from '../wallet/withdrawals'

const ended: Stage[] = ['finished', 'evaluated', 'givenUp', 'cancelled', 'refunded']

/** A paid package waits for nothing: its lessons are lost with the account. */
export const openOrdersOf = (userId: string) =>
  ordersOf(userId).filter(
    ({ kind, stage }) =>
      !ended.includes(stage) && !(kind === orderKind.package && stage === 'paid'),
  )

/** In fen. Less than the smallest withdrawal can't be taken out, and so holds nobody back. */
export const withdrawableOf = (userId: string) =>
  fundsOf(userId) - (fundsOf(userId) % (withdrawalUnit * 100))

export function obstacleToLeaving(userId: string) {
  if (openOrdersOf(userId).length) return '还有未完成的订单，暂时无法注销'
  if (withdrawableOf(userId)) return '钱包还有余额，请提现后再注销'
  if (openWithdrawalsOf(userId).length) return '还有处理中的提现，暂时无法注销'
  if (!complaintsOf(userId).every(isSettled)) return '还有处理中的投诉，暂时无法注销'
  return undefined
}
