/**
 * The second tap of a double tap was aimed at what the first one hit. It is dropped when that has
 * gone, moved or been covered meanwhile, and when the first tap has sent something. What stays in
 * place, such as a stepper, a key or a star, takes every tap.
 */

/** Ms and px within which two taps are one double tap. */
const soon = 400
const near = 40

const controls =
  'button, a, label, [role=button], [role=checkbox], [role=radio], [role=switch], [role=tab]'

interface Tap {
  time: number
  x: number
  y: number
  control: Element
  countsOnce?: boolean
}
let last: Tap | undefined

let tapped: Element | null | undefined
/** What was tapped last, or chosen by the keyboard: a button, or the card around it. */
export const tappedControl = () => tapped
/** The user has gone back: nothing is looked for where the last tap was. */
export const forgetTapped = () => void (tapped = undefined)

/** The tap being handled must not be repeated by accident, even if its button stays. */
export function countTapOnce() {
  if (last) last.countsOnce = true
}

function isStray({ timeStamp, clientX, clientY, target }: MouseEvent, first: Tap) {
  if (timeStamp - first.time > soon) return false
  if (Math.hypot(clientX - first.x, clientY - first.y) > near) return false
  if (first.control.contains(target as Node)) return Boolean(first.countsOnce)
  // A neighbour may be meant, as long as the screen is as it was.
  return !first.control.contains(document.elementFromPoint(first.x, first.y))
}

export function dropStrayTaps(screen: HTMLElement) {
  let byFinger = false
  let dropping = false
  const listen = <Type extends 'pointerdown' | 'mousedown' | 'click'>(
    type: Type,
    listener: (event: HTMLElementEventMap[Type]) => void,
  ) => screen.addEventListener(type, listener, { capture: true })

  function drop(event: Event) {
    event.preventDefault()
    event.stopPropagation()
  }

  listen('pointerdown', ({ pointerType }) => (byFinger = pointerType !== 'mouse'))
  // A finger's tap sends this too, and it is what would move the focus.
  listen('mousedown', (event) => {
    // The system counts a mouse's clicks; not every phone counts taps.
    const mayBeSecond = byFinger || event.detail > 1
    dropping = mayBeSecond && last !== undefined && isStray(event, last)
    if (dropping) return drop(event)
    const target = event.target as Element
    const control = target.closest(controls) ?? target
    last = { time: event.timeStamp, x: event.clientX, y: event.clientY, control }
  })
  listen('click', (event) => {
    // Clicks of the keyboard and of code have no count.
    if (dropping && event.detail > 0) return drop(event)
    tapped = (event.target as Element).closest(`${controls}, article`)
  })
}
