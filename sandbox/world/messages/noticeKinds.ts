import dayjs from 'dayjs'
import type { ClassConfirmInfo, NoticeContent } from '../../../src/api/message'
import type { OrderKind } from '../../../src/api/order'
import { refuse } from '../../answer'
import { coachNamed, type Coach } from '../booking/coaches'
import { coverOf } from '../booking/courses'
import { ordersOf, type Order } from '../orders/orders'
import type { Stage } from '../orders/stages'
import { storeOrdersOf } from '../rewards/storeOrders'
import { newId, timeText } from '../state'
import { announcements } from './announcements'

/** What each type of notice says, and in which category it stands. */

export const categories: Record<number, { name: string; src?: string }> = {
  1100: { name: '服务通知' },
  1200: { name: '系统通知' },
  1300: { name: '账户通知' },
  1400: { name: '交易物流' },
  6000: { name: '教练通知', src: '/files/sorvek/message/coach.png' },
}

export interface NoticeDraft {
  category: number
  text: string
  /** The id of what it is about. */
  serviceTag?: string
  card?: NoticeContent['content']
  /** A tap leads nowhere. */
  plain?: boolean
  reportDate?: string
  /** Who asks, in a coach's request. */
  coachId?: string
  /** Of a post that was never shown, and so lives on only here. */
  refusal?: { labels: string[]; description: string }
}

type Kind = (userId: string, at: number) => NoticeDraft

const says =
  (category: number, text: string, more?: Partial<NoticeDraft>): Kind =>
  () => ({ category, text, ...more })

/** "%" stands for the coach. */
const aboutOrder = (category: number, text: string, order: Order): NoticeDraft => ({
  category,
  text: text.replace('%', order.coach?.name ?? ''),
  serviceTag: order.number,
  card: { imgUrl: coverOf(order.course), title: order.course.name },
})

const aboutLatest =
  (category: number, text: string, fits: (order: Order) => boolean): Kind =>
  (userId) =>
    aboutOrder(category, text, ordersOf(userId).find(fits) ?? refuse('这个账号还没有这类订单'))

const lesson = (text: string, ...kinds: OrderKind[]) =>
  aboutLatest(1100, text, ({ kind }) => kinds.includes(kind))

const refund = (text: string, stage: Stage) =>
  aboutLatest(1400, text, (order) => order.stage === stage)

const lessonTexts = {
  accepted: '%教练已接单，请留意上课时间。',
  ready: '%教练已就位，准备好就开始上课吧。',
  begun: '您的课程已开始，记得量力而行、及时补水。',
  finished: '课程已结束，辛苦啦！给%教练留下您的评价吧。',
  cancelled: '您的订单已取消，已付款项将原路退回。',
  reminder: '您预约的课程即将开始，请提前做好热身。',
  record: '%教练填写了本节课的训练记录，快去看看吧。',
  refunding: '您的退款申请已受理，预计 1-3 个工作日原路退回。',
  refunded: '您的退款已到账，请注意查收。',
  bought: '课包购买成功，和%教练约好时间就可以上课了。',
}

/** The stages that are told, with the notice's type for each kind of order. */
const told: Partial<
  Record<Stage, [category: number, text: string, types: Record<number, number>]>
> = {
  accepted: [1100, lessonTexts.accepted, { 1: 11, 2: 10, 7: 55 }],
  finished: [1100, lessonTexts.finished, { 1: 41, 2: 50, 7: 65 }],
  cancelled: [1100, lessonTexts.cancelled, { 1: 52, 2: 51, 7: 66 }],
  paid: [1400, lessonTexts.bought, { 4: 64 }],
  refunding: [1400, lessonTexts.refunding, { 1: 26, 2: 26, 7: 26 }],
  refunded: [1400, lessonTexts.refunded, { 1: 28, 2: 28, 7: 28 }],
}

/** What the user is told when an order comes into a stage, if anything. */
export function aboutStage(order: Order, stage: Stage) {
  if (!told[stage]) return undefined
  const [category, text, { [order.kind]: type }] = told[stage]
  return type ? { type, draft: aboutOrder(category, text, order) } : undefined
}

export const announcing = ({ id, title }: (typeof announcements)[number]): NoticeDraft => ({
  category: 1200,
  text: title,
  serviceTag: id,
})

