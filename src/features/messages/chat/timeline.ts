/** The order of a chat's messages, the newest first, and the times that stand between them. */
import type { ImMessage } from '@/chat/messages'
import { dayjs } from '@/common/beijing'
import { isThisYear, isToday, isYesterday } from '@/common/dates'
import { messageKind } from '@/host/im/message'

type Entry = Pick<ImMessage, 'messageId' | 'messageType' | 'sentTime'>

export const isRecall = ({ messageType }: Entry) => messageType === messageKind.recalled

/** The notice of a recall has the id of the message that it takes back, and stands beside it. */
export const keyOf = (message: Entry) => `${message.messageId}${isRecall(message) ? '-recall' : ''}`

/**
 * The list with these messages, each once: a known one keeps its place, any other goes where its
 * time says. `asNewest` puts it first whatever its time, as the phone's clock may be wrong.
 */
export function merge<Message extends Entry>(
  list: readonly Message[],
  messages: readonly Message[],
  { asNewest = false } = {},
) {
  const merged = [...list]
  for (const message of messages) {
    const key = keyOf(message)
    const known = merged.findIndex((entry) => keyOf(entry) === key)
    const newer = asNewest ? -1 : merged.findLastIndex((one) => one.sentTime > message.sentTime)
    if (known >= 0) merged[known] = message
    else merged.splice(newer + 1, 0, message)
  }
  return merged
}

const fiveMinutes = 300_000

/** What stands above a message; empty unless it is the oldest, or came after a pause. */
export function renderMessageDate(
  { sentTime }: Pick<Entry, 'sentTime'>,
  older?: Pick<Entry, 'sentTime'>,
) {
  if (older && sentTime - older.sentTime <= fiveMinutes) return ''
  if (Date.now() - sentTime < fiveMinutes) return '刚刚'
  if (isToday(sentTime)) return dayjs(sentTime).format('HH:mm')
  if (isYesterday(sentTime)) return '昨天'
  return dayjs(sentTime).format(`${isThisYear(sentTime) ? '' : 'YYYY年'}MM月DD日 HH:mm`)
}
