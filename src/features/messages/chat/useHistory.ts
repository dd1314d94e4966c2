import { ref, shallowRef, watch } from 'vue'
import { clearUnreadCount, getMessages } from '@/chat/connect'
import { engineReady } from '@/chat/engine'
import type { ImMessage, ChatMessage } from '@/chat/messages'
import type { ConversationType } from '@/host/im/message'
import { Failure } from '@/host/failure'
import { usePage } from '@/host/pages'
import { useStore } from '@/store'
import { isRecall, merge } from './timeline'

export interface Conversation {
  type: ConversationType
  /** The other user, or the group. */
  targetId: string
}

interface Reading {
  /** Makes any message one that the page can show. */
  read: (message: ImMessage) => ChatMessage
  /** What is mended in stored messages besides, such as the portraits of back then. */
  refresh?: (message: ChatMessage) => ChatMessage
  /** The engine has counted the conversation as read. */
  onRead?: () => void
}

const before = 0
const after = 1
/** From the phone and from the service. */
const anywhere = 2
const pageSize = 20

/** The messages of a conversation: what is stored, page by page, and what arrives while it is open. */
export function useHistory(chat: Conversation, { read, refresh = (one) => one, onRead }: Reading) {
  const { isOpen } = usePage()
  const store = useStore()

  /** The newest first. */
  const msgList = shallowRef<ChatMessage[]>([])
  /** The first page is still to come. */
  const msgLoad = ref(true)
  const failed = shallowRef<Failure>()

  /** Undefined when the engine can't tell. */
  async function ask(order: typeof before | typeof after, from?: number) {
    await engineReady
    const page = { sentTime: from ?? Date.now(), order, policy: anywhere, count: pageSize }
    return new Promise<ChatMessage[] | undefined>((resolve) =>
      getMessages(
        { ...chat, channelId: '', ...page },
        ({ t }) => resolve(t.map((message) => refresh(read(message)))),
        (error) => resolve(void console.warn('获取历史消息失败:', error)),
      ),
    )
  }

  /** The newest page, then ever older ones. Nothing marks the end: it may be asked for again. */
  async function loadHistoryMessage() {
    const isFirst = msgLoad.value || Boolean(failed.value)
    const oldest = isFirst ? undefined : msgList.value.at(-1)
    const page = await ask(before, oldest && oldest.sentTime - 1)
    if (isFirst) failed.value = page ? undefined : new Failure('noAnswer', 'getMessages:fail')
    msgLoad.value = false
    // What the user left before it showed stays unread.
    if (!page?.length || !isOpen()) return
    msgList.value = merge(msgList.value, page)
    markPrivateMessageAsRead()
  }

  /** What the backend wrote after a time, whether the phone has heard of it or not. */
  async function fetchLatestMessages(since?: number) {
    const page = await ask(after, since)
    if (page) msgList.value = merge(msgList.value, page)
  }

  function markPrivateMessageAsRead() {
    const newest = msgList.value.reduce((time, { sentTime }) => Math.max(time, sentTime), 0)
    clearUnreadCount({ ...chat, timestamp: newest + 100 }, ({ code }) => code || onRead?.())
  }

  /** A message of the user's, when it is saved and again when it is sent. */
  function showOwn(message: ImMessage) {
    msgList.value = merge(msgList.value, [read(message)], { asNewest: true })
  }

  watch(
    () => store.msgAdd as ImMessage,
    (message) => {
      if (String(message.targetId) !== chat.targetId) return
      msgList.value = merge(msgList.value, [read(message)], { asNewest: isRecall(message) })
      markPrivateMessageAsRead()
    },
  )

  return { msgList, msgLoad, failed, loadHistoryMessage, fetchLatestMessages, showOwn }
}
