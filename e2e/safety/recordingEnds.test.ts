import { devices, type BrowserContext, type Page } from '@playwright/test'
import * as lessons from '../../sandbox/control/orders/lessons.ts'
import { expect, test, type Phone } from '../phone.ts'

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

/** A lesson of half an hour at the user's home is recorded, and ten minutes later the line is lost. */
async function loseLineInLesson(page: Page, phone: Phone) {
  const context = page.context()
  await giveMicrophone(context)
  const lesson = lessons.start({ minutes: 30 })
  await context.clock.install()
  await phone.signIn()
  await phone.store({ isVideo: true })
  await phone.open('/pages/mine/mine')
  await expect.poll(microphones(page)).toBe(1)
  await page.clock.runFor(10 * minute)
  await context.route(backend, (call) => call.abort())
  return lesson
}

for (const [on, device] of [
  ['an iPhone', 'iPhone 15'],
  ['an Android phone', 'Pixel 7'],
] as const) {
  test.describe(`on ${on}`, () => {
    test.use({ userAgent: devices[device].userAgent })

    test('nobody is heard after a lesson whose line was lost', async ({ page, phone }) => {
      await loseLineInLesson(page, phone)
      await page.clock.runFor(19 * minute)
      expect(await microphones(page)()).toBe(1)
      await page.clock.runFor(2 * minute)
      await expect.poll(microphones(page)).toBe(0)
    })
  })
}
