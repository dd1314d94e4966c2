import type { Locator, Page } from '@playwright/test'

/** What a real finger does and `click` doesn't: it waits for nothing, and hits whatever is there. */
async function fingerOn(page: Page) {
  const screen = await page.context().newCDPSession(page)
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', point?: Point, ms?: number) =>
    screen.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: point ? [point] : [],
      timestamp: ms && ms / 1000,
    })
}

interface Point {
  x: number
  y: number
}

/** Once it is in sight and stands still. */
async function middleOf(target: Locator): Promise<Point> {
  await target.hover()
  const { x, y, width, height } = (await target.boundingBox())!
  return { x: x + width / 2, y: y + height / 2 }
}

/**
 * The browser dates a touch by the time that it is given, so a busy machine doesn't pull two taps
 * apart. A clock that the journey has installed would date them by their arrival.
 */
const dateTaps = (page: Page, apart: number) =>
  page.evaluate((ms) => {
    let taps = 0
    let first = 0
    addEventListener('pointerdown', () => taps++, { capture: true })
    addEventListener(
      'mousedown',
      (tap) => {
        if (taps === 1) first = tap.timeStamp
        if (taps === 2) Object.defineProperty(tap, 'timeStamp', { value: first + ms })
      },
      { capture: true },
    )
  }, apart)

/** Two taps on the place where the target stands at the first. */
export async function doubleTap(target: Locator, { apart = 150 } = {}) {
  const touch = await fingerOn(target.page())
  const point = await middleOf(target)
  // Right after an earlier tap on this place, the first would itself count as a second.
  await new Promise((resolve) => setTimeout(resolve, 400))
  await dateTaps(target.page(), apart)
  const start = Date.now()
  await touch('touchStart', point, start)
  await touch('touchEnd', undefined, start + 1)
  await new Promise((resolve) => setTimeout(resolve, start + apart - Date.now()))
  await touch('touchStart', point, start + apart)
  await touch('touchEnd', undefined, start + apart + 1)
}

/**
 * Drags from the target's middle by so many px, or from further right where the screen would end on
 * the way. `held` looks before the finger lets go.
 */
export async function drag(target: Locator, { x = 0, y = 0 }, held?: () => Promise<unknown>) {
  const touch = await fingerOn(target.page())
  const middle = await middleOf(target)
  const from = { x: Math.max(middle.x, -x), y: middle.y }
  const steps = 8
  await touch('touchStart', from)
  for (let step = 1; step <= steps; step++) {
    await touch('touchMove', { x: from.x + (x * step) / steps, y: from.y + (y * step) / steps })
  }
  await held?.()
  await touch('touchEnd')
}
