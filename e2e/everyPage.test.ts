import type { Page, Request } from '@playwright/test'
import { demoUser, register } from '../sandbox/world/account/accounts.ts'
import { male } from '../src/api/model.ts'
import { pages, type Route } from '../src/app.config.ts'
import { barriersInSight } from './barriers.ts'
import { flawsInSight } from './flaws.ts'
import { networkOf, soon } from './network.ts'
import { hasSample, openSample, opensByLink } from './openSample.ts'
import { expect, test } from './phone.ts'

const visitors = [
  { who: 'the demo user', number: demoUser.phone, platform: 'android', width: 375, height: 812 },
  { who: 'a new user', number: '13900139000', platform: 'ios', width: 320, height: 568 },
] as const

/** Is meant to be a bare top bar, and so has nothing for the page above it. */
const ground: Route = 'subPackages/mine/setup/about/introduce'

/** Samples give a new user records, so the pages without one come first and meet nothing. */
const routes = pages
  .map(({ route }) => route)
  .sort((one, other) => Number(hasSample(one)) - Number(hasSample(other)))
  .filter((route) => route !== ground && new RegExp(process.env.PAGES ?? '').test(route))
/** So many share one start of the app. */
const share = 20

async function refusalsAmong(calls: Request[]) {
  const refusals = calls.map(async (call) => {
    const text = await (await call.response())?.text()
    return text?.includes('"success":false') ? [`${new URL(call.url()).pathname} ${text}`] : []
  })
  return (await Promise.all(refusals)).flat()
}

/**
 * These look different once there was no line, or at a second look: a login has other ways, an SMS
 * waits for a tap, a workout begins anew, news are told once, an advert has ended.
 */
const otherwise = /login\/|code$|Validate$|forgetPhoneV$|sport\/Real|action\/list$/

/** Figures count as one: clocks go on. */
const textsIn = (page: Page) =>
  page.evaluate(() => {
    const frame = document.querySelector<HTMLElement>('.page:not(.covered, .closing)')
    return (frame?.innerText ?? '').replace(/\d+/g, '0').split('\n')
  })

for (const { who, number, platform, ...viewport } of visitors) {
  test.describe(`for ${who} on ${platform}`, () => {
    test.use({ viewport, actionTimeout: 20_000 })
    const mayBeEmpty = number !== demoUser.phone

    for (let first = 0; first < routes.length; first += share) {
      const some = routes.slice(first, first + share)
      test(`pages ${first + 1} to ${first + some.length} show their content`, async ({
        page,
        phone,
        faults,
      }) => {
        test.slow()
        const network = networkOf(page)
        const { account: user } = register(number)
        // Links open nothing before the first questions are answered.
        user.sex ??= male
        await phone.device({ platform })
        await phone.signIn(number)
        const setOnline = (online: boolean) =>
          page.evaluate((is) => void (window.device.online = is), online)
        const isOnGround = async () => (await phone.stack()).slice(1).join() === ground

        /** Starts the app at first, and after a page that led elsewhere or holds the user back. */
        async function goToGround() {
          const open = await phone.stack()
          for (let above = open.includes(ground) ? open.length - 2 : 0; above > 0; above--) {
            await phone.back()
            await network.settle()
          }
          if (await isOnGround()) return
          await page.goto('about:blank')
          await phone.open(`/${ground}`)
          await expect.poll(isOnGround, soon).toBe(true)
          await network.settle()
        }

        await goToGround()
        for (const route of some) {
          let whole: string[] = []
          await test.step(route, async () => {
            network.takeCalls()
            await openSample(page, route, user)
            await expect.soft
              .poll(() => flawsInSight(page, { mayBeEmpty }), { ...soon, message: route })
              .toEqual([])
            if (!mayBeEmpty)
              await expect.soft
                .poll(() => barriersInSight(page), { ...soon, message: route })
                .toEqual([])
            faults.push(...(await refusalsAmong(network.takeCalls())))
            if (!otherwise.test(route)) whole = await textsIn(page)
            await goToGround()
            expect.soft(faults.splice(0), route).toEqual([])
          })
          if (mayBeEmpty || !opensByLink(route, user)) continue
          await test.step(`${route}, opened without a line`, async () => {
            await openSample(page, route, user, () => setOnline(false))
            await setOnline(true)
            const amiss = async () => {
              const texts = await textsIn(page)
              const missing = whole.filter((text) => !texts.includes(text))
              return [...(await flawsInSight(page)), ...missing]
            }
            const message = `${route}, once the line is back`
            await expect.soft.poll(amiss, { ...soon, timeout: 8000, message }).toEqual([])
            await goToGround()
            expect.soft(faults.splice(0), route).toEqual([])
          })
        }
      })
    }
  })
}
