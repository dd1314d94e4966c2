import { useDebounceFn } from '@vueuse/core'
import { ref, shallowRef, watch } from 'vue'
import { groupList } from '@/api/message'
import { countUnreadSoon } from '@/chat/badge'
import {
  clearMessages,
  clearUnreadCount,
  getConversations,
  removeConversation,
} from '@/chat/connect'
import type { ImConversation } from '@/chat/messages'
import { onAppEvent } from '@/common/events'
import { useSubmit } from '@/composables/useSubmit'
import { askChats } from '@/features/messages/chat/askChats'
import { failureOf, type Failure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { useStore } from '@/store'
import { isDriftNote, keyOf, rowOf, type ConversationItem } from './conversations'

const pageSize = 50

const askEngine = (startTime: number, count: number) =>
  askChats<ImConversation[]>((answer, failed) =>
    getConversations(
      { conversationTypes: '1,2', channelId: '', startTime: String(startTime), count },
      ({ t }) => answer(t),
      failed,
    ),
  )

/** Page after page until one isn't full. */
async function allConversations(firstCount: number) {
  const found: ImConversation[] = []
  for (let startTime = 0, count = firstCount; ; count = pageSize) {
    const page = await askEngine(startTime, count)
    found.push(...page)
    const last = page.at(-1)
    if (page.length < count || !last?.lastMessage) return found
    // A pinned row may be older than all that follow it.
    startTime = last.top ? Number.MAX_SAFE_INTEGER : last.lastMessage.sentTime
  }
}

/** The user's chats as rows, reloaded at every new message. */
export function useConversations() {
  const message = ref<ConversationItem[]>([])
  /** Unread messages in drift-note chats, which have a tile instead of rows. */
  const totalddCount = ref(0)
  const isLoaded = ref(false)
  const failed = shallowRef<Failure>()
  let totalMessageLength = 0
  /** Of a slow load and a newer one, the newer stays. */
  let latest = 0

  async function getChatList() {
    const load = ++latest
    try {
      await loadChats(() => load === latest)
    } catch (error) {
      const failure = failureOf(error)
      if (load === latest) failed.value = failure
    }
  }

  async function loadChats(isLatest: () => boolean) {
    const all = await allConversations(totalMessageLength > 20 ? totalMessageLength : pageSize)
    if (!isLatest()) return
    totalMessageLength = all.length
    totalddCount.value = all.filter(isDriftNote).reduce((sum, chat) => sum + chat.unreadCount, 0)

    const chats = all.filter((chat) => !isDriftNote(chat) && chat.lastMessage)
    const entries = await groupList(chats.map(({ targetId }) => targetId))
    if (!isLatest()) return
    const known = new Map(entries.map((entry) => [entry.chatGroup, entry]))
    // Nobody could read a chat that has no row, and its count would stay in the badge.
    for (const { conversationType: type, targetId, unreadCount, lastMessage } of chats)
      if (unreadCount && !known.get(targetId)?.name)
        clearUnreadCount({ type, targetId, timestamp: lastMessage.sentTime }, countUnreadSoon)
    message.value = chats.flatMap((chat) => {
      const entry = known.get(chat.targetId)
      return entry?.name ? rowOf(chat, entry) : []
    })
    isLoaded.value = true
    failed.value = undefined
  }

  const store = useStore()
  watch(
    () => store.msgAdd,
    (added) => void (added && getChatListSoon()),
  )
  const getChatListSoon = useDebounceFn(getChatList, 100, { maxWait: 500 })
  onAppEvent('chats:connected', getChatList)

  /** The history goes first, so that the next message doesn't bring it back. */
  const { submit: delectMsg } = useSubmit(
    async (row: ConversationItem, onDeleted: () => void) => {
      const chat = { type: row.conversationType, targetId: row.targetId, timestamp: 0, policy: 2 }
      for (const remove of [clearMessages, removeConversation]) {
        const isDone = askChats<boolean>((answer) => remove(chat, ({ code }) => answer(!code)))
        if (!(await isDone)) return toast('删除失败，请稍后重试')
      }
      message.value = message.value.filter((other) => keyOf(other) !== keyOf(row))
      // A load that is under way still knows the row.
      void getChatList()
      onDeleted()
    },
    { about: keyOf },
  )

  return { message, totalddCount, isLoaded, failed, getChatList, delectMsg }
}
