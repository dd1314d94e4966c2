import {
  doorSave,
  gymsiteSave,
  onlineSave,
  siteSave,
  sjkbOrderSave,
} from '../../../src/api/booking'
import {
  getreminder,
  getSiteDeta,
  type OrderTimelineEntry,
  type SiteOrderDetail,
} from '../../../src/api/order'
import { answer } from '../../answer'
import { accountById } from '../../world/account/accounts'
import { metresTo } from '../../world/booking/coaches'
import { coverOf } from '../../world/booking/courses'
import { orderOf, payUntil, timeOf, type Order } from '../../world/orders/orders'
import { placeOrder } from '../../world/orders/place'
import { reminders } from '../../world/orders/reminders'
import { statuses, statusName, type Stage } from '../../world/orders/stages'
import { timeText } from '../../world/state'

// Ordering. Each answers the order's number.

answer(doorSave, ({ user, body }) => {
  const wish = {
    way: 'door',
    courseId: body.reservationServiceId,
    coachId: body.coachId,
    cityCode: body.cityCode,
    startTime: body.startTime,
    address: {
      text: body.userAddress,
      latitude: Number(body.latitude),
      longitude: Number(body.longitude),
    },
    remark: body.reservationRemark,
    couponId: body.couponId,
    cardNo: body.measuredCardNo,
  } as const
  // Published for any coach to take, it names only the course's price.
  return placeOrder(user.id, wish, ({ lesson, total }) =>
    body.coachId ? [body.totalPrice ?? '', total] : [body.settingPrice, lesson],
  ).number
})

answer(onlineSave, ({ user, body }) => {
  const { coachId, reservationServiceId: courseId, expectStartTime: startTime, couponId } = body
  const wish = { way: 'online', coachId, courseId, startTime, couponId } as const
  return placeOrder(user.id, wish, ({ total }) => [body.price, total]).number
})

answer(siteSave, ({ user, body }) => {
  const { coachId, courseId, gymId, roomId, beginTime: startTime, notes: remark, couponId } = body
  const wish = {
    way: 'free',
    coachId,
    courseId,
    gymId,
    roomId,
    startTime,
    remark,
    couponId,
  } as const
  return placeOrder(user.id, wish, ({ total }) => [body.price, total]).number
})

answer(gymsiteSave, ({ user, body }) => {
  const { coachId, courseId, notes: remark, couponId } = body
  const wish = { way: 'free', coachId, courseId, remark, couponId } as const
  return placeOrder(user.id, wish, ({ total }) => [body.price, total]).number
})

answer(sjkbOrderSave, ({ user, body }) => {
  const { coachId, courseTypeId: courseId, remark, couponId } = body
  const wish = { way: 'package', coachId, courseId, remark, couponId } as const
  return placeOrder(user.id, wish, ({ total }) => [body.totalPrice, total]).number
})

// An order as its pages show it

const textOf = (at?: number) => (at === undefined ? null : timeText(at))

const events: Partial<Record<Stage, string>> = {
  unpaid: '提交订单',
  paid: '支付成功',
  accepted: '教练接单',
  ready: '准备上课',
  running: '开始上课',
  finished: '课程结束',
  evaluated: '完成评价',
  givenUp: '订单取消',
  cancelled: '订单取消',
}

function timeline({ history, userId, coach }: Order): OrderTimelineEntry[] {
  const names = { user: accountById(userId)?.name, coach: coach?.name, clock: '系统' }
  return history.flatMap(({ stage, at, by }) => {
    const title = events[stage]
    return title ? [{ title, name: names[by], date: timeText(at) }] : []
  })
}

answer(getSiteDeta, ({ user, query }): SiteOrderDetail => {
  const order = orderOf(user.id, query.orderNumber)
  const { coach, course, gym, room, price, stage, startsAt, minutes } = order
  const metres = gym && metresTo(gym, query)
  return {
    orderNumber: order.number,
    status: statuses[order.kind][stage]!,
    statusName: statusName(order.kind, stage),
    orderMode: order.mode,
    orderType: gym ? 1 : 2,
    sourceType: 1,
    skOrderNumber: null,
    lastPayTime: timeText(payUntil(order)),
    paymentTime: textOf(timeOf(order, 'paid')),
    startTime: textOf(startsAt),
    endTime: textOf(startsAt && startsAt + minutes * 60_000),
    realityStartTime: textOf(timeOf(order, 'running')),
    realityEndTime: textOf(timeOf(order, 'finished')),
    duration: minutes,
    coachId: coach?.id ?? '',
    coachName: coach?.name ?? '',
    coachShowName: coach?.name ?? '',
    coachPhone: coach?.phone ?? '',
    coachAvatar: coach?.avatar ?? '',
    courseTypeId: course.id,
    courseTypeName: course.name,
    courseContent: course.content,
    courseDel: 0,
    cover: coverOf(course),
    cityCode: order.cityCode,
    fullAddressName: gym?.address ?? '',
    address: gym?.address ?? '',
    gymName: gym?.name ?? '',
    gymAvatar: gym?.picture ?? '',
    gymLatitude: gym?.latitude ?? '',
    gymLongitude: gym?.longitude ?? '',
    distance: metres ? metres / 1000 : null,
    roomName: room?.name ?? '',
    servicePhone: gym?.phone ?? '',
    coursePrice: price.lesson,
    areaPrice: price.room,
    fare: price.fare,
    fareRemark: null,
    couponPrice: Math.abs(price.saving),
    price: price.total.toFixed(2),
    buyCode: null,
    buyCodeStatus: null,
    expirationStartDate: null,
    expirationEndDate: null,
    dissipations: null,
    newQuestionnaire: true,
    showTrainButton: false,
    isComment: stage === 'finished' ? 2 : stage === 'evaluated' ? 3 : 1,
    afterSalesStatus: null,
    energy: null,
    remark: order.remark,
    list: timeline(order),
  }
})

answer(getreminder, ({ query }) => ({ content: reminders[query.type] ?? reminders[1001] }))
