import { userWith } from '../sandbox/world/account/accounts.ts'
import { soon } from './network.ts'
import { openSample, take } from './openSample.ts'
import { control, expect, test } from './phone.ts'
import { loadSends } from './sends.ts'

const sends = await loadSends()

for (const [name, { at, endpoint, before = [], tap, kept, shows, below }] of sends) {
  if (kept)
    test(`${name}: a reply that is lost makes nothing happen twice`, async ({
      page,
      phone,
      view,
    }) => {
      await phone.signIn()
      await phone.open()
      const user = userWith()
      await openSample(page, at, user)
      for (const step of before) await take(page, step)
      const held = kept(user)
      let lost = 0
      await page.route(`**${endpoint.path.split('?')[0]}*`, async (route) => {
        if (route.request().method() !== endpoint.method || lost++) return route.continue()
        await route.fetch()
        await route.abort()
      })
      await take(page, tap)
      await expect.poll(() => lost, soon).toBe(1)
      // Whoever sees nothing happen taps again.
      await take(page, tap, { timeout: 500, settles: false }).catch(() => undefined)
      if (shows)
        await expect(view.or(page.locator('.notice')).getByText(shows).first()).toBeVisible()
      expect(Math.abs(kept(user) - held)).toBe(1)
    })

  if (below)
    test(`${name}: who goes back during a slow save finds it on the page below`, async ({
      page,
      phone,
      view,
    }) => {
      await phone.signIn()
      await phone.open()
      await openSample(page, at)
      for (const step of before) await take(page, step)
      control.next(endpoint, { wait: 1000 })
      await take(page, tap, { settles: false })
      await phone.back()
      await expect(view.getByText(below).first()).toBeVisible()
    })
}
