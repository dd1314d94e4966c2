/** What goes with a message to the other phone, and what the backend hears of it afterwards. */
import { role } from '@/api/model'
import type { DriftNoteSync } from '@/api/driftNotes'
import type { ChatPartner } from '@/api/mineSettings'
import type { ImSendRecord } from '@/chat/common'
import type { ChatUserExtra, ImMessage } from '@/chat/messages'
import type { StoredUser } from '@/common/profile'
import type { ImPushData } from '@/common/pushEvent'
import { chatKind } from '@/host/im/message'

export interface Pair {
  currentUser: StoredUser
  /** Until their record has come, only the id and name. */
  otherInfo: Pick<ChatPartner, 'id'> & Partial<ChatPartner>
  groupId: string
  takeId: string
}

/** `nickname` is what the other side calls the user. They are strangers: no phone number goes along. */
export function envelope(pair: Pair, nickname: string, pushContent: string): ImSendRecord {
  const { currentUser: me, otherInfo: other, groupId, takeId: id } = pair
  const sender = { userId: me.id ?? me.user_id ?? '', name: me.name ?? '', portrait: me.avatar }
  const userExtra: ChatUserExtra = {
    senderUser: { ...sender, appRole: me.appRole ?? role.user },
    targetUser: {
      userId: other.id,
      name: other.name,
      portrait: other.avatar,
      appRole: other.appRole,
    },
    id,
  }
  const { userId, name } = sender
  const pushData: ImPushData = {
    type: 100,
    userId,
    name,
    conversationType: chatKind.group,
    groupId,
    id,
  }
  return {
    conversationType: chatKind.group,
    targetId: groupId,
    channelId: '',
    ...sender,
    pushTitle: nickname || name,
    pushContent,
    pushData: JSON.stringify(pushData),
    userExtra: JSON.stringify(userExtra),
  }
}

const kinds = { text: 2, voice: 3, image: 4, video: 6 }

export function syncOf(
  { messageType, text = '', remote, local = '', duration = 0 }: ImMessage,
  { groupId, takeId }: Pick<Pair, 'groupId' | 'takeId'>,
  cityCode: string,
): DriftNoteSync {
  const address = remote || local
  const of = <Value>(kind: keyof typeof kinds, value: Value) =>
    messageType === kinds[kind] ? value : ''
  return {
    audioMsg: of('voice', address),
    audioDuration: of('voice', duration),
    cityCode,
    imgMsg: of('image', address),
    txtMsg: of('text', text),
    groupChat: groupId,
    takeId,
    videoMsg: of('video', address),
    videoDuration: of('video', duration),
  }
}
