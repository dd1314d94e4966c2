import type { Page, Request } from '@playwright/test'
import { now } from '../../sandbox/world/state.ts'
import { control } from '../phone.ts'
import type { Chance } from './chance.ts'
import { look, type Point } from './sight.ts'
import { watchApp, type Network } from './watch.ts'

export type Hand = Awaited<ReturnType<typeof handOn>>

/** Waits until the calls and the code that are under way have arrived. */
function watchRequests(page: Page) {
  const underWay = new Set<Request>()
  page.on('request', (request) => {
    const isAwaited = ['fetch', 'script', 'stylesheet'].includes(request.resourceType())
    // A stream has no end.
    if (isAwaited && !/\.flv|sorvek-ai/.test(request.url())) underWay.add(request)
  })
  page.on('requestfinished', (request) => underWay.delete(request))
  page.on('requestfailed', (request) => underWay.delete(request))
  return async () => {
    for (let waited = 0; underWay.size && waited < 1000; waited++) {
      await new Promise((resolve) => setTimeout(resolve, 5))
    }
    // Those of a frame that is gone never end.
    underWay.clear()
  }
}

/**
 * A finger on the screen, and the hand on the clock: the app's time stands still but for `pass`, so
 * that a fast and a busy machine see nearly the same walk. Players, sockets and the app's own chance
 * still go their way.
 */
export async function handOn(page: Page, chance: Chance, cutLine: () => void) {
  let time = now()
  await page.clock.install({ time: time - 60_000 })
  await page.clock.pauseAt(time)
  await watchApp(page)
  const arrivals = watchRequests(page)
  const screen = await page.context().newCDPSession(page)

  // Touches carry the walk's time, by which the app tells a double tap and a fling.
  let touchTime = Date.now()
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', point?: Point, after = 20) =>
    screen.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: point ? [{ x: point.x, y: point.y }] : [],
      timestamp: (touchTime += after) / 1000,
    })

  let before: Network = 'good'

  async function moveClocks(ms: number, how: 'runFor' | 'fastForward') {
    await arrivals()
    await page.clock[how](ms)
    time += ms
    touchTime += ms
    control.advance(Math.max(time - now(), 0))
  }
  /** In steps, since one reply leads to the next call. */
  async function pass(ms: number) {
    const steps = Math.min(Math.ceil(ms / 200), 4)
    for (let step = 0; step < steps; step++) await moveClocks(Math.ceil(ms / steps), 'runFor')
  }

  return {
    pass,
    /** For long waits: a repeating timer goes off only once. */
    async skip(ms: number) {
      await moveClocks(ms, 'fastForward')
      await pass(450)
    },
    look: () => page.evaluate(look),
    running: () => page.evaluate(() => window.watch.running()),
    /** Unless the code is `spared`, what the app loads on use doesn't arrive either. */
    async setNetwork(network: Network, { spared = false } = {}) {
      const isCut = !spared && (network === 'dead' || network === 'offline')
      await screen.send(isCut ? 'Network.enable' : 'Network.disable')
      await screen.send('Network.setBlockedURLs', { urls: isCut ? ['*/assets/*'] : [] })
      const strikes = Array.from({ length: 40 }, () => chance.happens(0.4))
      await page.evaluate(
        (to) => {
          Object.assign(window.watch, to)
          window.device.online = to.network !== 'offline'
        },
        { network, strikes },
      )
      if (network === 'offline' || before === 'dead') cutLine()
      before = network
    },
    async tap(point: Point) {
      await Promise.all([touch('touchStart', point), touch('touchEnd')])
    },
    async hold(point: Point, ms: number) {
      await touch('touchStart', point)
      await pass(ms)
      await touch('touchEnd')
    },
    async swipe({ x, y }: Point, by: Point) {
      await touch('touchStart', { x, y })
      for (const share of [0.3, 1]) {
        await touch('touchMove', { x: x + by.x * share, y: y + by.y * share })
      }
      // The finger rests before it lets go: a fling would run on by the machine's clock.
      await touch('touchEnd', undefined, 200)
    },
  }
}
