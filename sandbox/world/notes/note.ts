import { messageKind, chatKind } from '../../../src/host/im/message'
import type { Draft } from '../messages/chat'
import { personById } from '../community/people'

/** What a note or a message says. Fields of other kinds are empty. */
export interface Words {
  txtMsg?: string
  imgMsg?: string
  audioMsg?: string
  /** Ms. */
  audioDuration?: number
  videoMsg?: string
}

export interface Note extends Words {
  id: string
  userId: string
  /** Where it was thrown. */
  cityCode: string
  at: number
}

/** Two people whom a note has brought together. */
export interface Pair {
  /** The take id. */
  id: string
  note: Note
  takerId: string
  takenAt: number
  /** Empty until one of them opens the chat. */
  groupId: string
  latest?: Words & { at: number }
  unreadBy: Set<string>
  /** Who has taken it off their list. */
  hiddenBy: Set<string>
}

/** The recorder stops at a minute, and may overrun it a little. */
export const isClipLength = (ms: number) => ms >= 1000 && ms < 62_000

export const groupIdOf = (takeId: string) => `dong_${takeId}`
export const takeIdOf = (groupId: string) => groupId.slice('dong_'.length)

export const partnerIn = ({ note, takerId }: Pair, userId: string) =>
  userId === takerId ? note.userId : takerId

/** The words as messages into the pair's group, as the app writes them: without a phone number. */
export function messagesOf(pair: Pair, userId: string, words: Words): Draft[] {
  const { name, avatar: portrait } = personById(userId) ?? {}
  const { id, groupId } = pair
  const extra = JSON.stringify({ senderUser: { userId, name, portrait, appRole: 1 }, id })
  const envelope = {
    conversationType: chatKind.group,
    targetId: groupId,
    userInfo: { userId, extra },
  } as const
  const { txtMsg, imgMsg, audioMsg, audioDuration } = words
  const drafts: Draft[] = []
  if (txtMsg) drafts.push({ ...envelope, messageType: messageKind.text, text: txtMsg })
  if (imgMsg) drafts.push({ ...envelope, messageType: messageKind.picture, remote: imgMsg })
  if (audioMsg)
    drafts.push({
      ...envelope,
      messageType: messageKind.voice,
      remote: audioMsg,
      duration: audioDuration,
    })
  return drafts
}
