import { test as base, expect, type Locator, type Page } from '@playwright/test'
import * as control from '../sandbox/control.ts'
import { startSandbox, type Sandbox } from '../sandbox/server.ts'
import type { Device } from '../src/host/device.ts'
import type { StorageKey, Stored, StoredValues } from '../src/host/storage.ts'
import { signedIn, storeFirst } from '../tools/signedIn.ts'
import { forgetNewerAbilities } from './oldPhone.ts'
import { follow, stack } from './pageStack.ts'

export { control, expect }

export interface Phone {
  /** Opens the app as it is, or by a link. */
  open: (link?: string) => Promise<void>
  /** Opens the app behind its splash screen, which other starts leave out to save the wait. */
  openWithSplash: () => Promise<void>
  /** Signs in before the app starts: the demo user, or whoever has the number. */
  signIn: (number?: string) => Promise<void>
  /** Writes the app's storage before it starts. */
  store: (values: StoredValues) => Promise<void>
  /** Null where nothing is stored. */
  stored: <Key extends StorageKey>(key: Key) => Promise<Stored[Key] | '' | null>
  /** Sets the simulated phone before the app starts. Permissions are granted unless said here. */
  device: (values: Partial<Device>) => Promise<void>
  /** Routes of the open pages, the lowest first. */
  stack: () => Promise<string[]>
  /** Opens a link, such as "/subPackages/order/order", while the app runs. */
  follow: (link: string) => Promise<void>
  /** Moves a finger across the screen, from one x to another. */
  swipe: (from: number, to: number) => Promise<void>
  /** The system's back. */
  back: () => Promise<void>
  /** Leaves the app and comes back to it. */
  comeBack: () => Promise<void>
  /** Ends the app and opens it again. */
  reload: () => Promise<void>
}

/** Another phone, on which whoever has the number is signed in. Its app starts with a `goto`. */
type SecondPhone = (number: string, device?: Partial<Device>) => Promise<Page>

export const tap = (view: Locator, name: string) => view.getByRole('button', { name }).click()

/**
 * Each worker has a backend of its own, and each test a fresh world and a new phone.
 * A test fails with the app: on an uncaught or reported error, an unanswered call, a crash of the
 * backend or a missing picture.
 */
export const test = base.extend<
  { phone: Phone; secondPhone: SecondPhone; faults: string[]; view: Locator },
  { sandbox: Sandbox }
>({
  sandbox: [
    async ({}, use) => {
      const sandbox = await startSandbox({ app: process.env.DIST!, sketches: true })
      await use(sandbox)
      await sandbox.close()
    },
    { scope: 'worker' },
  ],
  baseURL: ({ sandbox }, use) => use(sandbox.url),
  faults: [
    async ({ page }, use) => {
      control.reset()
      await page.addInitScript(forgetNewerAbilities)
      const faults: string[] = []
      page.on('pageerror', (error) => faults.push(error.stack ?? error.message))
      page.on('response', (response) => {
        const status = response.status()
        // 400: the app sent what its endpoint doesn't declare.
        const isMistake = (status === 400 || status >= 500) && !response.headers()['x-mishap']
        if (status === 404 || isMistake)
          faults.push(`${status} ${new URL(response.url()).pathname}`)
      })
      await use(faults)
      // The files of the next journeys may look at the world while they load.
      control.reset()
      expect(faults).toEqual([])
    },
    { auto: true },
  ],
  /** The page in sight: pages below it stay in the document. */
  view: ({ page }, use) => use(page.locator('.page:not([aria-hidden])')),
  secondPhone: async ({ browser, sandbox }, use) => {
    const context = await browser.newContext({ baseURL: sandbox.url })
    await use(async (number, device) => {
      await storeFirst(context, await signedIn(sandbox.url, number))
      await context.addInitScript((wanted) => {
        localStorage.device ??= JSON.stringify({ permissionAnswer: 'allow', ...wanted })
      }, device)
      return context.newPage()
    })
    await context.close()
  },
  phone: async ({ page, sandbox }, use) => {
    const device = async (values: Partial<Device>) => {
      await page.addInitScript((wanted) => {
        if (self !== top || location.protocol === 'about:') return
        const saved = JSON.parse(localStorage.getItem('device') ?? '{}')
        localStorage.setItem('device', JSON.stringify({ ...wanted, ...saved }))
      }, values)
    }
    const store = async (values: StoredValues) => {
      await storeFirst(page, values)
    }
    const start = async (link = '') => {
      // What a test chose before stands first and wins.
      await device({ permissionAnswer: 'allow' })
      await page.goto(`/${link && `#${link}`}`)
      if (link && !link.startsWith(firstPage)) await leaveFirstPage(page)
    }
    await use({
      device,
      open: async (link) => {
        await page.addInitScript(() =>
          addEventListener('DOMContentLoaded', () => document.getElementById('splash')?.remove()),
        )
        await start(link)
      },
      openWithSplash: start,
      signIn: async (number) => store(await signedIn(sandbox.url, number)),
      store,
      stored: (key) =>
        page.evaluate((name) => JSON.parse(localStorage.getItem(`app:${name}`) ?? 'null'), key),
      stack: () => stack(page),
      follow: (link) => follow(page, link),
      swipe: (from, to) => swipe(page, from, to),
      back: () => page.evaluate(() => window.device.back()),
      comeBack: async () => {
        await page.evaluate(() => window.device.background())
        await page.evaluate(() => window.device.foreground())
      },
      reload: async () => {
        // A step that the app takes in the browser's history just then would call it off.
        await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 300)))
        await page.reload()
      },
    })
  },
})

const firstPage = '/pages/coach/index'

/**
 * A link's page opens a moment after the first one, which would answer in its place. Where the link
 * leads nowhere, the journey goes on.
 */
async function leaveFirstPage(page: Page) {
  await page.locator('.page').first().waitFor({ state: 'attached', timeout: 30_000 })
  const hasLeft = async () =>
    ((await stack(page)).at(-1) ?? firstPage.slice(1)) !== firstPage.slice(1)
  await expect
    .poll(hasLeft, { intervals: [20], timeout: 10_000 })
    .toBe(true)
    .catch(() => undefined)
}

async function swipe(page: Page, from: number, to: number) {
  const finger = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: x ? [{ x, y: 300 }] : [] })
  await touch('touchStart', from)
  for (let step = 1; step <= 5; step++) await touch('touchMove', from + ((to - from) * step) / 5)
  await touch('touchEnd')
}
