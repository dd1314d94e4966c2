import { delOrder, getList, orderKind, type OrderListItem } from '../../../src/api/order'
import { answer, page } from '../../answer'
import { hide, listedOrders } from '../../world/orders/list'
import { orderOf, timeOf, type Order } from '../../world/orders/orders'
import { billOf, paymentOf } from '../../world/pay/payments'
import { kcalOfLesson } from '../../world/safety/coachRecords'
import { isHeld } from '../../world/sport/days'
import { lessonDetail, textOf } from './detail'

const payTypes = { alipay: 1, wechat: 2, nothing: 200 }

function listItem(order: Order): OrderListItem {
  const detail = lessonDetail(order)
  const payment = paymentOf(billOf(order.userId, order.number))
  return {
    orderNumber: order.number,
    type: order.kind,
    status: detail.status,
    statusName: detail.statusName,
    orderMode: order.mode,
    orderType: order.kind === orderKind.gym ? (order.gym ? 1 : 2) : undefined,
    skOrderNumber: order.packageNumber ?? null,
    payType: payment ? payTypes[payment.method] : 0,
    startTime: detail.startTime,
    realityStartTime: detail.realityStartTime,
    realityEndTime: textOf(timeOf(order, 'finished')),
    dissipation: isHeld(order) ? kcalOfLesson(order) : null,
    isComment: detail.isComment,
    showTrainButton: detail.showTrainButton,
    newQuestionnaire: detail.newQuestionnaire,
    serviceName: order.course.name,
    cover: detail.cover,
    duration: order.minutes,
    price: detail.price,
    coachId: detail.coachId,
    coachName: detail.coachName,
    coachAvatar: detail.coachAvatar,
    gymName: order.gym?.name,
    fullAddressName: order.door?.text ?? order.gym?.address ?? '',
  }
}

answer(getList, ({ user, query }) => {
  const listed = page(listedOrders(user.id, Number(query.status)), query)
  return { ...listed, records: listed.records.map(listItem) }
})

answer(delOrder, ({ user, body }) => hide(orderOf(user.id, body.orderNumber)))
