import { role } from '../../../src/api/model'
import { chatKind } from '../../../src/host/im/message'
import { userWith } from '../../world/account/accounts'
import * as chat from '../../world/messages/chat'
import * as cards from '../../world/messages/chatCards'
import * as rooms from '../../world/messages/chatRooms'
import { coaches } from '../../world/booking/coaches'
import { giveCoupon } from '../../world/rewards/coupons'
import { timeText } from '../../world/state'
import { throwOut as endOnPhone } from '../../chatSocket'
import { refuse } from '../../answer'
import { button, typed } from '../../controls'

const idOf = (phone?: string) => userWith(phone).id

interface Address {
  /** A coach, unless somebody else is named. */
  from?: string
  to?: string
  /** Writes into this group instead. */
  group?: string
}

type Cards = Omit<typeof cards, 'chatUser' | 'writerTo' | 'addressed'>

/**
 * Somebody writes to the user, in the words of `sandbox/world/messages/chatCards.ts`:
 * `write('text', '明天见')`, `write('tip', …)`, `write('weeklyReport', …)`.
 */
export function write<Card extends keyof Cards>(
  card: Card,
  content: Parameters<Cards[Card]>[0],
  { from = coaches[0].id, to = idOf(), group }: Address = {},
) {
  const make = cards[card] as (content: unknown) => ReturnType<Cards[Card]>
  const draft = cards.addressed(make(content), from, group ?? to, Boolean(group))
  if (draft.text && !group) draft.pushOptions = notificationOf(from, draft.text)
  return chat.send(from, draft)
}

/** What a phone shows while its app is in the background, and the chat that a tap on it opens. */
function notificationOf(userId: string, pushContent: string) {
  const { name, phone, appRole } = cards.chatUser(userId)
  const opens = {
    type: appRole === role.user ? '10' : '',
    userId,
    name,
    phone,
    conversationType: chatKind.private,
  }
  return { pushTitle: name, pushContent, pushData: JSON.stringify(opens) }
}

export const { recall, setGroup, receiptsOf } = chat

/** The backend gives the user a coupon and says so at once. `told` changes what it says. */
export function couponNotice(told: object = {}, phone?: string) {
  const { value, title, minPrice, validUntil } = giveCoupon(idOf(phone), 'doorOff')
  chat.sendNotice(idOf(phone), 'IssueCouponsToUsersMsg', {
    count: 1,
    amount: value,
    couponName: title,
    effectiveEndTime: timeText(validUntil).slice(0, 10),
    useThreshold: minPrice,
    ...told,
  })
}

/** The account comes up on another phone. */
export const throwOut = (phone?: string) => endOnPhone(idOf(phone))

export const { openRoom, closeRoom, sayInRoom, commandRoom } = rooms

/** The backend writes to the user behind the scenes. */
export const letter = (courseTime: string, phone?: string) =>
  rooms.writeTo(idOf(phone), { courseTime })

export const controls = [
  typed('教练发来消息', '明天见！', ({ user }, text) =>
    text.trim() ? write('text', text, { to: user.id }) : refuse('请输入内容'),
  ),
  button('发放优惠券', ({ user }) => couponNotice({}, user.phone)),
  button('在别的手机登录', ({ user }) => throwOut(user.phone)),
]
