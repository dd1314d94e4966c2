import {
  messageKind,
  chatKind,
  sentState,
  type ConversationType,
  type ImConversation,
  type ImMessage,
  type NotificationLevel,
} from '../../../src/host/im/message'
import { isBlocked } from '../account/blocks'
import { earlierCircles } from '../community/seeds/circles'
import { earlierPairs } from '../notes/seeds/pairs'
import { earlierMessages } from './chatSeeds'
import { seeded, tooMany } from '../state'

/** The messaging service: private chats, groups, and what each account made of them. */

interface Entry {
  /** Its place among all that were ever written. */
  at: number
  /** As its sender has it. */
  message: ImMessage
  /** Who wrote it. */
  owner: string
  /** In characters. */
  size: number
  /** Who has it: the members of the chat when it was sent. */
  readers: Set<string>
  /** Who has confirmed to have read it. */
  receipts: Set<string>
  /** The phone that wrote it, which needn't hear of it. */
  phone?: string
}

const history = seeded(() => {
  const entries = earlierMessages().map(({ sender, message, sentTime }, at) =>
    entryOf(at, sender, message, membersOfChat(sender, message), sentTime),
  )
  return { entries, next: entries.length, readTo: entries.at(-1)?.message.sentTime ?? 0 }
})
/** All messages, the oldest first. */
const log = () => history().entries

export const mostInAll = 50_000_000

/** Once there are too many, the oldest of whoever has written the most give way. */
function keep(entry: Entry) {
  const kept = history()
  kept.entries.push(entry)
  kept.next = entry.at + 1
  const gone = tooMany(kept.entries, mostInAll)
  if (gone.size) kept.entries = kept.entries.filter((one) => !gone.has(one))
}

interface Group {
  name: string
  avatar: string
  members: Set<string>
}

const plainLook = (id: string) => ({
  name: '群聊',
  avatar: `/files/world/courses/${encodeURIComponent(id)}.jpg`,
})

/** At first those of the circles and of the drift notes. */
const groups = seeded(() => {
  const found = new Map<string, Group>()
  for (const { id, subject, pictures, memberIds } of earlierCircles())
    found.set(id, { name: subject, avatar: pictures[0], members: new Set(memberIds) })
  for (const { groupId, note, takerId } of earlierPairs())
    if (groupId)
      found.set(groupId, { ...plainLook(groupId), members: new Set([note.userId, takerId]) })
  return found
})

const membersOfChat = (sender: string, { conversationType, targetId }: Draft) =>
  new Set(conversationType === chatKind.group ? groupWith(targetId)?.members : [sender, targetId])

export const groupWith = (id: string) => groups().get(id)

/** The earlier messages are dealt out first: they belong to the members of back then. */
function groupToChange(id: string) {
  history()
  return groupWith(id)
}

/** Opens a group, or changes who belongs to it. */
export function setGroup(id: string, members: string[], look?: Partial<Omit<Group, 'members'>>) {
  groups().set(id, { ...plainLook(id), ...groupToChange(id), ...look, members: new Set(members) })
}
export const joinGroup = (id: string, userId: string) => void groupToChange(id)?.members.add(userId)
export const leaveGroup = (id: string, userId: string) =>
  void groupToChange(id)?.members.delete(userId)

export interface Chat {
  type: ConversationType
  targetId: string
}

/** What an account made of a chat. Times up to which it was read, emptied and taken off the list. */
interface View {
  readTo: number
  clearedTo: number
  removedTo: number
  top: boolean
  notificationLevel: NotificationLevel
}

/** By account. Nobody has as many chats as this; those that are made up push each other out. */
const views = seeded(() => new Map<string, Map<string, View>>())
const mostViews = 1000
/** In letters, of a chat or a phone. */
export const longestId = 100

export function viewOf(userId: string, { type, targetId }: Chat): View {
  if (targetId.length > longestId) throw new Error('No chat of the app')
  const key = `${type} ${targetId}`
  const own = views().get(userId) ?? new Map<string, View>()
  const { readTo } = history()
  const fresh: View = { readTo, clearedTo: 0, removedTo: 0, top: false, notificationLevel: 0 }
  const view = own.get(key) ?? fresh
  views().set(userId, own.set(key, view))
  if (own.size > mostViews) own.delete(own.keys().next().value!)
  return view
}

/** A message as one of its readers has it: a private chat is named after the other side. */
export function seenBy(userId: string, { message }: Entry): ImMessage {
  const { senderUserId, conversationType } = message
  if (senderUserId === userId) return message
  const targetId = conversationType === chatKind.private ? senderUserId : message.targetId
  return { ...message, targetId, sentStatus: sentState.received }
}

const messagesOf = (userId: string) =>
  log()
    .filter(({ readers }) => readers.has(userId))
    .map((entry) => seenBy(userId, entry))

const messagesIn = (userId: string, { type, targetId }: Chat) =>
  messagesOf(userId).filter(
    (message) => message.conversationType === type && message.targetId === targetId,
  )

// Writing

