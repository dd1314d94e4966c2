import { ref, shallowRef, watch } from 'vue'
import { countUnreadSoon } from '@/chat/badge'
import { clearUnreadCount, getMessages } from '@/chat/connect'
import { engineReady } from '@/chat/engine'
import type { ImMessage, ChatMessage } from '@/chat/messages'
import { onAppEvent } from '@/common/events'
import type { ConversationType } from '@/host/im/message'
import { Failure, failureOf } from '@/host/failure'
import { appState } from '@/host/lifecycle'
import { onShow, usePage } from '@/host/pages'
import { useStore } from '@/store'
import { isRecall, merge } from './timeline'

export interface Conversation {
  type: ConversationType
  /** The other user, or the group. */
  targetId: string
}

interface Reading {
  /** Finds out who takes part: messages are read with it. */
  loadPeople: () => Promise<unknown>
  /** Makes any message one that the page can show. */
  read: (message: ImMessage) => ChatMessage
  /** What is mended in stored messages besides, such as the portraits of back then. */
  refresh?: (message: ChatMessage) => ChatMessage
  /** The engine has counted the conversation as read. */
  onRead?: () => void
}

const before = 0
const after = 1
/** What waits for a line. */
const onPhone = 0
/** From the phone and from the service. */
const anywhere = 2
const pageSize = 20
/** Whatever the phone's clock says, the newest messages are those that the service has. */
const ever = Number.MAX_SAFE_INTEGER

/** The messages of a conversation: what is stored, page by page, and what arrives while it is open. */
export function useHistory(
  chat: Conversation,
  { loadPeople, read, refresh = (one) => one, onRead }: Reading,
) {
  const { isOpen, isInSight } = usePage()
  const store = useStore()

  /** The newest first. */
  const msgList = shallowRef<ChatMessage[]>([])
  /** The first page is still to come. */
  const msgLoad = ref(true)
  const failed = shallowRef<Failure>()

  /** The newest page has come. */
  let isLoaded = false

  /** Undefined when the engine can't tell. */
  async function ask(order: typeof before | typeof after, from?: number, policy = anywhere) {
    await engineReady
    const page = { sentTime: from ?? ever, order, policy, count: pageSize }
    return new Promise<ChatMessage[] | undefined>((resolve) =>
      getMessages(
        { ...chat, channelId: '', ...page },
        ({ t }) => resolve(t.map((message) => refresh(read(message)))),
        (error) => resolve(void console.warn('获取历史消息失败:', error)),
      ),
    )
  }

  /** Else the user would write it again while nothing more can be had. */
  async function showWaiting() {
    const waiting = await ask(before, undefined, onPhone)
    if (waiting) msgList.value = merge(msgList.value, waiting)
  }

  /** Opens the chat, or tries again. */
  async function open() {
    failed.value = undefined
    msgLoad.value = !isLoaded
    void showWaiting()
    try {
      await loadPeople()
    } catch (error) {
      failed.value = failureOf(error)
      msgLoad.value = false
      return
    }
    await loadHistoryMessage()
  }

  /** The newest page, then ever older ones. Nothing marks the end: it may be asked for again. */
  async function loadHistoryMessage() {
    const isFirst = !isLoaded
    const oldest = isFirst ? undefined : msgList.value.at(-1)
    const page = await ask(before, oldest && oldest.sentTime - 1)
    if (isFirst) failed.value = page ? undefined : new Failure('noAnswer', 'getMessages:fail')
    msgLoad.value = false
    isLoaded ||= Boolean(page)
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

  /** Only what the user has before their eyes, with all that came before it, is read. */
  function markPrivateMessageAsRead() {
    if (!isLoaded || !msgList.value.length || !isInSight() || appState.value !== 'front') return
    const newest = msgList.value.reduce((time, { sentTime }) => Math.max(time, sentTime), 0)
    clearUnreadCount({ ...chat, timestamp: newest + 100 }, ({ code }) => {
      if (code) return
      void countUnreadSoon()
      onRead?.()
    })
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

  onShow(markPrivateMessageAsRead)

  // What was recalled while there was no line isn't told afterwards.
  onAppEvent('chats:connected', async () => {
    if (failed.value) return open()
    if (!isLoaded) return
    const page = await ask(before)
    if (!page || !isOpen()) return
    msgList.value = merge(msgList.value, page)
    markPrivateMessageAsRead()
  })

  return { msgList, msgLoad, failed, open, loadHistoryMessage, fetchLatestMessages, showOwn }
}
