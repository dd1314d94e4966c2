import type { Locator, Page } from '@playwright/test'
import { openSockets } from '../../sandbox/control/sport/openWorkout.ts'
import type { Device } from '../../src/host/device.ts'
import { now } from '../../sandbox/world/state.ts'
import { drag } from '../finger.ts'
import { control, expect, tap, type Phone } from '../phone.ts'

export const play = (page: Page, values: Partial<Device>) =>
  page.evaluate((wanted) => void Object.assign(window.device, wanted), values)

export const figure = (view: Locator, name: string) =>
  view.getByRole('figure', { name }).locator('b')

export async function slideToPause(view: Locator) {
  // Past the half, which counts however slow the finger is.
  await drag(view.getByText('滑动暂停').locator('img'), { x: 230 })
  await expect(view.getByText('已暂停')).toBeVisible()
}

/** Goes on with a workout of 20 minutes, and ends it while the summary's code can't be had. */
export async function endBeforeItsSummary(
  { page, phone, view }: { page: Page; phone: Phone; view: Locator },
  live: string,
) {
  await phone.signIn()
  await page.route(/assets\/endInfo/, (route) => route.abort())
  await phone.open(`/${live}?run=Resume`)
  await expect(figure(view, '总计时间')).toHaveText(/^00:20:/)
  await slideToPause(view)
  await tap(view, '结束')
  await expect(page.getByText('页面加载失败，请检查网络后重试')).toBeVisible()
}

interface Left {
  intervals: Map<unknown, number>
  sounds: Set<HTMLMediaElement>
}

/** Before the app starts: takes its clock in hand, and notes what it sends and keeps running. */
export async function watchWorkout(page: Page) {
  const frames: { type: string; data: Record<string, unknown> }[] = []
  page.on('websocket', (socket) => {
    if (!socket.url().endsWith('bv/websocket')) return
    socket.on('framesent', ({ payload }) => frames.push(JSON.parse(String(payload))))
  })
  await page.clock.install()
  await page.addInitScript(() => {
    const left: Left = { intervals: new Map(), sounds: new Set() }
    const { setInterval: start, clearInterval: clear } = window
    const { play } = HTMLMediaElement.prototype
    Object.assign(window, {
      left,
      setInterval(run: () => void, ms: number) {
        const timer = start(run, ms)
        if (window.device?.screenKeptOn && ms >= 1000) left.intervals.set(timer, ms)
        return timer
      },
      clearInterval(timer: number) {
        left.intervals.delete(timer)
        clear(timer)
      },
    })
    HTMLMediaElement.prototype.play = function () {
      if (this.src.includes('music')) left.sounds.add(this)
      return play.call(this)
    }
  })

  /** Lets time go by for the phone, and as much for the world, which also goes on meanwhile. */
  async function pass(seconds: number) {
    for (let rest = seconds; rest > 0; rest -= 10) {
      const [ms, from] = [Math.min(rest, 10) * 1000, now()]
      await page.clock.runFor(ms)
      control.advance(Math.max(from + ms - now(), 0))
    }
  }

  const running = async () => ({
    sockets: openSockets(),
    ...(await page.evaluate(() => {
      const { device, left } = window as typeof window & { left: Left }
      return {
        intervals: [...left.intervals.values()].sort((a, b) => a - b),
        music: [...left.sounds].some((sound) => !sound.paused),
        location: device.locationListeners > 0,
        inBackground: Boolean(device.locationNotice),
        screenOn: device.screenKeptOn,
      }
    })),
  })

  return {
    frames,
    pass,
    running,
    connected: () => expect.poll(openSockets).toBe(1),
    nothingIsLeft: () =>
      expect.poll(running).toEqual({
        ...{ sockets: 0, intervals: [], music: false },
        ...{ location: false, inBackground: false, screenOn: false },
      }),
  }
}
