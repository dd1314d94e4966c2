import {
  getDoor,
  onlineorderDetail,
  showPop,
  userEndLessons,
  userFieldEndLessons,
  orderKind,
  commentState,
} from '../../../src/api/order'
import { answer } from '../../answer'
import { coverOf } from '../../world/booking/courses'
import { secondsLeft } from '../../world/orders/lessons'
import { happen, orderOf, payUntil, timeOf } from '../../world/orders/orders'
import { statuses, statusName, type Stage } from '../../world/orders/stages'
import { timeText } from '../../world/state'
import { coachOf, commentStateOf, lessonDetail, orderOfKind, textOf, timeline } from './detail'

answer(getDoor, ({ user, query }) => {
  const order = orderOfKind(orderKind.door, user.id, query.orderNumber)
  const { region, text, contact, hasLift, equipment } = order.door!
  return {
    ...lessonDetail(order),
    type: order.kind,
    payTime: textOf(timeOf(order, 'paid')),
    fullAddressName: region,
    userAddress: text,
    userName: contact.name,
    userShowName: contact.name,
    phone: contact.phone,
    reservationSex: order.wantedSex ?? 0,
    coachPrice: order.coach ? order.price.lesson : null,
    isMeasured: !!order.cardNo,
    lift: hasLift ? 1 : 2,
    instrumentName: equipment.join('、'),
    reservationRemark: order.remark,
  }
})

const onlineHints: Partial<Record<Stage, string>> = {
  unpaid: '请在30分钟内完成支付，超时预约将自动取消',
  paid: '已通知教练，接单后会第一时间告诉您',
  accepted: '教练已接单，请提前5分钟准备好场地和网络',
  ready: '教室已开放，点击“去上课”进入教室',
  running: '课程正在进行，点击“去上课”回到教室',
  paused: '教练暂停了课程，暂停期间不计时',
  finished: '课程已结束，说说这节课的感受吧',
  givenUp: '订单未支付，已取消',
}

answer(onlineorderDetail, ({ user, body }) => {
  const order = orderOfKind(orderKind.online, user.id, body.orderNum)
  const { kind, stage, coach, course, price, minutes } = order
  return {
    orderStateNum: statuses[kind][stage]!,
    orderState: statusName(kind, stage),
    titleDesribj: onlineHints[stage] ?? null,
    isComment: commentStateOf(order),
    coursePrice: price.lesson.toFixed(2),
    cityCode: order.cityCode,
    orderEndTime: timeText(payUntil(order)),
    paymentTime: textOf(timeOf(order, 'paid')),
    timeRemainingSeconds: secondsLeft(order),
    releaseRecords: timeline(order),
    personalOnlineLiveVo: {
      type: kind,
      isComment: commentStateOf(order),
      orderMode: order.mode,
      startTime: timeText(order.startsAt),
      endTime: timeText(order.startsAt! + minutes * 60_000),
      onlineCourseId: course.id,
      courseName: course.name,
      courseIntro: course.content,
      courseDuration: minutes,
      cover: coverOf(course),
      coachUserId: coach?.id ?? '',
      ...coachOf(order),
      url: coach?.avatar ?? '',
      address: coach?.skills.join(' · ') ?? '',
      useCoupon: price.saving > 0,
      couponPrice: Math.max(price.saving, 0).toFixed(2),
      isMeasured: !!order.cardNo,
      price: price.total.toFixed(2),
    },
  }
})

for (const endpoint of [userEndLessons, userFieldEndLessons]) {
  answer(endpoint, ({ user, body }) => happen(orderOf(user.id, body.orderNumber), 'finish', 'user'))
}

answer(showPop, ({ user, query }) => ({
  show: commentStateOf(orderOf(user.id, query.orderNo)) === commentState.due,
}))
