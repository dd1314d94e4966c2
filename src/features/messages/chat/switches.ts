/** What the user has set for a conversation. */
import {
  changeConversationNotificationLevel,
  changeConversationTopStatus,
  getConversationNotificationLevel,
  getConversationTopStatus,
} from '@/chat/connect'
import { engineReady } from '@/chat/engine'
import { Failure } from '@/host/failure'
import type { Conversation } from './useHistory'

async function ask(question: (answer: (on: boolean) => void, failed: () => void) => void) {
  await engineReady
  return new Promise<boolean>((resolve, reject) =>
    question(resolve, () => reject(new Failure('noAnswer', 'The chats are not connected'))),
  )
}

export const isPinned = (chat: Conversation) =>
  ask((answer, failed) => getConversationTopStatus(chat, ({ t }) => answer(t), failed))

export const isMuted = (chat: Conversation) =>
  ask((answer, failed) => getConversationNotificationLevel(chat, ({ t }) => answer(t > 1), failed))

// Both answer whether it was done.

export const setPinned = (chat: Conversation, top: boolean) =>
  ask((answer) => changeConversationTopStatus({ ...chat, top }, ({ code }) => answer(!code)))

export const setMuted = (chat: Conversation, muted: boolean) =>
  ask((answer) =>
    changeConversationNotificationLevel({ ...chat, level: muted ? 5 : 1 }, ({ code }) =>
      answer(!code),
    ),
  )
