import { devices, type BrowserContext, type Locator, type Page } from '@playwright/test'
import * as lessons from '../../sandbox/control/orders/lessons.ts'
import { expect, tap, test, type Phone } from '../phone.ts'

/** This machine has no microphone: silence stands in for it, and is heard by the browser's own recorder. */
async function giveMicrophone(context: BrowserContext) {
  await context.grantPermissions(['microphone'])
  await context.addInitScript(() => {
    const tracks: MediaStreamTrack[] = []
    Object.assign(window, { tracks })
    Object.assign(navigator.mediaDevices, {
      async getUserMedia() {
        const { stream } = new AudioContext().createMediaStreamDestination()
        tracks.push(...stream.getTracks())
        return stream
      },
    })
  })
}

const microphones = (page: Page) => () =>
  page.evaluate(
    () =>
      (window as unknown as { tracks: MediaStreamTrack[] }).tracks.filter(
        ({ readyState }) => readyState === 'live',
      ).length,
  )

const backend = /\/qen-/
const minute = 60_000

/** A lesson of half an hour at the user's home is recorded, and soon the line is lost. */
async function loseLineInLesson(page: Page, phone: Phone) {
  const context = page.context()
  await giveMicrophone(context)
  const lesson = lessons.start({ minutes: 30 })
  await context.clock.install()
  await phone.signIn()
  await phone.store({ isVideo: true })
  await phone.open('/pages/mine/mine')
  await expect.poll(microphones(page)).toBe(1)
  await page.clock.runFor(10_000)
  await context.route(backend, (call) => call.abort())
  return lesson
}

type Hands = { page: Page; phone: Phone; view: Locator }

/** What else happens while there is no line. */
const meanwhile: Record<string, (hands: Hands) => Promise<unknown>> = {
  nothing: async () => undefined,
  'the app is ended and opened again': ({ phone }) => phone.reload(),
  'a second tab is opened': async ({ page }) => {
    const tab = await page.context().newPage()
    await tab.goto('/')
    await expect.poll(microphones(tab)).toBe(1)
  },
  'a sign-out fails': async ({ page, view }) => {
    await page.evaluate(() => void (location.hash = '/subPackages/mine/setup/index'))
    await tap(view, '退出登录')
    await expect.poll(microphones(page)).toBe(0)
    await page.clock.runFor(10_000)
  },
}

for (const device of ['iPhone 15', 'Pixel 7']) {
  test.describe(`on the ${device}`, () => {
    test.use({ userAgent: devices[device].userAgent })

    for (const [what, happen] of Object.entries(meanwhile)) {
      test(`nobody is heard after a lesson whose line was lost, and ${what}`, async ({
        page,
        phone,
        view,
      }) => {
        await loseLineInLesson(page, phone)
        await happen({ page, phone, view })
        await expect.poll(microphones(page)).toBe(1)
        /** For all tabs. */
        async function letPass(minutes: number) {
          await page.clock.fastForward(minutes * minute)
          await page.clock.runFor(10_000)
        }
        await letPass(28)
        expect(await microphones(page)()).toBe(1)
        await letPass(2)
        for (const tab of page.context().pages()) await expect.poll(microphones(tab)).toBe(0)
      })
    }
  })
}
