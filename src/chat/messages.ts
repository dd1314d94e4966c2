/** What a chat message says: who wrote it to whom, and which card it shows. */
import type { Role } from '@/api/model'
import { storedUser, userId } from '@/common/profile'
import {
  messageKind,
  chatKind,
  type ImMessage,
  type MessageType,
  type MessageUser,
} from '@/host/im/message'
import { parseJson } from '@/host/json'

export type { ImConversation, ImMessage } from '@/host/im/message'

/** One side of a chat; of a group only its id and name. */
export interface ChatUser {
  userId: string
  name?: string
  portrait?: string
  appRole?: Role
  phone?: string
}

/** Goes with every message, as the JSON text `extra` of its `userInfo`. */
export interface ChatUserExtra {
  senderUser?: ChatUser
  targetUser?: ChatUser
  /** The drift note that a chat began with. */
  id?: string
}

/** The card that a message shows, with whatever it needs. */
export interface CardFields extends ChatUserExtra {
  type?:
    | 'CoachInvitationAcceptTimeoutOrderUser'
    | 'PreClassFitnessInfoCard'
    | 'PreClassFitnessInfoObtainButton'
  /** The card's title. */
  card?: string
  /** An order that no coach took in time, as JSON text. */
  order?: string
  preClassFitnessId?: string
  /** The order that the fitness information is asked for. */
  linkOrder?: string
  /** "dataset": a shared training course, with the fields below. */
  shareType?: string
  coverUrl?: string
  name?: string
  about?: string
  ID?: string
}

/** A message as pages show it: its JSON texts are read, and its sender stands in `userInfo`. */
export interface ChatMessage extends Omit<
  ImMessage,
  'userInfo' | 'extra' | 'expansion' | 'rawData'
> {
  userInfo: Omit<MessageUser, 'extra' | 'userId'> & { userId?: string; extra: ChatUserExtra }
  /** Text that is no card stays text. */
  extra?: CardFields | string
  expansion?: CardFields | string
  rawData?: { message?: string } | string
}

/** JSON text is read; anything else, and text that is no JSON, stays as it is. */
function read<Value>(value: unknown): Value {
  const parsed = typeof value === 'string' ? parseJson(value) : undefined
  return (parsed === undefined ? value : parsed) as Value
}

/** The fields of a record or of its JSON text; none when it is neither. */
export function cardOf(value: unknown): CardFields {
  const fields = read<unknown>(value)
  return typeof fields === 'object' && fields !== null ? fields : {}
}

/** Who writes to whom, each side given as a record or as JSON text. */
export function sidesOf(value: unknown): ChatUserExtra {
  const { senderUser, targetUser } = cardOf(value)
  return {
    ...(senderUser && { senderUser: read<ChatUser>(senderUser) }),
    ...(targetUser && { targetUser: read<ChatUser>(targetUser) }),
  }
}

const isMe = (id: unknown) => Boolean(id) && String(id) === String(userId())

/** The signed-in user wrote it. */
export const isOwn = ({ senderUserId }: Pick<ImMessage, 'senderUserId'>) => isMe(senderUserId)

interface Person {
  name?: string
  avatar?: string
  appRole?: Role
  phone?: string
}

/** Whom the chat's page knows, for messages that don't tell who wrote them. */
export interface ChatPeople {
  /** The other side of a private chat. */
  friend?: Person
  members?: (Person & { userId: string })[]
}

function knownSender(message: ImMessage, { friend, members }: ChatPeople): ChatUser | undefined {
  const { senderUserId, conversationType } = message
  const inGroup = () => members?.find((member) => String(member.userId) === String(senderUserId))
  const inPrivate = () => (isOwn(message) ? storedUser() : friend)
  const person = senderUserId && (conversationType === chatKind.group ? inGroup() : inPrivate())
  if (!person) return undefined
  const { name, avatar, appRole, phone } = person
  return { userId: senderUserId, name, portrait: avatar, appRole, phone }
}

/** Older writers put the kind and the content elsewhere. */
interface OtherShape {
  type?: MessageType
  content?: string | { [field in 'imageUrl' | 'videoUrl' | 'voiceUrl']?: string }
  payload?: { text?: string }
}

/** Where the content of each kind stands when its own fields are missing. */
function contentOf(message: ImMessage & OtherShape): Partial<ImMessage> {
  const { content, payload } = message
  const other = (typeof content === 'object' ? content : {}) as Partial<ImMessage> &
    Exclude<OtherShape['content'], string>
  switch (message.messageType ?? message.type) {
    case messageKind.text:
      return {
        text: message.text || (typeof content === 'string' && content) || payload?.text || '',
      }
    case messageKind.voice:
      return {
        remote: message.remote || other.voiceUrl,
        duration: message.duration || other.duration,
      }
    case messageKind.picture:
      return { remote: message.remote || other.imageUrl }
    case messageKind.video:
      return { remote: message.remote || other.videoUrl }
    case messageKind.place: {
      const { longitude, latitude, poiName } = message.longitude === undefined ? other : message
      return { longitude, latitude, poiName }
    }
    default:
      return {}
  }
}

/** Reads a message for the page that shows it. The message itself stays as it is. */
export function normalizeMessage(message: ImMessage, people: ChatPeople = {}): ChatMessage {
  const { userInfo, extra, expansion, rawData, messageType } = message
  const sides = { ...sidesOf(expansion), ...sidesOf(extra), ...sidesOf(userInfo?.extra) }
  return {
    ...message,
    ...contentOf(message),
    messageType: messageType ?? (message as OtherShape).type,
    userInfo: {
      ...userInfo,
      extra: {
        ...cardOf(userInfo?.extra),
        senderUser: knownSender(message, people),
        ...sides,
      },
    },
    extra: read(extra),
    expansion: read(expansion),
    rawData: read(rawData),
  }
}

/** The other side of a conversation, told by its last message. */
export function otherSide({ userInfo, expansion }: ImMessage): ChatUser | undefined {
  const [theirs, ours] = [expansion, userInfo?.extra].map((source) => {
    const { senderUser, targetUser } = sidesOf(source)
    if (isMe(senderUser?.userId)) return targetUser
    return isMe(targetUser?.userId) || senderUser?.userId ? senderUser : targetUser
  })
  return theirs ?? ours
}

type Card = Pick<ChatMessage, 'extra' | 'expansion'>

/** Which card a message shows; empty for none. */
export const getMsgType = ({ extra, expansion }: Card) =>
  cardOf(extra).type || cardOf(expansion).type || ''

export const getCardTitle = ({ extra, expansion }: Card) =>
  cardOf(extra).card || cardOf(expansion).card || '课前健身信息'

/** The text of a tip; empty when it has none that can be read. */
export function tipOf({ rawData }: Pick<ChatMessage, 'rawData'>) {
  const message = typeof rawData === 'object' ? rawData?.message : undefined
  return typeof message === 'string' ? message : ''
}
