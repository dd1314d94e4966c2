import { role } from '@/api/model'
import type { ChatPartner } from '@/api/mineSettings'
import type { ImSendRecord } from '@/chat/common'
import type { ChatUserExtra } from '@/chat/messages'
import type { StoredUser } from '@/common/profile'
import { chatKind, type ConversationType } from '@/host/im/message'

/** The other user; of a group, or until their record has come, only the id and name. */
export type Friend = Pick<ChatPartner, 'id'> & Partial<ChatPartner>

/** What a tapped notification opens the chat with. */
export interface ChatPushData {
  type: string
  userId?: string
  name?: string
  phone?: string
  conversationType: ConversationType
  memberCount?: string
}

export interface Sides {
  currentUser: StoredUser
  friend: Friend
  conversationType: ConversationType
  /** As the page was opened. */
  type?: string
  memberCount?: string
}

/**
 * What goes with every message: who writes to whom, and the notification on the other phones.
 * `remark` is what the other side calls the user.
 */
export function envelope(sides: Sides, remark: string, pushText: string): ImSendRecord {
  const { currentUser: me, friend, conversationType, type = '', memberCount } = sides
  const senderUser = { userId: me.id ?? me.user_id ?? '', name: me.name, portrait: me.avatar }
  const targetUser = { userId: friend.id, name: friend.name, portrait: friend.avatar }
  // Only coaches call.
  const phone = friend.appRole === role.coach ? me.phone : undefined
  const userExtra: ChatUserExtra = {
    senderUser: { ...senderUser, appRole: role.user, phone },
    targetUser: { ...targetUser, appRole: friend.appRole, phone: friend.phone },
  }
  const isGroup = conversationType === chatKind.group
  /** The chat as the readers know it. */
  const { userId, name } = isGroup ? targetUser : { ...senderUser, name: remark || me.name }
  const pushData: ChatPushData = {
    type,
    userId,
    name,
    phone,
    conversationType,
    memberCount,
  }
  return {
    conversationType,
    targetId: friend.id,
    channelId: '',
    ...(isGroup ? senderUser : targetUser),
    userExtra: JSON.stringify(userExtra),
    pushTitle: name,
    pushContent: isGroup ? `${me.name}:${pushText}` : pushText,
    pushData: JSON.stringify(pushData),
  }
}
