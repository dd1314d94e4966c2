import type { Route } from '../src/app.config.ts'
import { builtPages } from '../tools/pagesPlugin.ts'
import { expect, test } from './phone.ts'

/** Opens each page by itself; the journey's own watch finds what is wrong with it. */
const pages = builtPages()
const share = 12

/** For pages that show nothing by themselves. */
const queries: Partial<Record<Route, string>> = {
  'subPackages/login/agreement': '?type=1719535835859693569',
  'pages/webView/webview': '?url=agreement/index/index.html%3Ftype=1719535835859693569',
}

for (let first = 0; first < pages.length; first += share) {
  const some = pages.slice(first, first + share)
  test(`pages ${first + 1} to ${first + some.length} open without a fault`, async ({
    page,
    phone,
    faults,
  }) => {
    test.slow()
    await phone.signIn()
    for (const { route } of some) {
      // Over a page that has nothing for it, as a link may open it.
      await phone.open('/subPackages/mine/setup/about/introduce')
      await expect.poll(phone.stack).toHaveLength(2)
      const before = await phone.stack()
      const link = `/${route}${queries[route] ?? ''}`
      await phone.follow(link)
      await expect.poll(phone.stack).not.toEqual(before)
      await expect(page.locator('.page').last().locator('.page-content > *').first()).toBeAttached()
      await page.waitForLoadState('networkidle')
      expect(faults, route).toEqual([])
      // The next one starts the app anew.
      await page.goto('about:blank')
    }
  })
}
