import { chatKind, messageKind } from '../../../src/host/im/message'
import { isStored } from '../../storage'
import { groupWith, type Draft } from './chat'
import { chatUser, writerTo } from './chatCards'
import { remarkOf } from './remarks'

/** What the app may say of a message, by its type; the rest is the service's own, as are all cards. */
const written: [type: string, ...fields: string[]][] = [
  ['string', 'targetId', 'text', 'extra', 'local', 'remote', 'thumbnailBase64String'],
  ['string', 'name', 'poiName'],
  ['number', 'conversationType', 'messageType', 'messageId'],
  ['number', 'duration', 'size', 'longitude', 'latitude'],
  ['boolean', 'original'],
  ['object', 'userInfo', 'pushOptions', 'mentionedInfo'],
]
const sendable: unknown[] = [
  messageKind.text,
  messageKind.voice,
  messageKind.picture,
  messageKind.video,
  messageKind.place,
]
const longestText = 5000

function recordIn(text: unknown): object {
  try {
    const value: unknown = JSON.parse(String(text))
    return typeof value === 'object' && value !== null ? value : {}
  } catch {
    return {}
  }
}

/** A message as a phone sends it. Who writes is the account, whatever the phone says of that. */
export function draftOf(sender: string, message: Record<string, unknown>): Draft {
  const sent = Object.fromEntries(
    written
      .flatMap(([type, ...fields]) => fields.filter((field) => typeof message[field] === type))
      .map((field) => [field, message[field]]),
  ) as unknown as Draft
  const { conversationType, targetId, messageType, text = '', remote } = sent
  const { userInfo, pushOptions, mentionedInfo } = sent
  const isSound =
    [chatKind.private, chatKind.group].some((kind) => kind === conversationType) &&
    sendable.includes(messageType) &&
    targetId &&
    text.length <= longestText &&
    (!remote || isStored(remote))
  if (!isSound) throw new Error('No message of the app')

  const isGroup = conversationType === chatKind.group
  // Two whom a drift note has brought together write in a group of their own.
  const isDrift = isGroup && targetId.startsWith('dong_')
  const isCircle = isGroup && !isDrift
  const members = [...(groupWith(targetId)?.members ?? [])]
  const reader = isDrift ? (members.find((member) => member !== sender) ?? '') : targetId
  const writer = writerTo(sender, targetId, isGroup)
  const named = isGroup ? writer : chatUser(targetId)
  const title = isCircle ? groupWith(targetId)?.name : remarkOf(reader, sender) || writer.name
  const opens = { userId: isCircle ? targetId : sender, name: title, phone: writer.phone }
  const told = String(pushOptions?.pushContent ?? '')
  const byline = isCircle && !told.startsWith(`${writer.name}:`) ? `${writer.name}:` : ''
  return {
    ...sent,
    // A drift note that is quoted.
    extra: isDrift ? sent.extra : undefined,
    userInfo: {
      ...{ userId: named.userId, name: named.name, portrait: named.portrait },
      extra: JSON.stringify({ ...recordIn(userInfo?.extra), senderUser: writer }),
    },
    pushOptions: pushOptions && {
      pushTitle: title,
      pushContent: byline + told,
      pushData: JSON.stringify({ ...recordIn(pushOptions.pushData), ...opens }),
    },
    mentionedInfo: mentionedInfo && {
      type: Number(mentionedInfo.type),
      userIdList: [mentionedInfo.userIdList].flat().map(String),
      mentionedContent: String(mentionedInfo.mentionedContent ?? ''),
    },
  }
}