type Listener = (event: 'sent' | 'recalled', entry: Entry) => void
let tell: Listener = () => undefined
/** Whoever carries the messages to the phones. */
export const onMessages = (listener: Listener) => void (tell = listener)

export type Draft = Pick<ImMessage, 'conversationType' | 'targetId' | 'messageType'> &
  Partial<ImMessage>

const entryWith = (messageId: unknown) =>
  log().find(({ message }) => message.messageId === messageId)

/** The phones' clock, so that a world whose time moved on hides no message from them. */
const nextTime = () => Math.max(Date.now(), (log().at(-1)?.message.sentTime ?? 0) + 1)

function entryOf(
  at: number,
  sender: string,
  draft: Draft,
  readers: Set<string>,
  sentTime: number,
): Entry {
  const messageId = draft.messageId ?? Math.floor(Math.random() * Number.MAX_SAFE_INTEGER)
  const message: ImMessage = {
    ...draft,
    channelId: '',
    messageId,
    messageUId: String(messageId),
    senderUserId: sender,
    sentTime,
    sentStatus: sentState.sent,
  }
  const size = JSON.stringify(message).length
  return { at, message, owner: sender, size, readers, receipts: new Set() }
}

function write(sender: string, draft: Draft, readers: Set<string>) {
  const isNew = Number.isSafeInteger(draft.messageId) && !entryWith(draft.messageId)
  const messageId = isNew ? draft.messageId : undefined
  const entry = entryOf(history().next, sender, { ...draft, messageId }, readers, nextTime())
  keep(entry)
  return entry
}

/** Who gets a message; the sender isn't among them where it is refused. */
function readersOf(sender: string, draft: Draft) {
  const members = membersOfChat(sender, draft)
  // A block also holds between two whom a drift note has brought together.
  const isBetweenTwo =
    draft.conversationType === chatKind.private || draft.targetId.startsWith('dong_')
  const isHeldBack = isBetweenTwo && [...members].some((one) => isBlocked(one, 'chat', sender))
  return isHeldBack ? new Set<string>() : members
}

/** What the phone has sent before, and sends again since it heard no answer. */
function knownOf(sender: string, { messageId }: Draft) {
  const known = entryWith(messageId)?.message
  return known?.senderUserId === sender ? known : undefined
}

/** Sends a message. It fails in groups of others, and to whoever has blocked the sender. */
export function send(sender: string, draft: Draft, phone?: string): ImMessage {
  const known = knownOf(sender, draft)
  if (known) return known
  const readers = readersOf(sender, draft)
  if (!readers.has(sender)) return keepUnsent(sender, draft, phone)
  const entry = write(sender, { ...draft, local: undefined }, readers)
  entry.phone = phone
  tell('sent', entry)
  return entry.message
}

/** Keeps a message that couldn't be sent in its writer's chat. */
export function keepUnsent(sender: string, draft: Draft, phone?: string): ImMessage {
  const known = knownOf(sender, draft)
  if (known) return known
  const entry = write(sender, draft, new Set([sender]))
  entry.phone = phone
  entry.message.sentStatus = sentState.failed
  return entry.message
}

/** Tells one account something that stands in no chat. */
export function sendNotice(userId: string, name: string, data: object) {
  const notice: Draft = {
    conversationType: chatKind.notices,
    targetId: userId,
    messageType: messageKind.tip,
    name,
    data: JSON.stringify(data),
  }
  tell('sent', write('', notice, new Set([userId])))
}

/** Leaves a note in a message's place that it was taken back. */
export function recall(messageId: number) {
  const entry = entryWith(messageId)
  if (!entry) return false
  const { conversationType, targetId, messageUId, senderUserId, sentTime, userInfo } = entry.message
  entry.message = {
    conversationType,
    targetId,
    messageType: messageKind.recalled,
    messageId,
    messageUId,
    senderUserId,
    sentTime,
    sentStatus: sentState.sent,
    userInfo,
  }
  tell('recalled', entry)
  return true
}

// Hearing of new messages

const day = 24 * 3_600_000

/** How far in the log each phone of an account has heard. What is gone from it still counts. */
const heard = seeded(() => new Map<string, number>())

/**
 * What a phone hasn't been told of yet, and how far in the log that reaches. `toldTo`: where its
 * line stands. A new line begins with what the phone hasn't confirmed, and a phone that is new to
 * the account with the last day. Messages of more than `most` characters wait for the next time, but
 * for the first one.
 */
export function newsFor(userId: string, phone: string, toldTo?: number, most = Infinity) {
  const { next } = history()
  const inLastDay = ({ message }: Entry) => message.sentTime >= Date.now() - day
  const from = toldTo ?? heard().get(`${userId} ${phone}`) ?? log().find(inLastDay)?.at ?? next
  const news = log().filter((entry) => {
    if (!entry.readers.has(userId)) return false
    if (isNotice(entry)) return entry.at >= (toldTo ?? 0)
    return entry.at >= from && entry.phone !== phone
  })
  let size = 0
  const rest = news.findIndex(
    // A notice may be from long ago: it must not lead the line back to there.
    (entry) => !isNotice(entry) && (size += entry.size) > most && size > entry.size,
  )
  const isAll = rest < 0
  return {
    news: (isAll ? news : news.slice(0, rest)).map((entry) => seenBy(userId, entry)),
    heardTo: isAll ? next : news[rest].at,
    size,
    isAll,
  }
}

