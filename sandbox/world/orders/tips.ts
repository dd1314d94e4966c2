import { refuse } from '../../answer'
import { issueBill } from '../pay/payments'
import { newId, seeded } from '../state'
import { timeOf, type Order } from './orders'

/** In yuan. */
export const usualTips = [6.6, 8.8, 18.8, 28, 66, 88]
export const largestTip = 200

/** The tips that were paid, in yuan. */
const tips = seeded(() => [] as { orderNumber: string; amount: number }[])

export const tipsFor = (orderNumber: string) =>
  tips()
    .filter((tip) => tip.orderNumber === orderNumber)
    .map(({ amount }) => amount)

/** Whom the user can tip for an order. */
export const coachToTip = (order: Order) =>
  (timeOf(order, 'finished') ? order.coach : undefined) ?? refuse('课程结束后才能打赏教练')

/** Orders a tip, which has a bill of its own, and answers that bill's number. */
export function orderTip(order: Order, coachId: string, yuan: string) {
  const coach = coachToTip(order)
  if (coach.id !== coachId) refuse('只能打赏本次上课的教练')
  if (!/^(\d+\.?\d{0,2}|\.\d{1,2})$/.test(yuan)) refuse('请输入正确的金额，最多两位小数')
  const amount = Number(yuan)
  if (amount < 0.01) refuse('打赏金额不能低于0.01元')
  if (amount > largestTip) refuse(`打赏金额不能超过${largestTip}元`)
  const number = newId()
  issueBill({
    number,
    userId: order.userId,
    subject: `打赏${coach.name}教练`,
    amount,
    payUntil: Infinity,
    obstacle: () => undefined,
    onPaid: () => tips().push({ orderNumber: order.number, amount }),
  })
  return number
}
