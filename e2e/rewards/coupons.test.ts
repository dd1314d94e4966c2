import { shortKey } from '../../src/api/coupon.ts'
import { receiveCoupon } from '../../src/api/mineSettings.ts'
import { coupons, expireTonight } from '../../sandbox/control/rewards/coupons.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { bannersIn } from '../../sandbox/world/booking/banners.ts'
import { couponsOf, spendCoupon } from '../../sandbox/world/rewards/coupons.ts'
import { control, expect, tap, test } from '../phone.ts'

const held = () => couponsOf(demoUser.id).held

test.beforeEach(({ phone }) => phone.signIn())

test('what waits is received and listed; what is spent goes to the history', async ({
  phone,
  view,
}) => {
  await phone.open('/subPackages/mine/setup/about/index')
  await expect.poll(phone.stack).toHaveLength(2)
  const [spent] = held()
  spendCoupon(demoUser.id, spent.id)
  expireTonight()
  const count = held().length + 1
  coupons(1)
  await phone.follow('/subPackages/coupon/quan')
  await expect(view.getByRole('tab')).toHaveText([`全部(${count})`, `课程(${count})`])
  const tickets = view.locator('article')
  await expect(tickets).toHaveCount(count)
  await expect(tickets.filter({ hasText: '今日到期' })).toHaveCount(1)
  await expect(tickets.filter({ hasNotText: '去使用' })).toContainText(['起可用'])

  await tap(view, '历史记录')
  await expect(tickets.filter({ hasText: spent.title }).getByAltText('已使用')).toBeVisible()
  await view.getByRole('tab', { name: '已失效' }).click()
  await expect(view.getByAltText('已失效')).toHaveCount(2)
  await expect(view.getByAltText('已使用')).toHaveCount(0)
})

test('the list comes also when nothing could be received', async ({ page, phone, view }) => {
  await page.route(`**${receiveCoupon.path}*`, (route) => route.abort())
  await phone.open('/subPackages/coupon/quan')
  await expect(view.locator('article')).toHaveCount(held().length)
})

test('the coupon activity gives its coupons once, and colours the bar', async ({ phone, view }) => {
  await phone.store({ hiddenNewGuidance: true })
  await phone.open()
  const before = held().length
  const openActivity = () =>
    view.locator('.banners img[src*=coupons]').first().dispatchEvent('click')
  await openActivity()
  const site = view.frameLocator('iframe')
  const bar = view.locator('.navbar')
  await expect(bar).toHaveCSS('background-color', 'rgb(0, 0, 0)')
  await site.getByText('一键领取').click()
  await expect(site.getByText('已领取')).toBeDisabled()
  await site.getByRole('listitem').last().scrollIntoViewIfNeeded()
  await expect(bar).toHaveCSS('background-color', 'rgb(255, 255, 255)')

  await phone.back()
  await openActivity()
  await expect(site.getByText('已领取')).toBeDisabled()
  expect(held()).toHaveLength(before + 3)
})

test('a coupon banner says when it cannot open, shows that it waits, and opens once', async ({
  page,
  phone,
  view,
}) => {
  await phone.store({ hiddenNewGuidance: true })
  await phone.open()
  const banner = view.locator('.banners img[src*=coupons]').first()
  await page.route(`**${shortKey.path}`, (route) => route.abort(), { times: 1 })
  await banner.dispatchEvent('click')
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()

  control.next(shortKey, { wait: 1000, times: 2 })
  await banner.dispatchEvent('click')
  await banner.dispatchEvent('click')
  await expect(page.locator('.loading')).toBeVisible()
  await expect(view).toHaveAttribute('data-route', 'subPackages/coupon/webView')
  await phone.back()
  await expect(view).toHaveAttribute('data-route', 'pages/coach/index')
})

test('no banner leads to a missing web page', async ({ page }) => {
  const banners = ['3101', '3301', '1101', '4401'].flatMap(bannersIn)
  const links = new Set(
    banners.filter((one) => one.linkType === 'H5').map((one) => one.linkAddress),
  )
  expect(links.size).toBe(3)
  // A missing page or picture fails the journey by itself.
  for (const link of links) {
    await page.goto(String(link))
    await expect(page.getByRole('heading', { level: 1 })).toBeVisible()
  }
})
