import { myCards } from '../../../src/api/booking'
import { createOrder, getList } from '../../../src/api/countCard'
import { getDetail, getUse } from '../../../src/api/myCountCards'
import { answer, page } from '../../answer'
import { ordersOf, timeOf, type Order } from '../../world/orders/orders'
import { steps } from '../../world/orders/stages'
import { methodNames } from '../../world/pay/payments'
import { inSameCity } from '../../world/shell/regions'
import { timeText } from '../../world/state'
import { cardsOnSale, orderCard } from '../../world/wallet/cardShop'
import { cardView, productView } from '../../world/wallet/cardViews'
import { cardsOf, fenFor, ownCard, statusOf } from '../../world/wallet/countCards'

answer(myCards, ({ user, query }) => {
  const cards = cardsOf(user.id).filter(
    (card) =>
      statusOf(card) === Number(query.cardStatus) &&
      (!query.courseType || card.course.id === query.courseType) &&
      (!query.cityCode || inSameCity(card.city.code, query.cityCode)),
  )
  return page(cards.map(cardView), query)
})

answer(getDetail, ({ user, query }) => {
  const card = ownCard(user.id, query.cardNo)
  return {
    ...cardView(card),
    payTypeName: methodNames[card.method],
    payPrice: fenFor(card),
    payTime: timeText(card.at),
    orderNo: card.orderNo,
  }
})

/** Paying an order takes a lesson, and cancelling it gives that back. The latest first. */
const usesBy = (order: Order) =>
  [
    { at: timeOf(order, steps.cancel.to), transactionType: 2, type: 1 },
    { at: timeOf(order, 'paid'), transactionType: 1, type: null },
  ].flatMap(({ at, ...use }) => (at ? [{ ...use, at, order }] : []))

answer(getUse, ({ user, query }) => {
  const { cardNo } = ownCard(user.id, query.cardNo)
  return ordersOf(user.id)
    .filter((order) => order.cardNo === cardNo)
    .flatMap(usesBy)
    .sort((one, other) => other.at - one.at)
    .map(({ order, at, ...use }) => ({
      ...use,
      courseTypeName: order.course.name,
      useMeasuredCount: 1,
      orderNo: order.number,
      showTime: timeText(at),
    }))
})

answer(getList, ({ query }) => {
  const products = cardsOnSale
    .filter(({ city }) => inSameCity(city.code, query.cityCode))
    .filter(({ course }) => !query.courseType || course.id === query.courseType)
  return page(products.map(productView), query)
})

answer(createOrder, ({ user, body }) => orderCard(user.id, body.measuredId, body.payAmount))
