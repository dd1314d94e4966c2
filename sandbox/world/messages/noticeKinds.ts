import dayjs from 'dayjs'
import type { ClassConfirmInfo, NoticeContent } from '../../../src/api/message'
import { refuse } from '../../answer'
import { coachById, coachNamed, type Coach } from '../booking/coaches'
import { bondsOf } from '../booking/students'
import { ordersOf, timeOf, type Order } from '../orders/orders'
import type { Stage } from '../orders/stages'
import { storeOrdersOf, type StoreOrder } from '../rewards/storeOrders'
import { trainingOf } from '../safety/coachRecords'
import { newId, timeText } from '../state'
import { cardsOf, statusOf, type Card } from '../wallet/countCards'
import { announcements } from './announcements'
import { aboutOrder, recordNews, reminders, stageNews, type News } from './orderNews'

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

/** A notice is about something that the user has. */
const first = <Thing>(things: Thing[], name: string) => things[0] ?? refuse(`这个账号还没有${name}`)

/** Each type of the news, about the latest order that it is true of. */
const ofOrders = (news: News, isTrueOf: (order: Order) => unknown) =>
  Object.values(news.types).map((type): [number, Kind] => {
    const fits = (order: Order) => news.types[order.kind] === type && isTrueOf(order)
    return [type, (userId) => aboutOrder(news, first(ordersOf(userId).filter(fits), '这类订单'))]
  })

/** What is being paid back was cancelled, whatever its history keeps. */
const hasBeen = (order: Order, stage: Stage) =>
  timeOf(order, stage) || (stage === 'cancelled' && order.stage.startsWith('refund'))

const orderKinds = Object.fromEntries([
  ...Object.entries(stageNews).flatMap(([stage, news]) =>
    ofOrders(news, (order) => hasBeen(order, stage as Stage)),
  ),
  ...ofOrders(recordNews, trainingOf),
  ...reminders.flatMap((news) => ofOrders(news, ({ stage }) => /^(accepted|ready)$/.test(stage))),
])

export const shipping = ({ number, goods }: StoreOrder): NoticeDraft => ({
  category: 1400,
  text: `您兑换的「${goods.name}」已发货，请留意物流信息。`,
  serviceTag: number,
})

export const cardBegins = ({ name }: Card): NoticeDraft => ({
  category: 1300,
  text: `您的「${name}」已生效，约课时可以直接使用。`,
})

export const bound = ({ coachId }: { coachId: string }): NoticeDraft => ({
  category: 6000,
  text: `您已成为${coachById(coachId)!.name}教练的学员，可以在「我的教练」中查看。`,
})

const cardInUse = (userId: string) =>
  first(
    cardsOf(userId).filter((card) => statusOf(card) === 1),
    '使用中的次卡',
  )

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

export const kinds: Record<number, Kind> = {
  ...orderKinds,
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
      description: '闲置的运动装备便宜出，九成新，同城可以自提，想要的姐妹加我好友私聊～',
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
  22: (userId) => cardBegins(cardInUse(userId)),
  23: (userId) => ({
    category: 1300,
    text: `您的「${cardInUse(userId).name}」还没有用完，记得在到期前约课。`,
  }),
  49: says(1300, '您的钱包余额有新的变动。'),

  19: (userId) => {
    const shipped = storeOrdersOf(userId).filter(({ times }) => times.shipped)
    return shipping(first(shipped, '已发货的兑换订单'))
  },

  6: () => askToBind(coachNamed('沈若溪')),
  83: (_, at) =>
    proposeLesson(coachNamed('林知远'), {
      address: '静安体育中心三楼私教区',
      time: dayjs(at).add(3, 'day').format('M月D日 19:00-20:00'),
    }),
  7: (userId) => bound(first(bondsOf(userId).reverse(), '绑定的教练')),
  88: says(6000, '教练给出了今天的饮食建议，快去看看吧。'),
  89: says(6000, '教练为您安排了新的课表。'),
  90: says(6000, '教练调整了您的课表，请留意新的时间。'),
}

/** For a type that the backend has no words for. */
export const unknownKind = says(1200, '您有一条新的通知。', { plain: true })
