import { effectScope, watch, type Component } from 'vue'
import { createOverlay, type Overlay } from './overlays'
import { topPage, type BackSource } from './pages'

/**
 * A card above all pages that belongs to the one in sight: while that page is covered the card is
 * hidden, and it goes with the page. It shows at once.
 */
export function showOnPage({
  onBack,
  ...options
}: {
  card: Component
  props?: Record<string, unknown>
  background?: string
  /** Takes the system's back, which otherwise reaches the page. */
  onBack?: () => void
}): Pick<Overlay, 'close'> {
  const overlay = createOverlay(options)
  const page = topPage()
  const takeBack = (source: BackSource) => {
    if (source === 'page' || !onBack) return false
    onBack()
    return true
  }
  if (page) (page.handlers.back ??= new Set()).add(takeBack)

  // It outlives whatever part of the page asked for it.
  const following = effectScope(true)
  following.run(() =>
    watch(
      topPage,
      (top) => {
        if (!page || page.closed) close()
        else if (top === page) overlay.show()
        else overlay.hide()
      },
      { flush: 'sync' },
    ),
  )
  function close() {
    following.stop()
    page?.handlers.back?.delete(takeBack)
    overlay.close()
  }
  overlay.show()
  return { close }
}
