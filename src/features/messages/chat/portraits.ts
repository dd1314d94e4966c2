import type { ChatMessage } from '@/chat/messages'
import { appPic } from '@/settings'

/** A stored message carries the portrait of back then; it shows its writer's of today. */
export function withPortraitOf(message: ChatMessage, writer?: { avatar?: string }): ChatMessage {
  const { userInfo } = message
  if (!writer || !userInfo.extra.senderUser) return message
  const portrait = writer.avatar || appPic('default/avatar2.png')
  const senderUser = { ...userInfo.extra.senderUser, portrait }
  return { ...message, userInfo: { ...userInfo, extra: { ...userInfo.extra, senderUser } } }
}
