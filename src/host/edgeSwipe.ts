import { isIos } from './device'
import { systemBack } from './pages'

/** How near the left edge a swipe begins, and which part of the width closes the page. */
const edge = 24
const enough = 0.35

/** The iOS way back: the page follows the finger from the left edge. */
export function followEdgeSwipe(frame: HTMLElement, allowed: () => boolean) {
  let startX: number | undefined

  const move = (distance: number) => {
    frame.style.transition = 'none'
    frame.style.transform = distance > 0 ? `translateX(${distance}px)` : ''
  }
  const settle = () => {
    frame.style.transition = ''
    frame.style.transform = ''
  }
  const leftOf = (event: TouchEvent) =>
    event.changedTouches[0].clientX - (frame.parentElement?.getBoundingClientRect().left ?? 0)

  frame.addEventListener(
    'touchstart',
    (event) => {
      startX = isIos() && allowed() && leftOf(event) < edge ? leftOf(event) : undefined
    },
    { passive: true },
  )
  frame.addEventListener(
    'touchmove',
    (event) => {
      if (startX !== undefined) move(leftOf(event) - startX)
    },
    { passive: true },
  )
  frame.addEventListener('touchend', (event) => {
    if (startX === undefined) return
    const far = leftOf(event) - startX > frame.clientWidth * enough
    startX = undefined
    settle()
    if (far) systemBack()
  })
  frame.addEventListener('touchcancel', () => {
    startX = undefined
    settle()
  })
}
