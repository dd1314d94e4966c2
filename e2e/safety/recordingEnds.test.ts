import { devices, type Locator, type Page } from '@playwright/test'
import * as lessons from '../../sandbox/control/orders/lessons.ts'
import { giveDevices, heldBy } from '../capture.ts'
import { expect, tap, test, type Phone } from '../phone.ts'

const backend = /\/qen-/
const minute = 60_000

/** A lesson of half an hour at the user's home is recorded, and soon the line is lost. */
async function loseLineInLesson(page: Page, phone: Phone) {
  const context = page.context()
  await giveDevices(context)
  const lesson = lessons.start({ minutes: 30 })
  await context.clock.install()
  await phone.signIn()
  await phone.store({ isVideo: true })
  await phone.open('/pages/mine/mine')
  await expect.poll(heldBy(page)).toEqual(['audio'])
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
    await expect.poll(heldBy(tab)).toEqual(['audio'])
  },
  'a sign-out fails': async ({ page, view }) => {
    await page.evaluate(() => void (location.hash = '/subPackages/mine/setup/index'))
    await tap(view, '退出登录')
    await expect.poll(heldBy(page)).toEqual([])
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
        await expect.poll(heldBy(page)).toEqual(['audio'])
        /** For all tabs. */
        async function letPass(minutes: number) {
          await page.clock.fastForward(minutes * minute)
          await page.clock.runFor(10_000)
        }
        await letPass(28)
        expect(await heldBy(page)()).toEqual(['audio'])
        await letPass(2)
        for (const tab of page.context().pages()) await expect.poll(heldBy(tab)).toEqual([])
      })
    }
  })
}
