import { effectScope, watch, type Component } from 'vue'
import { createOverlay, type Overlay } from './overlays'
import { topPage } from './pages'

/**
 * For what stands above the page in sight: it hears the system's back, and answers true to keep it
 * from the page. Answers how to stop listening.
 */
export function takeSystemBack(takes: () => boolean) {
  const page = topPage()
  if (page) (page.handlers.backAbove ??= new Set()).add(takes)
  return () => void page?.handlers.backAbove?.delete(takes)
}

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
  const releaseBack = takeSystemBack(() => {
    onBack?.()
    return Boolean(onBack)
  })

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
    releaseBack()
    overlay.close()
  }
  overlay.show()
  return { close }
}

/** Shows a screen of the phone until it emits `done` with its result, or is left by the system's back. */
export const visitScreen = <Result>(card: Component, props?: Record<string, unknown>) =>
  new Promise<Result | undefined>((resolve) => {
    const onDone = (result?: Result) => {
      releaseBack()
      screen.close()
      resolve(result)
    }
    const screen = createOverlay({ card, props: { ...props, onDone }, ofSystem: true })
    const releaseBack = takeSystemBack(() => {
      onDone()
      return true
    })
    screen.show()
  })
