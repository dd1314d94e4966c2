import { watch } from 'vue'
import { tappedControl } from './doubleTap'
import { dialog, isWaitShown, notices, overlays, sheet, showLoading } from './overlays'
import { isStalled, topPage } from './pages'

/** Ms without an answer after which a tap says that it is under way, and between two looks at it. */
const patience = 300

/** By these a page says itself that it waits: the outline of what comes, the end of a list. */
const waits = '[role=status][aria-label*=加载], .van-loading'

function isOnScreen(element: Element) {
  const { top, right, bottom, left } = element.getBoundingClientRect()
  return bottom > 0 && right > 0 && top < innerHeight && left < innerWidth
}

/**
 * Says at the control that was tapped last that this is under way: `aria-busy` has its look in the
 * styles. Where it has gone with its card or sheet, the spinner says so, unless the user has gone on.
 * Answers how to end it.
 */
export function showBusy(): () => void {
  const control = tappedControl()
  const page = topPage()
  const openBefore = new Set(page?.above)
  const coveredBefore = new Set(overlays)
  let endSpinner: (() => void) | undefined

  /** The user reads what became of it, has the next step, or is told in another way to wait. */
  const isPointless = () =>
    page !== topPage() ||
    (notices.toast !== '' && !notices.lasts) ||
    isStalled.value ||
    isWaitShown() ||
    overlays.some((overlay) => !coveredBefore.has(overlay)) ||
    Boolean(dialog.question || sheet.actions) ||
    [...(page?.above ?? [])].some((closer) => !openBefore.has(closer))

  /** A spinner would tell the same wait twice. */
  const isToldByPage = () => [...(page?.scroller?.querySelectorAll(waits) ?? [])].some(isOnScreen)

  function look() {
    if (page?.closed) return end()
    if (endSpinner) return isToldByPage() ? endSpinner() : undefined
    const isSeen = control && control.getClientRects().length > 0
    if (isPointless() || !isSeen) control?.removeAttribute('aria-busy')
    if (isPointless()) return
    if (isSeen) control.setAttribute('aria-busy', 'true')
    else if (tappedControl() === control && !isToldByPage())
      endSpinner = showLoading('', { letsGo: true })
  }
  const looks = setInterval(look, patience)
  const stop = watch(isPointless, (is) => is && look(), { flush: 'sync' })

  function end() {
    clearInterval(looks)
    stop()
    control?.removeAttribute('aria-busy')
    endSpinner?.()
  }
  return end
}
