import { orderKind, type OrderKind } from '../../../src/api/order'
import { coverOf } from '../booking/courses'
import type { Order } from '../orders/orders'
import type { Stage } from '../orders/stages'
import type { NoticeDraft } from './noticeKinds'

/** What notices say of orders. */

export interface News {
  category: number
  /** "%" stands for the coach. */
  text: string
  /** The notice's type for each kind of order that is told of it. */
  types: Partial<Record<OrderKind, number>>
}

const lesson = (text: string, types: News['types']): News => ({ category: 1100, text, types })
const trade = (text: string, types: News['types']): News => ({ category: 1400, text, types })

/** Told when an order comes into the stage. */
export const stageNews: Partial<Record<Stage, News>> = {
  paid: trade('课包购买成功，和%教练约好时间就可以上课了。', { [orderKind.package]: 64 }),
  accepted: lesson('%教练已接单，请留意上课时间。', {
    [orderKind.door]: 11,
    [orderKind.online]: 10,
    [orderKind.gym]: 55,
  }),
  ready: lesson('%教练已就位，准备好就开始上课吧。', { [orderKind.door]: 15, [orderKind.gym]: 56 }),
  running: lesson('您的课程已开始，记得量力而行、及时补水。', {
    [orderKind.door]: 24,
    [orderKind.online]: 12,
    [orderKind.gym]: 57,
  }),
  finished: lesson('课程已结束，辛苦啦！给%教练留下您的评价吧。', {
    [orderKind.door]: 41,
    [orderKind.online]: 50,
    [orderKind.gym]: 65,
  }),
  cancelled: lesson('您的订单已取消，已付款项将原路退回。', {
    [orderKind.door]: 52,
    [orderKind.online]: 51,
    [orderKind.gym]: 66,
  }),
  refunding: trade('您的退款申请已受理，预计 1-3 个工作日原路退回。', {
    [orderKind.door]: 26,
    [orderKind.online]: 26,
    [orderKind.gym]: 26,
  }),
  refunded: trade('您的退款已到账，请注意查收。', {
    [orderKind.door]: 28,
    [orderKind.online]: 28,
    [orderKind.gym]: 28,
  }),
}

export const recordNews = lesson('%教练填写了本节课的训练记录，快去看看吧。', {
  [orderKind.door]: 102,
  [orderKind.gym]: 101,
})

/** Two types share the door orders. */
export const reminders = [
  { 1: 48, 2: 48 },
  { 1: 87, 7: 87 },
].map((types) => lesson('您预约的课程即将开始，请提前做好热身。', types))

export const aboutOrder = ({ category, text }: News, order: Order): NoticeDraft => ({
  category,
  text: text.replace('%', order.coach?.name ?? ''),
  serviceTag: order.number,
  card: { imgUrl: coverOf(order.course), title: order.course.name },
})
