/** What a row of the message tab says of a conversation, and where it leads. */
import type { ChatGroupInfo } from '@/api/message'
import {
  normalizeMessage,
  otherSide,
  type ChatUser,
  type ImConversation,
  type ImMessage,
} from '@/chat/messages'
import { shortName } from '@/features/messages/chat/shortName'
import { messageKind, sentState, chatKind, type MessageType } from '@/host/im/message'
import type { Queries } from '@/host/pages'

export interface ConversationItem extends ImConversation {
  userInfo: ChatUser & { name: string }
  /** Of a group. */
  peopleNum?: number
}

export const isGroup = ({ conversationType }: ImConversation) => conversationType === chatKind.group
export const isDriftNote = ({ targetId }: ImConversation) => targetId.includes('dong_')
export const keyOf = ({ conversationType, targetId }: ImConversation) =>
  `${conversationType} ${targetId}`

/** The backend names the other side; only the last message tells their role and number. */
export function rowOf(conversation: ImConversation, entry: ChatGroupInfo): ConversationItem {
  const userInfo = { name: entry.name, userId: entry.chatGroup, portrait: entry.avatar || '' }
  if (isGroup(conversation)) return { ...conversation, userInfo, peopleNum: entry.memberCount ?? 0 }
  const { appRole, phone } = otherSide(conversation.lastMessage) ?? {}
  return { ...conversation, userInfo: { ...userInfo, appRole, phone } }
}

export function titleOf(row: ConversationItem) {
  const short = shortName(row.userInfo.name)
  return isGroup(row) ? `${short}(${row.peopleNum}人)` : short
}

const kinds: Partial<Record<MessageType, string>> = {
  1: '[自定义消息]',
  3: '[语音消息]',
  4: '[图片消息]',
  6: '[视频消息]',
  12: '[位置消息]',
}

export function labelOf(message?: ImMessage) {
  if (!message) return '暂无消息'
  const { sentStatus, messageType, text, extra, rawData } = normalizeMessage(message)
  if (sentStatus === sentState.failed) return '[发送失败]'
  if (messageType === messageKind.text)
    return typeof extra === 'object' && extra?.shareType ? '[分享卡片]' : text
  if (messageType === messageKind.tip)
    return (typeof rawData === 'string' ? rawData : rawData?.message) ?? ''
  return kinds[messageType] ?? ''
}

export function chatQueryOf(row: ConversationItem): Queries['subPackages/im/imContent'] {
  const { userId, name, appRole, phone } = row.userInfo
  const privateType = Number(appRole) === 1 ? '10' : undefined
  return {
    type: isGroup(row) ? 20 : privateType,
    userId,
    name,
    phone: (Number(appRole) === 2 && phone) || undefined,
    conversationType: row.conversationType,
    memberCount: row.peopleNum,
  }
}
