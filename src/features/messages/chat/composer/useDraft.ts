import { ref } from 'vue'
import { onUnload, usePage } from '@/host/pages'
import type { SendMessage } from '../outgoing'

/** Keeps one press of a key from sending twice. All open chats share it. */
let isLocked = false
const lockedFor = 500

const lastCharacter = (text: string) =>
  [...new Intl.Segmenter().segment(text)].at(-1)?.segment ?? ''

/** The text that is being written. */
export function useDraft(send: SendMessage) {
  const { pageTimer } = usePage()
  const text = ref('')
  /** Where the cursor stood when the box lost the focus; 0 counts as the end. */
  const currentCursor = ref(0)

  /** Rewrites what stands before the cursor. */
  function edit(change: (before: string) => string) {
    const at = currentCursor.value || text.value.length
    const before = change(text.value.slice(0, at))
    text.value = before + text.value.slice(at)
    currentCursor.value = before.length
  }
  const chooseEmoji = (emoji: string) => edit((before) => before + emoji)
  const erase = () => edit((before) => before.slice(0, -lastCharacter(before).length))

  const release = () => void (isLocked = false)
  onUnload(release)

  function sendText() {
    if (isLocked || !text.value.trim()) return
    isLocked = true
    pageTimer(lockedFor, release)
    if (!send({ kind: 'text', content: text.value })) return
    text.value = ''
    currentCursor.value = 0
  }

  return { text, currentCursor, chooseEmoji, erase, sendText }
}
