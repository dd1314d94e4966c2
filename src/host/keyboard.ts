import { computed, reactive, watch } from 'vue'
import { backing } from './backing'
import { addControls, device } from './device'

declare module './device' {
  interface Device {
    /** Height of the soft keyboard in px; 0: closed. */
    keyboard: number
  }
}

addControls({ keyboard: 0 })

/** Px. The browser's own bars come and go too, but are lower than any keyboard. */
const lowestKeyboard = 120

export const isField = (element: Element | null) =>
  element?.matches('input, textarea, [contenteditable]')
export const isTyping = () => isField(document.activeElement)

/** No browser tells of its keyboard: it is what the window's visible part loses during typing. */
function measureKeyboard() {
  const keyboard = reactive({ height: 0, covers: 0, pans: false })
  const visible = visualViewport!
  const root = document.documentElement
  let whole = { width: 0, height: 0 }
  /** The app's size hangs on the window's, and must not change while something is typed. */
  function noteWhole(width = root.clientWidth, height = root.clientHeight) {
    whole = { width, height }
    root.style.setProperty('--window-height', `${height}px`)
  }
  noteWhole()

  function measure() {
    const { clientWidth: width, clientHeight: height } = root
    const isTurned = width !== whole.width
    if (isTurned || !isTyping() || height > whole.height) noteWhole(width, height)
    const lost = Math.round(whole.height - visible.height * visible.scale)
    keyboard.height = isTyping() && lost >= lowestKeyboard ? lost : 0
    // Android makes the window lower. iOS keeps it, and may push it up.
    const below = Math.round(height - visible.height - visible.offsetTop)
    keyboard.covers = keyboard.height && Math.max(below, 0)
  }
  // Before anybody else hears of a turned phone, and measures what hangs on the window's height.
  addEventListener('resize', measure, { capture: true })
  visible.addEventListener('resize', measure)
  visible.addEventListener('scroll', measure)
  return () => keyboard
}

const keyboard = backing({
  simulated: () => () => ({ height: device.keyboard, covers: device.keyboard, pans: true }),
  real: measureKeyboard,
})()

/** Px that the soft keyboard takes of the screen; 0 while it is closed. */
export const keyboardHeight = computed(() => keyboard().height)
/** Px of the app that lie under it. Less than its height where the browser has made room. */
export const keyboardCovers = computed(() => keyboard().covers)
/** Whether it is for us to push a page up to the focused field: a browser does that itself. */
export const pansForKeyboard = keyboard().pans

/** What is typed into stays in sight above it. */
watch(
  keyboardHeight,
  (height) => height && document.activeElement?.scrollIntoView({ block: 'nearest' }),
  { flush: 'post' },
)

export function hideKeyboard() {
  // A button keeps the focus, for whoever goes from one to the next.
  if (isTyping()) (document.activeElement as HTMLElement).blur()
  device.keyboard = 0
}
