import { createReward, getCoach, getReward, type TipAmount } from '../../../src/api/order'
import { answer } from '../../answer'
import { orderOf } from '../../world/orders/orders'
import { coachToTip, largestTip, orderTip, usualTips } from '../../world/orders/tips'

answer(getCoach, ({ user, query }) => {
  const order = orderOf(user.id, query.orderNumber)
  const { avatar, name } = coachToTip(order)
  return { imgUrl: avatar, title: name, description: `陪你完成了「${order.course.name}」` }
})

answer(getReward, ({ user, query }): TipAmount[] => {
  orderOf(user.id, query.orderNumber)
  return [
    ...usualTips.map((amount) => ({ amount, amountCategory: 1 as const })),
    { amount: largestTip, amountCategory: 2 },
  ]
})

answer(createReward, ({ user, body }) =>
  orderTip(orderOf(user.id, body.orderNumber), body.coachId, String(body.amount)),
)
