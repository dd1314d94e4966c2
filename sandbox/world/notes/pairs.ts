import { chatKind, messageKind, sentState } from '../../../src/host/im/message'
import { refuse } from '../../answer'
import { isBlocked } from '../account/blocks'
import { exists } from '../community/people'
import { listMessages, send, setGroup } from '../messages/chat'
import { newId, now, seeded } from '../state'
import { groupIdOf, messagesOf, partnerIn, type Note, type Pair, type Words } from './note'
import { earlierPairs } from './seeds/pairs'

/** The oldest first. */
export const allPairs = seeded(() => [...earlierPairs()])

const isIn = ({ note, takerId }: Pair, userId: string) => [note.userId, takerId].includes(userId)

/** Hidden ones too, the latest first. A pair ends with the account of either side. */
export const pairsOf = (userId: string) =>
  allPairs()
    .filter((pair) => isIn(pair, userId) && exists(partnerIn(pair, userId)))
    .reverse()
    .sort((a, b) => (b.latest?.at ?? b.takenAt) - (a.latest?.at ?? a.takenAt))

/** For a take id that a call names. */
export const pairFor = (userId: string, takeId: string) =>
  pairsOf(userId).find(({ id }) => id === takeId) ?? refuse('这条动动已经不在了')

/** Their latest, if a note has ever brought them together. */
export const pairBetween = (userId: string, otherId: string) =>
  pairsOf(userId).find((pair) => partnerIn(pair, userId) === otherId)

/** It is news to whoever threw the note. */
export function pairUp(note: Note, takerId: string): Pair {
  const pair: Pair = {
    id: newId(),
    note,
    takerId,
    takenAt: now(),
    groupId: '',
    unreadBy: new Set([note.userId]),
    hiddenBy: new Set(),
  }
  allPairs().push(pair)
  return pair
}

/** Made once, with the note as its first message. */
export function groupOf(pair: Pair) {
  if (pair.groupId) return pair.groupId
  const { note, takerId } = pair
  pair.groupId = groupIdOf(pair.id)
  setGroup(pair.groupId, [note.userId, takerId])
  for (const draft of messagesOf(pair, note.userId, note)) send(note.userId, draft)
  return pair.groupId
}

/** What somebody has said last in the pair's chat, if it has reached the other one. */
export function lastWords(pair: Pair, userId: string): Words {
  const latest = { sentTime: Infinity, order: 0, count: 50 }
  const said = listMessages(userId, { type: chatKind.group, targetId: pair.groupId, ...latest })
  const last = said.find(
    ({ senderUserId, sentStatus }) => senderUserId === userId && sentStatus === sentState.sent,
  )
  if (!last || isBlocked(partnerIn(pair, userId), 'chat', userId)) refuse('消息未送达')
  const { messageType, text = '', remote = '' } = last
  const of = (kind: keyof typeof messageKind, value: string) =>
    messageType === messageKind[kind] ? value : ''
  return {
    txtMsg: of('text', text),
    imgMsg: of('picture', remote),
    audioMsg: of('voice', remote),
    videoMsg: of('video', remote),
  }
}

/** Both lists show the latest message, also one from which the pair was hidden. */
export function noteMessage(pair: Pair, senderId: string, words: Words) {
  pair.latest = { ...words, at: now() }
  pair.unreadBy.add(partnerIn(pair, senderId))
  pair.hiddenBy.clear()
}
