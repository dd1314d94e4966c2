import { watch } from 'vue'

/** More than anybody presses within `rest`. */
const waysBack = 12
/** Ms without a change after which the right entry is gone to. */
const rest = 200

/**
 * The page is about to go, which a step in the history would call off. A phone call or a download
 * says so too: whoever taps or goes back is still here.
 */
let isLeaving = false

/** Ends the app and opens it again. */
export function startAnew() {
  isLeaving = true
  location.reload()
}

/**
 * The browser's "back" closes what is open in the app, and leaves the app where nothing is. For that,
 * more entries of the browser's history lie above the app's own. The last is the current one while
 * "back" has something to close; else the app's own is, so that one press leaves, to a phone's home
 * screen too.
 *
 * They are added at a tap and kept: of one that was added after a "back", Chrome makes the next
 * "back" leave the app.
 */
export function followBrowserBack(takesBack: () => boolean, pressBack: () => boolean) {
  /** Their numbers are their state, which outlives a reload. The app's own is 0. */
  let current = 0
  let last = 0
  function look() {
    current = last = Number(history.state) || 0
    isLeaving = false
  }

  function settle() {
    const wanted = takesBack() ? last : 0
    if (isLeaving || wanted === current) return
    history.go(wanted - current)
    // The app's own way down is no press.
    current = Math.min(current, wanted)
  }
  let timer: ReturnType<typeof setTimeout> | undefined
  function settleSoon() {
    clearTimeout(timer)
    timer = setTimeout(settle, rest)
  }

  look()
  watch(takesBack, settleSoon, { immediate: true })
  // Who comes back from elsewhere may have cut off the entries above.
  addEventListener('pageshow', ({ persisted }) => persisted && look())
  addEventListener('beforeunload', () => void (isLeaving = true))
  addEventListener(
    'click',
    () => {
      isLeaving = false
      if (last < waysBack) {
        while (current < waysBack) history.pushState(++current, '')
        last = current
      }
      settleSoon()
    },
    { capture: true },
  )
  addEventListener('popstate', ({ state }) => {
    // After a link too: Chrome may not know its entry yet, and a step would leave the app.
    settleSoon()
    // A link that was typed into the address is no way back: its entry is a new one, the last.
    if (location.hash.startsWith('#/')) {
      last = ++current
      return history.replaceState(current, '')
    }
    isLeaving = false
    const entry = Number(state) || 0
    const isBack = entry < current
    current = entry
    if (isBack && !pressBack()) history.go(-current - 1)
  })
}
