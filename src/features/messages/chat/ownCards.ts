import { getConversations, getMessages } from '@/chat/connect'
import {
  isOwn,
  normalizeMessage,
  type ChatMessage,
  type ImConversation,
  type ImMessage,
} from '@/chat/messages'
import { onFailure } from '@/host/failure'
import { chatKind } from '@/host/im/message'
import { wait } from '@/host/wait'
import { askChats } from './askChats'

/** When the latest of all messages was sent, by the service's clock. */
async function latestTime() {
  const pinnedFirst = { conversationTypes: '1,2', channelId: '', startTime: 0, count: 20 }
  const chats = await askChats<ImConversation[]>((answer, failed) =>
    getConversations(pinnedFirst, ({ t }) => answer(t), failed),
  )
  return Math.max(0, ...chats.map(({ lastMessage }) => (lastMessage ? lastMessage.sentTime : 0)))
}

/** The newest messages with somebody. */
const messagesWith = (targetId: string) =>
  askChats<ImMessage[]>((answer, failed) => {
    const chat = { type: chatKind.private, targetId, channelId: '' }
    const newest = { sentTime: Date.now() + 86_400_000, order: 0, policy: 2, count: 20 }
    getMessages({ ...chat, ...newest }, ({ t }) => answer(t), failed)
  })

/** Ms. Chats that can't be read hold up no card: then the phone's clock tells about as well. */
const patience = 2000

/**
 * For a call after which the backend puts a card into a chat in the user's name: notes how late it
 * is, and answers how to find out whether such a card has come since.
 */
export async function noteCards() {
  const phoneTime = () => Date.now()
  const before = await Promise.race([latestTime(), wait(patience).then(phoneTime)]).catch(
    onFailure(phoneTime),
  )
  return async (targetId: string, fits: (message: ChatMessage) => boolean) =>
    (await messagesWith(targetId)).some(
      (message) => message.sentTime > before && isOwn(message) && fits(normalizeMessage(message)),
    )
}
