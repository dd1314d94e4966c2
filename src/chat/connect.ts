/**
 * What pages ask of the messaging engine. Every operation takes one record and answers nothing:
 * results come through the callbacks, and none comes before the engine stands.
 */
import type { ImConversation, ImMessage, NotificationLevel } from '@/host/im/message'
import { getStored } from '@/host/storage'
import type { Numeric } from './engine'
import { operation } from './operation'

/** A conversation: `type` 1 with another user, 2 with a group. */
interface Chat {
  type: Numeric
  targetId: string
  channelId?: string
}

interface Outcome {
  /** 0: done. */
  code: number
}

type Question<Given, Answer> = (
  given: Given,
  onSuccess?: (answer: { t: Answer }) => void,
  onError?: (failure: Outcome) => void,
) => void

type Change<Given> = (given: Given, done?: (outcome: Outcome) => void) => void

const question = <Given, Answer>(name: string, fields: string): Question<Given, Answer> =>
  operation(name, fields, ['onSuccess', 'onError']) as Question<Given, Answer>

const change = <Given>(name: string, fields: string, done: string): Change<Given> =>
  operation(name, fields, [done]) as Change<Given>

/** Connects the account that the token proves. Pages may call it at every show. */
export const connect = operation('connect', 'token timeout#', [
  'onDatabaseOpened',
  'onConnected',
]) as (
  given: { token: string; timeout: Numeric },
  onDatabaseOpened?: (outcome: Outcome) => void,
  onConnected?: (outcome: Outcome & { userId?: string }) => void,
) => void

/** Connects the signed-in user, who has a token unless the login came without chats. */
export function initIm() {
  const token = getStored('rongCloudToken')
  if (token) connect({ token, timeout: '100' })
}

export const disconnect = operation('disconnect', 'receivePush') as (given: {
  receivePush: boolean
}) => void

/** From 0 on: the pinned ones, then the newest. From a later time on: older ones that aren't pinned. */
export const getConversations = question<
  { conversationTypes: string; channelId?: string; startTime: Numeric; count: Numeric },
  ImConversation[]
>('getConversations', 'conversationTypes[#] channelId startTime# count#')

/** Takes a conversation off the list until its next message. */
export const removeConversation = change<Chat>(
  'removeConversation',
  'type# targetId channelId',
  'onConversationRemoved',
)

/** Empties the history up to a time, 0 for all of it. The other side keeps theirs. */
export const clearMessages = change<Chat & { timestamp: Numeric; policy: Numeric }>(
  'clearMessages',
  'type# targetId channelId timestamp# policy#',
  'onMessagesCleared',
)

/** Marks a conversation as read up to a time. */
export const clearUnreadCount = change<Chat & { timestamp: Numeric }>(
  'clearUnreadCount',
  'type# targetId channelId timestamp#',
  'onUnreadCountCleared',
)

export const getUnreadCountByConversationTypes = question<
  { conversationTypes: string; channelId?: string; contain: boolean },
  number
>('getUnreadCountByConversationTypes', 'conversationTypes[#] channelId contain')

/** Whether a conversation is pinned. */
export const getConversationTopStatus = question<Chat, boolean>(
  'getConversationTopStatus',
  'type# targetId channelId',
)

export const changeConversationTopStatus = change<Chat & { top: boolean }>(
  'changeConversationTopStatus',
  'type# targetId channelId top',
  'onConversationTopStatusChanged',
)

/** Above 1 a conversation is muted. */
export const getConversationNotificationLevel = question<Chat, NotificationLevel>(
  'getConversationNotificationLevel',
  'type# targetId channelId',
)

/** 5 mutes, 1 unmutes. */
export const changeConversationNotificationLevel = change<Chat & { level: Numeric }>(
  'changeConversationNotificationLevel',
  'type# targetId channelId level#',
  'onConversationNotificationLevelChanged',
)

/** `order` 0: the newest first, from `sentTime` back. 1: what was sent after it, the oldest first. */
export const getMessages = question<
  Chat & { sentTime: Numeric; order: Numeric; policy: Numeric; count: Numeric },
  ImMessage[]
>('getMessages', 'type# targetId channelId sentTime# order# policy# count#')
