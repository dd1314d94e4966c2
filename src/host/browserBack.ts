import { watch } from 'vue'

/** More than anybody presses within `rest`. */
const waysBack = 12
/** How many are used up before the last one is gone to again. */
const few = 4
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
 * more entries of the browser's history lie above the app's own. One of the last is the current one
 * while "back" has something to close; else the app's own is, so that one press leaves, to a phone's
 * home screen too.
 *
 * They are added at a tap and kept: of one that was added after a "back", Chrome makes the next
 * "back" leave the app.
 */
export function followBrowserBack(takesBack: () => boolean, pressBack: () => boolean) {
  /** Their numbers are their state, which outlives a reload. The app's own is 0. */
  let current = 0
  let last = 0
  /** Of the history, when the last of them was added. */
  let length = 0
  function look() {
    current = last = Number(history.state) || 0
    length = 0
    isLeaving = false
  }

  function settle() {
    // A press that meets the way up is lost: it isn't gone after each.
    const isEnough = current > 0 && last - current < few
    const wanted = !takesBack() ? 0 : isEnough ? current : last
    if (isLeaving || wanted === current) return
    history.go(wanted - current)
    // The app's own way down is no press.
    current = Math.min(current, wanted)
    // Those above web pages would pile up: Chrome keeps only fifty.
    if (!wanted) last = Math.min(last, waysBack)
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
      // Links in a web page add entries too, which close nothing once it is gone.
      if (history.length > length) {
        last = Math.max(waysBack, current + few)
        while (current < last) history.pushState(++current, '')
        length = history.length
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
      length = 0
      return history.replaceState(current, '')
    }
    isLeaving = false
    const entry = Number(state) || 0
    const isBack = entry < current
    current = entry
    if (isBack && !pressBack()) history.go(-current - 1)
  })
}
