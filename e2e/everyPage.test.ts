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
      await phone.open(`/${route}${queries[route] ?? ''}`)
      await expect(page.locator('.page:not([inert]) .page-content > *').first()).toBeAttached()
      await page.waitForLoadState('networkidle')
      expect(faults, route).toEqual([])
      // The next one starts the app anew.
      await page.goto('about:blank')
    }
  })
}
