/** What the measurements in `bench/` share: a phone of the cheaper kind, and ways to read it. */
import { chromium as browsers, type CDPSession, type Page } from '@playwright/test'
import { reset } from '../sandbox/control.ts'
import { startSandbox } from '../sandbox/server.ts'
import { chromium } from './chromium.ts'
import { freshBuild } from './freshBuild.ts'
import { firstRunDone, signedIn, storeFirst } from './signedIn.ts'

export interface SlowPhone {
  page: Page
  devtools: CDPSession
  /** Starts the app, as it is or by a link. Doesn't wait for it. */
  open: (link?: string) => Promise<unknown>
  /** Waits until the page of this route is in sight. */
  standing: (route: string) => Promise<void>
}

interface Wishes {
  /** Else the demo user is signed in. */
  signedOut?: boolean
  /** 9 Mbit/s with 60 ms to the server, in place of the machine's own wire. */
  mobileNetwork?: boolean
  /** Pages slide and things fade, as they do for most people. */
  motion?: boolean
}

/** Name → a measurement, which answers what it found: the words, and the figure with its unit. */
export type Measurements = Record<
  string,
  (newPhone: (wishes?: Wishes) => Promise<SlowPhone>) => Promise<Record<string, string>>
>

export const builtApp = freshBuild()

export async function startBench() {
  const sandbox = await startSandbox({ app: builtApp })
  const browser = await browsers.launch({ executablePath: chromium() })

  /** Has nothing in its caches, and a processor slowed down four times. */
  async function newPhone({ signedOut, mobileNetwork, motion }: Wishes = {}): Promise<SlowPhone> {
    const page = await browser.newPage({
      viewport: { width: 375, height: 812 },
      hasTouch: true,
      locale: 'zh-CN',
      reducedMotion: motion ? 'no-preference' : 'reduce',
    })
    await storeFirst(page, signedOut ? firstRunDone : await signedIn(sandbox.url))
    await page.addInitScript(`localStorage.device ??= '{"permissionAnswer":"allow"}'`)
    // The loader for TypeScript wraps named functions in this, also those that are sent to the page.
    await page.addInitScript('self.__name = (named) => named')
    const devtools = await page.context().newCDPSession(page)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    if (mobileNetwork) {
      await devtools.send('Network.enable')
      await devtools.send('Network.emulateNetworkConditions', {
        offline: false,
        latency: 60,
        downloadThroughput: 9_000_000 / 8,
        uploadThroughput: 1_500_000 / 8,
      })
    }
    return {
      page,
      devtools,
      open: (link) =>
        page.goto(`${sandbox.url}/${link ? `#${link}` : ''}`, { waitUntil: 'commit' }),
      standing: (route) =>
        page
          .locator(`.page[data-route="${route}"]:not([aria-hidden])`)
          .waitFor({ state: 'attached' }),
    }
  }

  return {
    newPhone,
    async reset() {
      await Promise.all(browser.contexts().map((context) => context.close()))
      reset()
    },
    async close() {
      await browser.close()
      await sandbox.close()
    },
  }
}

/** Frames a second while a finger scrolls the middle of the screen down by so many px. */
export async function framesWhileScrolling({ page, devtools }: SlowPhone, distance = 3000) {
  const counter = await page.evaluateHandle(() => {
    const seen = { frames: 0, since: performance.now(), scrolled: false }
    addEventListener('scroll', () => (seen.scrolled = true), { capture: true, once: true })
    const count = () => {
      seen.frames++
      requestAnimationFrame(count)
    }
    requestAnimationFrame(count)
    return seen
  })
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 187, y }] : [] })
  for (let moved = 0; moved < distance; moved += 400) {
    await touch('touchStart', 650)
    for (let y = 625; y >= 250; y -= 25) await touch('touchMove', y)
    await touch('touchEnd')
  }
  return counter.evaluate(({ frames, since, scrolled }) => {
    if (!scrolled) throw new Error('Nothing scrolled under the finger')
    return Math.round((frames * 1000) / (performance.now() - since))
  })
}

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]
export const ms = (time: number) => `${time.toFixed(0)} ms`
export const kilobytes = (bytes: number) => `${(bytes / 1024).toFixed(0)} KB`
