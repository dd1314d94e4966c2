import type { Locator, Page } from '@playwright/test'
import { userWith } from '../sandbox/world/account/accounts.ts'
import { loseReply, networkOf, soon } from './network.ts'
import { openSample, take } from './openSample.ts'
import { control, expect, test, type Phone } from './phone.ts'
import { loadSends, type Send, type Sight } from './sends.ts'

const sends = await loadSends()

/** Also what is said in a toast. */
const expectSight = (view: Locator, sight: Sight) =>
  typeof sight === 'function'
    ? sight(view)
    : expect(view.or(view.page().locator('.notice')).getByText(sight).first()).toBeVisible()

/** A second is long for a finger: by then something says that it was heard. */
async function expectUnderWay(view: Locator, atOnce?: Sight) {
  if (atOnce) return expectSight(view, atOnce)
  const overlay = view.page().locator('.loading-card')
  await expect(view.locator('[aria-busy=true], .my-loading').or(overlay).first()).toBeVisible()
}

async function lead(page: Page, phone: Phone, { given, at, before = [] }: Send) {
  const user = userWith()
  given?.(user)
  await phone.signIn()
  await phone.open()
  await openSample(page, at, user)
  for (const step of before) await take(page, step)
  return user
}

/** Until it is sent, nothing else is answered: a tap that waits for a question would wait for ever. */
const holdOthers = (page: Page, { method, path }: Send['endpoint'], isSent: () => boolean) =>
  page.route(/\/qen-/, async (route) => {
    const request = route.request()
    const isIt = request.method() === method && request.url().includes(path)
    while (!isIt && !isSent()) await new Promise((look) => setTimeout(look, 20))
    await route.fallback()
  })

for (const [name, send] of sends) {
  const { endpoint, tap, kept, atOnce, comesSecond, isRepeatable, shows, below } = send
  if (kept)
    test(`${name}: a reply that is lost makes nothing happen twice`, async ({
      page,
      phone,
      view,
    }) => {
      const user = await lead(page, phone, send)
      const held = kept(user)
      let sign: Promise<unknown> | undefined
      const lost = await loseReply(page, endpoint, () => {
        sign = expectUnderWay(view, atOnce)
        return sign.catch(() => undefined)
      })
      if (!comesSecond) await holdOthers(page, endpoint, () => lost() > 0)
      await take(page, tap, { settles: false })
      // A toast doesn't wait for the second tap.
      const isShown = shows && expectSight(view, shows)
      await networkOf(page).settle()
      await expect.poll(lost, soon).toBe(1)
      await sign
      // Whoever sees nothing happen taps again.
      if (!isRepeatable) {
        const again = take(page, tap, { timeout: 500, settles: false }).catch(() => undefined)
        await Promise.race([again, page.waitForTimeout(1000)])
      }
      await isShown
      expect(Math.abs(kept(user) - held)).toBe(1)
    })

  if (below)
    test(`${name}: who goes back during a slow save finds it on the page below`, async ({
      page,
      phone,
      view,
    }) => {
      await lead(page, phone, send)
      control.next(endpoint, { wait: 1000 })
      await take(page, tap, { settles: false })
      await phone.back()
      await expectSight(view, below)
    })
}