export const askToBind = ({ id, name, avatar, skills }: Coach): NoticeDraft => ({
  category: 6000,
  text: `${name}教练邀请您成为学员。绑定后，教练可以为您安排课表并查看您的运动周报。`,
  serviceTag: id,
  coachId: id,
  card: { imgUrl: avatar, title: name, description: `擅长${skills.join('、')}` },
})

export function proposeLesson(coach: Coach, place: Omit<ClassConfirmInfo, 'coachId'>): NoticeDraft {
  const description = JSON.stringify({ coachId: coach.id, ...place })
  return {
    category: 6000,
    text: `${coach.name}教练为您安排了下一节课，请确认上课的时间和地点。`,
    serviceTag: newId(),
    coachId: coach.id,
    card: { imgUrl: coach.avatar, title: `${place.time} · ${place.address}`, description },
  }
}

const { accepted, ready, begun, finished, cancelled, reminder, record } = lessonTexts

export const kinds: Record<number, Kind> = {
  11: lesson(accepted, 1),
  15: lesson(ready, 1),
  24: lesson(begun, 1),
  41: lesson(finished, 1),
  52: lesson(cancelled, 1),
  102: lesson(record, 1),
  10: lesson(accepted, 2),
  12: lesson(begun, 2),
  50: lesson(finished, 2),
  51: lesson(cancelled, 2),
  55: lesson(accepted, 7),
  56: lesson(ready, 7),
  57: lesson(begun, 7),
  65: lesson(finished, 7),
  66: lesson(cancelled, 7),
  101: lesson(record, 7),
  48: lesson(reminder, 1, 2),
  87: lesson(reminder, 1, 7),
  1: says(1100, '今晚的直播课即将开始，一起来练吧。'),
  93: (_, at) => ({
    category: 1100,
    text: '您上周的运动周报已生成，来看看这一周的收获吧。',
    reportDate: timeText(dayjs(at).subtract(7, 'day').valueOf()),
  }),

  0: says(1200, '社区里有新的动态，去看看大家今天练了什么。'),
  13: () => announcing(announcements[0]),
  17: () => ({
    category: 1200,
    text: '您发布的动态未通过审核，点击查看原因。',
    serviceTag: newId(),
    card: {
      imgUrl: '/files/world/posts/gear-refused.jpg',
      title: '',
      description: '闲置的登山包和徒步鞋便宜出，九成新，同城可以自提，想要的姐妹加我好友私聊～',
    },
    refusal: {
      labels: ['含有广告或交易信息', '引导站外联系'],
      description: '社区暂不支持发布闲置交易内容，删去交易和联系方式后可以重新发布。',
    },
  }),
  40: says(1200, '您提交的头像和昵称已通过审核。', { plain: true }),

  18: says(1300, '今天还没有签到，连续签到可以领取更多能量。'),
  21: says(1300, '有新的能量任务可以完成，快去看看吧。'),
  32: says(1300, '能量商城上新了，用能量兑换喜欢的好物吧。'),
  100: says(1300, '您的能量有新的变动，点击查看明细。'),
  46: says(1300, '您有优惠券尚未使用，约课时可以直接抵扣。'),
  22: says(1300, '您的次卡已生效，约课时可以直接使用。'),
  23: says(1300, '您的次卡即将到期，记得及时约课。'),
  49: says(1300, '您的钱包余额有新的变动。'),

  64: aboutLatest(1400, lessonTexts.bought, ({ kind }) => kind === 4),
  26: refund(lessonTexts.refunding, 'refunding'),
  28: refund(lessonTexts.refunded, 'refunded'),
  19: (userId) => ({
    category: 1400,
    text: '您兑换的商品已发货，请留意物流信息。',
    serviceTag: storeOrdersOf(userId).find(({ times }) => times.shipped)?.number ?? newId(),
  }),

  6: () => askToBind(coachNamed('沈若溪')),
  83: (_, at) =>
    proposeLesson(coachNamed('林知远'), {
      address: '静安体育中心三楼私教区',
      time: dayjs(at).add(3, 'day').format('M月D日 19:00-20:00'),
    }),
  7: says(6000, '您已成为教练的学员，可以在「我的教练」中查看。'),
  88: says(6000, '教练点评了您的饮食记录。'),
  89: says(6000, '教练为您安排了新的课表。'),
  90: says(6000, '教练调整了您的课表，请留意新的时间。'),
}

/** For a type that the backend has no words for. */
export const unknownKind = says(1200, '您有一条新的通知。', { plain: true })
