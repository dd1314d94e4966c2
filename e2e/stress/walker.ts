import type { Page } from '@playwright/test'
import type { Phone } from '../phone.ts'

interface Target {
  x: number
  y: number
  name: string
  isField: boolean
}

/** What a finger can hit now. Runs in the browser. */
function targetsInSight(): Target[] {
  const listens = (element: Element) =>
    Object.getOwnPropertySymbols(element).some(
      (key) => key.description === '_vei' && Reflect.get(element, key).onClick,
    )
  const all = document.querySelectorAll('body *:not(.page[inert] *, svg *)')
  return [...all].flatMap((element) => {
    if (!element.matches('button, input, textarea') && !listens(element)) return []
    const { left, top, width, height } = element.getBoundingClientRect()
    const [x, y] = [left + width / 2, top + height / 2]
    if (!element.contains(document.elementFromPoint(x, y))) return []
    const name = (element.ariaLabel || element.textContent || element.tagName).trim().slice(0, 12)
    return [{ x, y, name, isField: element.matches('input, textarea') }]
  })
}

const texts = ['20', '168', '0', '-1', '1e9', '13800138000', '你好', ' ', '<b>&%', '长'.repeat(80)]

/** Somebody who taps, types and swipes without looking, while the network comes and goes. */
export async function walker(page: Page, phone: Phone, seed: number) {
  let state = seed * 7919 + 1
  const random = () => (state = (state * 48271) % 2147483647) / 2147483647
  const oneOf = <T>(things: T[]): T | undefined => things[Math.floor(random() * things.length)]
  const screen = await page.context().newCDPSession(page)
  const setNetwork = (online: boolean, lag: number) =>
    page.evaluate(
      (to) => {
        window.device.online = to.online
        window.watch.lag = to.lag
      },
      { online, lag },
    )

  async function tap() {
    const targets = await page.evaluate(targetsInSight)
    // Leaving comes by itself.
    const target = oneOf(targets.filter(({ name }) => name !== '返回' || random() < 0.2))
    if (!target) return 'nothing to tap'
    await page.touchscreen.tap(target.x, target.y)
    if (!target.isField) return `tap ${target.name}`
    const text = oneOf(texts)!
    await page.keyboard.insertText(text)
    if (random() < 0.3) await page.keyboard.press('Enter')
    return `type ${text.slice(0, 12)}`
  }

  async function swipe() {
    const [x, y] = [60 + random() * 255, 200 + random() * 450].map(Math.round)
    const [dx, dy] = oneOf([
      [0, -180],
      [0, -180],
      [0, 150],
      [-200, 0],
      [200, 0],
    ])!
    const touch = (type: 'touchStart' | 'touchMove', share: number) =>
      screen.send('Input.dispatchTouchEvent', {
        type,
        touchPoints: [{ x: x + dx * share, y: y + dy * share }],
      })
    await touch('touchStart', 0)
    for (const share of [0.2, 0.6, 1]) await touch('touchMove', share)
    await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    return `swipe ${dx},${dy} from ${x},${y}`
  }

  const named = (name: string, move: () => Promise<unknown>) => () => move().then(() => name)
  const odds: [times: number, move: () => Promise<string>][] = [
    [28, tap],
    [5, swipe],
    [1, named('back', phone.back)],
    [1, named('background', phone.comeBack)],
    [1, named('dead network', () => setNetwork(false, 0))],
    [1, named('slow network', () => setNetwork(true, 1500))],
    [3, named('good network', () => setNetwork(true, 0))],
  ]
  const moves = odds.flatMap(([times, move]) => Array<typeof move>(times).fill(move))

  return {
    /** Makes one move, lets a moment pass, and tells which it was. */
    async step() {
      const move = await oneOf(moves)!()
      await page.waitForTimeout(40)
      await page.clock.runFor(oneOf([0, 400, 400, 1200])!)
      return move
    },
    mendNetwork: () => setNetwork(true, 0),
  }
}
