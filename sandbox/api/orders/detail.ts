import { commentState, type CommentState, type OrderTimelineEntry } from '../../../src/api/order'
import { refuse } from '../../answer'
import { accountById } from '../../world/account/accounts'
import { coverOf } from '../../world/booking/courses'
import { orderOf, payUntil, timeOf, type Order } from '../../world/orders/orders'
import { statuses, statusName, type Stage } from '../../world/orders/stages'
import { energyOfLesson } from '../../world/rewards/energy'
import { trainingOf } from '../../world/safety/coachRecords'
import { screeningOf } from '../../world/safety/screenings'
import { timeText } from '../../world/state'

// What the lists and details of all kinds tell about an order.

/** The user's order, if it is of the kind that an endpoint serves. */
export function orderOfKind(kind: Order['kind'], userId: string, number: string) {
  const order = orderOf(userId, number)
  return order.kind === kind ? order : refuse('订单不存在')
}

export const textOf = (at?: number) => (at === undefined ? null : timeText(at))

const events: Partial<Record<Stage, string>> = {
  unpaid: '提交订单',
  paid: '支付成功',
  accepted: '教练接单',
  ready: '准备上课',
  running: '开始上课',
  paused: '暂停上课',
  finished: '课程结束',
  evaluated: '完成评价',
  givenUp: '订单取消',
  cancelled: '订单取消',
  refunding: '申请退款',
  refunded: '退款成功',
}

export function timeline({ history, userId, coach }: Order): OrderTimelineEntry[] {
  const user = accountById(userId)?.name
  const names = { user, coach: coach?.name, clock: '系统', cashier: '系统' }
  return history.flatMap(({ stage, at, by }, index) => {
    const title = history[index - 1]?.stage === 'paused' ? '继续上课' : events[stage]
    return title ? [{ title, name: names[by], date: timeText(at) }] : []
  })
}

export const commentStateOf = ({ stage }: Order): CommentState =>
  stage === 'finished'
    ? commentState.due
    : stage === 'evaluated'
      ? commentState.given
      : commentState.none

export const coachOf = ({ coach }: Order) => ({
  coachName: coach?.name ?? '',
  coachShowName: coach?.name ?? '',
  coachPhone: coach?.phone ?? '',
  coachAvatar: coach?.avatar ?? '',
})

/** What door, gym and free-coach lessons have in common. */
export function lessonDetail(order: Order) {
  const { kind, course, price, stage, startsAt, minutes } = order
  return {
    orderNumber: order.number,
    status: statuses[kind][stage]!,
    statusName: statusName(kind, stage),
    orderMode: order.mode,
    lastPayTime: timeText(payUntil(order)),
    startTime: textOf(startsAt),
    endTime: textOf(startsAt && startsAt + minutes * 60_000),
    realityStartTime: textOf(timeOf(order, 'running')),
    duration: minutes,
    coachId: order.coach?.id ?? '',
    ...coachOf(order),
    courseTypeId: course.id,
    courseTypeName: course.name,
    courseContent: course.content,
    courseDel: 0 as const,
    cover: coverOf(course),
    cityCode: order.cityCode,
    coursePrice: price.lesson.toFixed(2),
    fare: price.fare.toFixed(2),
    fareRemark: order.fareNote ?? null,
    couponPrice: Math.max(price.saving, 0).toFixed(2),
    price: price.total.toFixed(2),
    dissipations: trainingOf(order)?.dissipations ?? null,
    newQuestionnaire: !screeningOf(order)?.isOlder,
    showTrainButton: Boolean(trainingOf(order)),
    isComment: commentStateOf(order),
    afterSalesStatus: null,
    energy: energyOfLesson(order),
    list: timeline(order),
  }
}
