import { role } from '../../../src/api/model'
import type { ChatUser } from '../../../src/chat/messages'
import { messageKind, type ImMessage } from '../../../src/host/im/message'
import { accountById } from '../account/accounts'
import type { Draft } from './chat'
import { personById } from '../community/people'

/** What the backend itself writes into chats. */

/** Somebody as chats name them. */
export function chatUser(userId: string): ChatUser {
  const { name, avatar, appRole = role.coach, coachPhone } = personById(userId) ?? {}
  return {
    userId,
    name,
    portrait: avatar,
    appRole,
    phone: accountById(userId)?.phone ?? coachPhone,
  }
}

/** Somebody as readers learn of them: a user's number is for coaches only, and no number for groups. */
export function writerTo(from: string, to: string, isGroup: boolean): ChatUser {
  const { phone, ...writer } = chatUser(from)
  const isCoachs = [writer, chatUser(to)].some(({ appRole }) => appRole === role.coach)
  return isCoachs && !isGroup ? { ...writer, phone } : writer
}

type Content = Pick<ImMessage, 'messageType'> & Partial<ImMessage>

/** What somebody writes to another user or into a group. It names both sides, as the app does. */
export function addressed(content: Content, from: string, to: string, isGroup = false): Draft {
  const targetUser = isGroup ? { userId: to } : chatUser(to)
  return {
    ...content,
    conversationType: isGroup ? 2 : 1,
    targetId: to,
    userInfo: { userId: to, extra: json({ senderUser: writerTo(from, to, isGroup), targetUser }) },
  }
}

const json = JSON.stringify

export const text = (content: string): Content => ({ messageType: messageKind.text, text: content })

/** A centred line. */
export const tip = (message: string): Content => ({
  messageType: messageKind.tip,
  rawData: json({ message }),
})

interface UnansweredOrder {
  cover: string
  serviceName: string
  /** Minutes. */
  duration: number
  /** Yuan. */
  price: number
  courseId: string
  coachId: string
  /** 7: a course at a gym. */
  type: number
}

/** The coach didn't take the order in time; it can be placed again. */
export const orderAgain = (order: UnansweredOrder): Content => ({
  messageType: messageKind.text,
  text: '抱歉，未能及时接单，可重新下单哦',
  extra: json({
    type: 'CoachInvitationAcceptTimeoutOrderUser',
    order: json(order),
    senderUser: json(chatUser(order.coachId)),
  }),
})

/** Asks for the fitness information that a coach needs before a lesson. */
export const askForFitnessInfo = (orderNumber: string): Content => ({
  ...tip('为了更好地准备课程，请将您的课前健身信息发送给教练'),
  expansion: { type: 'PreClassFitnessInfoObtainButton', linkOrder: orderNumber },
})

export const fitnessInfo = (preClassFitnessId: string): Content => ({
  messageType: messageKind.text,
  text: '你好，教练，这是我的课前健身信息，请查收~',
  extra: json({ type: 'PreClassFitnessInfoCard', card: '课前健身信息', preClassFitnessId }),
})

/** A training course that somebody shares. */
export const sharedCourse = (course: {
  ID: string
  name: string
  about: string
  coverUrl: string
}): Content => ({
  messageType: messageKind.text,
  text: '这是我创建的课程，一起来看看吧~',
  extra: json({ shareType: 'dataset', ...course }),
})

/** A coach's report on a week of the user. */
export const weeklyReport = (week: string): Content => ({
  messageType: messageKind.custom,
  fields: { week },
})