const isNotice = ({ message }: Entry) => message.conversationType === chatKind.notices

/** The phone says how far it has heard. A notice reaches one phone only. */
export function hear(userId: string, phone: string, heardTo: unknown) {
  if (!Number.isSafeInteger(heardTo)) return
  const to = Math.min(heardTo as number, history().next)
  const key = `${userId} ${phone}`
  heard().set(key, Math.max(to, heard().get(key) ?? 0))
  for (const entry of log()) if (entry.at < to && isNotice(entry)) entry.readers.delete(userId)
}

// Reading

/** The account's conversations, the latest last. */
function conversationsOf(userId: string): ImConversation[] {
  const found = new Map<string, ImConversation>()
  for (const message of messagesOf(userId)) {
    const { conversationType, targetId, sentTime } = message
    const view = viewOf(userId, { type: conversationType, targetId })
    if (sentTime <= Math.max(view.clearedTo, view.removedTo)) continue
    const key = `${conversationType} ${targetId}`
    const isUnread =
      message.senderUserId !== userId &&
      message.messageType !== messageKind.recalled &&
      sentTime > view.readTo
    const unreadCount = (found.get(key)?.unreadCount ?? 0) + Number(isUnread)
    const { top, notificationLevel } = view
    found.delete(key)
    found.set(key, {
      conversationType,
      targetId,
      channelId: '',
      unreadCount,
      top,
      notificationLevel,
      // No list shows the picture of a video.
      lastMessage: { ...message, thumbnailBase64String: undefined },
    })
  }
  return [...found.values()]
}

/** From 0 on the pinned ones come first; from a later time on only older ones that aren't pinned. */
export function listConversations(
  userId: string,
  {
    conversationTypes,
    startTime,
    count,
  }: Record<'startTime' | 'count', number> & {
    conversationTypes: ConversationType[]
  },
) {
  const latestFirst = conversationsOf(userId)
    .filter(({ conversationType }) => conversationTypes.includes(conversationType))
    .reverse()
  const listed = startTime
    ? latestFirst.filter(({ top, lastMessage }) => !top && lastMessage.sentTime < startTime)
    : [...latestFirst.filter(({ top }) => top), ...latestFirst.filter(({ top }) => !top)]
  return listed.slice(0, count)
}

export const countUnread = (userId: string, types: ConversationType[]) =>
  conversationsOf(userId)
    .filter(({ conversationType }) => types.includes(conversationType))
    .reduce((sum, { unreadCount }) => sum + unreadCount, 0)

/** On a slow line, an answer of more characters would come after the phone has given it up. */
const mostListed = 500_000

/**
 * `order` 0: up to the time, the newest first; 1: after it, the oldest first. Where `count` of them
 * are too large together, there are fewer.
 */
export function listMessages(
  userId: string,
  { sentTime, order, count, ...chat }: Chat & Record<'sentTime' | 'order' | 'count', number>,
) {
  const { clearedTo } = viewOf(userId, chat)
  const messages = messagesIn(userId, chat).filter((message) => message.sentTime > clearedTo)
  const listed = order
    ? messages.filter((message) => message.sentTime > sentTime)
    : messages.filter((message) => message.sentTime <= sentTime).reverse()
  let size = 0
  return listed
    .slice(0, count)
    .filter((one, index) => (size += JSON.stringify(one).length) <= mostListed || !index)
}

export const findMessage = (userId: string, messageId: number) =>
  messagesOf(userId).find((message) => message.messageId === messageId)

/** When the latest message of a chat was sent, or the latest up to a time. */
const latest = (userId: string, chat: Chat, upTo = Infinity) =>
  messagesIn(userId, chat).findLast(({ sentTime }) => sentTime <= upTo)?.sentTime ?? 0

export function markRead(userId: string, chat: Chat, time: number) {
  const view = viewOf(userId, chat)
  view.readTo = Math.max(view.readTo, latest(userId, chat, time))
}

/** Empties the chat for this account alone: up to a time, or all of it for 0. */
export function clearChat(userId: string, chat: Chat, time: number) {
  const view = viewOf(userId, chat)
  view.clearedTo = Math.max(view.clearedTo, latest(userId, chat, time || Infinity))
}

/** Takes the chat off the list until its next message. */
export function removeChat(userId: string, chat: Chat) {
  viewOf(userId, chat).removedTo = latest(userId, chat)
}

export function confirmRead(userId: string, messageIds: number[]) {
  for (const id of messageIds) {
    const entry = entryWith(id)
    if (entry?.readers.has(userId)) entry.receipts.add(userId)
  }
}

export const receiptsOf = (messageId: number) => [...(entryWith(messageId)?.receipts ?? [])]
