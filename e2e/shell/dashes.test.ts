import { expect, test } from '../phone.ts'

/** Nobody answers, so what they are about needn't exist. */
const pages = [
  '/pages/index/index',
  '/subPackages/message/week?time=2026-01-05',
  '/subPackages/mine/figure',
  '/subPackages/mine/fitnessList',
  '/subPackages/mine/wallet/refund/schedule',
  '/subPackages/share/index1?id=1&type=5',
  '/subPackages/sport/addData',
  '/subPackages/sport/endInfo?id=1&type=1',
  '/subPackages/sport/hikingData',
  '/subPackages/sport/hikingrunning',
  '/subPackages/sport/index',
  '/subPackages/sport/ranking?type=0',
  '/subPackages/sport/todayData?type=1',
]

test('a figure that has not arrived is a dash, never a zero', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/about/introduce')
  await page.route('**/qen-*/**', () => new Promise<void>(() => undefined))
  for (const link of pages)
    await test.step(link, async () => {
      await phone.follow(link)
      await expect(page.locator(`[data-route="${link.slice(1).split('?')[0]}"]`)).toBeVisible()
      await expect(view).toContainText('--')
      expect(await view.innerText()).not.toMatch(/(?<![\d.:])0(\.0+)?(?![\d.:])/)
    })
})
