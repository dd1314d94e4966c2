import { role } from '../../../src/api/model'
import { chatKind, messageKind } from '../../../src/host/im/message'
import { isStored } from '../../storage'
import { mediaView } from '../notes/mood'
import { allMoods, isSeenBy } from '../notes/moods'
import { takeIdOf } from '../notes/note'
import { groupWith, longestId, type Draft } from './chat'
import { writerTo } from './chatCards'
import { remarkOf } from './remarks'

/** What the app may say of a message, by its type; the rest is the service's own, as are all cards. */
const written: [type: string, ...fields: string[]][] = [
  ['string', 'targetId', 'text', 'local', 'remote', 'thumbnailBase64String'],
  ['string', 'name', 'poiName'],
  ['number', 'conversationType', 'messageType', 'messageId'],
  ['number', 'duration', 'size', 'longitude', 'latitude'],
  ['boolean', 'original'],
  ['object', 'pushOptions', 'mentionedInfo'],
]
const sendable: unknown[] = [
  messageKind.text,
  messageKind.voice,
  messageKind.picture,
  messageKind.video,
  messageKind.place,
]
/** The longest texts; no other is longer than a name or an address. */
const longest: Record<string, number> = {
  text: 5000,
  thumbnailBase64String: 150_000,
  targetId: longestId,
}
const longestOther = 1000
const mostMentioned = 200

/** Refused rather than cut: what is left of a text that is cut goes on holding the whole. */
function short(text: unknown, most = longestOther) {
  const whole = String(text ?? '')
  if (whole.length > most) throw new Error('No message of the app')
  return whole
}

function recordIn(text: unknown): object {
  try {
    const value: unknown = JSON.parse(String(text))
    return typeof value === 'object' && value !== null ? value : {}
  } catch {
    return {}
  }
}

/** The note on which a message between strangers comments, as the backend knows it. */
function quoteIn(extra: unknown, sender: string) {
  const { id } = recordIn(extra) as { id?: unknown }
  const note = allMoods().find((mood) => mood.id === id && isSeenBy(mood, sender))
  return note && JSON.stringify({ id, content: note.content, medium: mediaView(note).at(0) })
}

/** A message as a phone sends it. Who writes is the account, whatever the phone says of that. */
export function draftOf(sender: string, message: Record<string, unknown>): Draft {
  const sent = Object.fromEntries(
    written
      .flatMap(([type, ...fields]) => fields.filter((field) => typeof message[field] === type))
      .map((field) => [field, message[field]]),
  ) as unknown as Draft
  const { conversationType, targetId, messageType, remote, pushOptions, mentionedInfo } = sent
  const isSound =
    [chatKind.private, chatKind.group].some((kind) => kind === conversationType) &&
    sendable.includes(messageType) &&
    targetId &&
    Object.entries(sent).every(
      ([field, value]) =>
        typeof value !== 'string' || value.length <= (longest[field] ?? longestOther),
    ) &&
    (!remote || isStored(remote))
  if (!isSound) throw new Error('No message of the app')

  const isGroup = conversationType === chatKind.group
  // Two whom a drift note has brought together write in a group of their own.
  const isDrift = isGroup && targetId.startsWith('dong_')
  const isCircle = isGroup && !isDrift
  const group = groupWith(targetId)
  const members = [...(group?.members ?? [])]
  const reader = isDrift ? (members.find((member) => member !== sender) ?? '') : targetId
  const writer = writerTo(sender, targetId, isGroup)
  const circle = { userId: targetId, name: group?.name, portrait: group?.avatar }
  const targetUser = isCircle ? circle : writerTo(reader, sender, isGroup)
  const { userId, name, portrait } = isGroup ? writer : targetUser
  const title = isCircle ? circle.name : remarkOf(reader, sender) || writer.name
  // It also names the writer.
  const told = short(pushOptions?.pushContent, longest.text + longestOther)
  const byline = isCircle && !told.startsWith(`${writer.name}:`) ? `${writer.name}:` : ''
  const takeId = isDrift ? takeIdOf(targetId) : undefined
  const opens = {
    ...{ userId: isCircle ? targetId : sender, name: title, phone: writer.phone, conversationType },
    ...(isCircle && { type: '20', memberCount: String(members.length) }),
    ...(isDrift && { type: 100, groupId: targetId, id: takeId }),
    ...(!isGroup && { type: writer.appRole === role.user ? '10' : '' }),
  }
  return {
    ...sent,
    extra: isDrift ? quoteIn(message.extra, sender) : undefined,
    userInfo: {
      ...{ userId, name, portrait },
      extra: JSON.stringify({ senderUser: writer, targetUser, id: takeId }),
    },
    pushOptions: pushOptions && {
      pushTitle: title,
      pushContent: byline + told,
      pushData: JSON.stringify(opens),
    },
    mentionedInfo: mentionedInfo && {
      type: Number(mentionedInfo.type),
      userIdList: [mentionedInfo.userIdList]
        .flat()
        .slice(0, mostMentioned)
        .map((one) => short(one)),
      mentionedContent: short(mentionedInfo.mentionedContent),
    },
  }
}
