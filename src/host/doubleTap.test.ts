// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { countTapOnce, dropStrayTaps } from './doubleTap'

dropStrayTaps(document.body)
let now = 0

/** Two keys side by side, each 50 px wide and with an icon in it. */
const keys = () => [...document.querySelectorAll('button')]
document.elementFromPoint = (x) => keys()[Math.floor(x / 50)].firstElementChild

function tap({ x = 45, after = 150, pointerType = 'touch', detail = 1 }) {
  now += after
  const target = document.elementFromPoint(x, 0)!
  const init = { bubbles: true, cancelable: true, clientX: x, detail, pointerType }
  for (const type of ['pointerdown', 'mousedown', 'click']) {
    const event = new PointerEvent(type, init)
    target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: now }))
  }
}

const nothing = () => undefined
const replaceKey = () => keys()[0].replaceWith(keys()[0].cloneNode(true))
const replaceIcon = () => (keys()[0].innerHTML = '<i></i>')

it.each([
  ['a stepper that stays', nothing, {}, 2],
  ['a star whose icon is redrawn', replaceIcon, {}, 2],
  ['the next key of a keypad', nothing, { x: 55 }, 2],
  ['the neighbour of a button that sent', countTapOnce, { x: 55 }, 2],
  ['a button that sent', countTapOnce, {}, 1],
  ['a button that sent, after a pause', countTapOnce, { after: 500 }, 2],
  ['what took the place of the first', replaceKey, {}, 1],
  ['something further away on a changed screen', replaceKey, { x: 95 }, 2],
  [
    "what took its place, by a mouse's double click",
    replaceKey,
    { pointerType: 'mouse', detail: 2 },
    1,
  ],
  ['what took its place, by a click of its own', replaceKey, { pointerType: 'mouse' }, 2],
])('counts the taps when the second hits %s', (_, change, second, expected) => {
  document.body.innerHTML = '<main><button><i></i></button><button><i></i></button></main>'
  let taken = 0
  document.querySelector('main')!.addEventListener('click', () => taken++)
  tap({ after: 1000 })
  change()
  tap(second)
  expect(taken).toBe(expected)
})
