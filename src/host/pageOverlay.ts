import { effectScope, inject, toValue, watch, type Component, type MaybeRefOrGetter } from 'vue'
import { createOverlay, type Overlay } from './overlays'
import { pageKey, topPage } from './pages'

/**
 * The system's back closes what is open on a page, not the page under it; of several, the one
 * opened last. `<my-popup>` has it built in: this is for panels and menus.
 */
export function useBackCloses(isOpen: MaybeRefOrGetter<boolean>, close: () => void) {
  const page = inject(pageKey, topPage())
  watch(
    () => toValue(isOpen),
    (opened, _, onEnd) => {
      if (!opened || !page) return
      // Of its own for each opening.
      const taker = () => close()
      page.above.add(taker)
      onEnd(() => page.above.delete(taker))
    },
    { immediate: true, flush: 'sync' },
  )
}

/**
 * A card above all pages that belongs to the one in sight: while that page is covered the card is
 * hidden, and it goes with the page. It shows at once.
 */
export function showOnPage(options: {
  card: Component
  name?: string
  props?: Record<string, unknown>
  background?: string
  onBack: 'held' | (() => void)
}): Pick<Overlay, 'close'> {
  const overlay = createOverlay(options)
  const page = topPage()

  // It outlives whatever part of the page asked for it.
  const following = effectScope(true)
  following.run(() =>
    watch(
      topPage,
      (top) => {
        if (!page || page.closed) close()
        else if (top === page) overlay.show()
        else overlay.close()
      },
      { flush: 'sync' },
    ),
  )
  function close() {
    following.stop()
    overlay.close()
  }
  overlay.show()
  return { close }
}

/** Shows a screen of the phone until it emits `done` with its result, or is left by the system's back. */
export const visitScreen = <Result>(card: Component, props?: Record<string, unknown>) =>
  new Promise<Result | undefined>((resolve) => {
    const onDone = (result?: Result) => {
      screen.close()
      resolve(result)
    }
    const screen = createOverlay({
      card,
      props: { ...props, onDone },
      onBack: () => onDone(),
      ofSystem: true,
    })
    screen.show()
  })
