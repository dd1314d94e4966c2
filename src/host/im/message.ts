/** What the messaging engine and its service pass on. */

/** The service's notices stand in no chat. */
export const chatKind = { private: 1, group: 2, notices: 4 } as const
export type ConversationType = (typeof chatKind)[keyof typeof chatKind]

export const messageKind = {
  tip: 0,
  custom: 1,
  text: 2,
  voice: 3,
  picture: 4,
  file: 5,
  video: 6,
  gif: 7,
  recalled: 8,
  quote: 9,
  place: 12,
  /** The app's own. */
  own: 14,
} as const
export type MessageType = (typeof messageKind)[keyof typeof messageKind]

export const sentState = {
  sending: 0,
  failed: 1,
  sent: 2,
  received: 3,
  read: 4,
  destroyed: 5,
  cancelled: 6,
} as const
export type SentStatus = (typeof sentState)[keyof typeof sentState]

/** 0 all messages, 1 none chosen, 2 to 4 mentions only, 5 muted. Above 1 the app shows "muted". */
export type NotificationLevel = 0 | 1 | 2 | 3 | 4 | 5

export interface MessageUser {
  userId: string
  name?: string
  portrait?: string
  alias?: string
  /** Who writes to whom, as JSON text. */
  extra?: string
}

export interface ImMessage {
  conversationType: ConversationType
  /** The other user, or the group. */
  targetId: string
  channelId?: string
  messageType: MessageType
  messageId: number
  messageUId: string
  senderUserId: string
  /** Milliseconds; no two messages share one. */
  sentTime: number
  sentStatus: SentStatus

  userInfo?: MessageUser
  /** A card or a quoted note, as JSON text. */
  extra?: string
  /** Cards and sender data of the backend's messages. */
  expansion?: Record<string, string | undefined>
  /** What a notification shows, and as JSON text which chat it opens. */
  pushOptions?: { pushTitle?: string; pushContent: string; pushData: string }
  /** 0 everybody, 1 the listed users. */
  mentionedInfo?: { type: number; userIdList: string[]; mentionedContent?: string }

  text?: string
  /** Where a picture, video or voice message lies: on this phone, and for everybody. */
  local?: string
  remote?: string
  original?: boolean
  /** Voice: milliseconds. Video: as the picker gave it. */
  duration?: number
  /** A video's first picture, a JPEG. */
  thumbnailBase64String?: string
  size?: number
  longitude?: number
  latitude?: number
  poiName?: string
  /** Of custom messages. */
  fields?: Record<string, string>
  identifier?: string
  /** A tip, as JSON text. */
  rawData?: string
  /** Tells the backend's notices apart. A video that was stored before carries its file's name. */
  name?: string
  /** A notice's content, as JSON text. */
  data?: string
}

export interface ImConversation {
  conversationType: ConversationType
  targetId: string
  channelId: string
  unreadCount: number
  notificationLevel: NotificationLevel
  /** Pinned. */
  top: boolean
  lastMessage: ImMessage
}

/** How a connection stands. The last two end it for good. */
export const connected = 0
export const thrownOut = 4
export const wrongToken = 5
