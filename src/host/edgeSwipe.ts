import { shallowRef } from 'vue'
import { isIos } from './system'
import { isRealPhone } from './backing'
import { systemBack } from './pages'

/** How near the left edge a swipe begins, and which part of the width closes the page. */
const edge = 24
const enough = 0.35

/** Which part of its way out the page in sight has gone, while a finger draws it. */
export const drawnOut = shallowRef<number>()

/** The iOS way back: the page follows the finger from the left edge. */
export function followEdgeSwipe(frame: HTMLElement, allowed: () => boolean) {
  // There the swipe is the browser's own way back: with both, one would close two pages.
  if (isRealPhone) return
  let startX: number | undefined
  let distance = 0

  function settle() {
    startX = drawnOut.value = undefined
    frame.style.transition = ''
    frame.style.transform = ''
  }

  frame.addEventListener(
    'touchstart',
    ({ touches: [{ clientX }, ...others] }) => {
      const { left } = frame.parentElement!.getBoundingClientRect()
      if (others.length || !isIos() || !allowed() || clientX - left >= edge) return
      startX = clientX
      distance = 0
    },
    { passive: true },
  )
  frame.addEventListener(
    'touchmove',
    (event) => {
      if (startX === undefined) return
      // It is the system's: a row of pictures beneath neither moves nor keeps it.
      event.stopPropagation()
      // The first finger counts. The page may have closed under it.
      distance = Math.max(event.touches[0].clientX - startX, 0)
      frame.style.transition = 'none'
      frame.style.transform = `translateX(${distance}px)`
      drawnOut.value = distance / frame.clientWidth
    },
    { passive: true, capture: true },
  )
  frame.addEventListener('touchend', ({ touches }) => {
    if (startX === undefined || touches.length) return
    settle()
    if (distance > frame.clientWidth * enough) systemBack()
  })
  frame.addEventListener('touchcancel', settle)
}
