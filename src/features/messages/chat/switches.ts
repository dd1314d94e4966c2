/** What the user has set for a conversation. */
import {
  changeConversationNotificationLevel,
  changeConversationTopStatus,
  getConversationNotificationLevel,
  getConversationTopStatus,
} from '@/chat/connect'
import { askChats } from './askChats'
import type { Conversation } from './useHistory'

export const isPinned = (chat: Conversation) =>
  askChats<boolean>((answer, failed) =>
    getConversationTopStatus(chat, ({ t }) => answer(t), failed),
  )

export const isMuted = (chat: Conversation) =>
  askChats<boolean>((answer, failed) =>
    getConversationNotificationLevel(chat, ({ t }) => answer(t > 1), failed),
  )

// Both answer whether it was done.

export const setPinned = (chat: Conversation, top: boolean) =>
  askChats<boolean>((answer) =>
    changeConversationTopStatus({ ...chat, top }, ({ code }) => answer(!code)),
  )

export const setMuted = (chat: Conversation, muted: boolean) =>
  askChats<boolean>((answer) =>
    changeConversationNotificationLevel({ ...chat, level: muted ? 5 : 1 }, ({ code }) =>
      answer(!code),
    ),
  )
