import type { Page } from '@playwright/test'
import dayjs from 'dayjs'
import { vipInfo, vipOrder } from '../../src/api/driftNotes.ts'
import { friendJoins } from '../../sandbox/control/rewards/rights.ts'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { endOfRight } from '../../sandbox/world/rewards/rights.ts'
import { control, expect, tap, test } from '../phone.ts'

function ordersSent(page: Page) {
  const bodies: unknown[] = []
  page.on(
    'request',
    (sent) => sent.url().endsWith(vipOrder.path) && bodies.push(sent.postDataJSON()),
  )
  return bodies
}

test.beforeEach(async ({ page, phone }) => {
  await page.clock.install()
  await phone.signIn()
  await phone.store({ hiddenNewGuidance: true })
})

const offers = [
  ['vips/courseVip', 'sorvek_user', '约教练会员', { android: 19.9, ios: 25 }],
  ['vips/index', 'dong_dong', '动动会员', { android: 12.9, ios: 18 }],
  ['match/vips', 'pair_link', '搭子会员', { android: 16.9, ios: 22 }],
] as const

for (const platform of ['android', 'ios'] as const) {
  test(`every right is bought on ${platform} at its price there`, async ({ page, phone, view }) => {
    test.slow()
    const orders = ordersSent(page)
    await phone.device({ platform, wallet: 'pay', appStore: 'pay' })
    await phone.open('/pages/mine/mine')
    for (const [route, rightsCode, badge, { [platform]: price }] of offers) {
      await expect(view.getByText('苏小满')).toBeVisible()
      await expect(view.getByAltText(badge)).toBeHidden()
      await phone.follow(`/subPackages/${route}`)
      await tap(view, `（${price}元/月`)
      if (platform === 'android') {
        await tap(view, '确认支付')
        await view.getByText('返回', { exact: true }).click()
        await expect(view.getByAltText(badge)).toBeVisible()
        await phone.follow(`/subPackages/${route}`)
      }
      await expect.poll(() => endOfRight(userWith(), rightsCode)).toBeDefined()
      const end = dayjs(endOfRight(userWith(), rightsCode)).format('YYYY-MM-DD')
      const held = rightsCode === 'sorvek_user' ? '邀请好友注册' : `${end}到期`
      await expect(view.getByText(held)).toBeVisible()
      await expect(view.getByRole('button', { name: '元/月' })).toBeHidden()
      expect(orders.splice(0)).toEqual([{ rightsCode, price, originalPrice: price }])
      await phone.back()
      await expect(view.getByAltText(badge)).toBeVisible()
    }
    await phone.follow('/subPackages/mine/userInfo')
    await expect.poll(phone.stack).toContain('subPackages/mine/userInfo')
    await expect(view.getByAltText(/会员$/)).toHaveCount(3)
  })
}

test('a purchase that the App Store does not finish leaves the page usable', async ({
  page,
  phone,
  view,
}) => {
  await phone.device({ platform: 'ios', appStore: 'missing' })
  await phone.open('/subPackages/vips/index')
  await tap(view, '立即开通')
  await expect(page.getByText('App Store 暂不可用')).toBeVisible()
  await page.evaluate(() => (window.device.appStore = 'ask'))
  await page.clock.fastForward(1000)
  await tap(view, '立即开通')
  await page.getByRole('button', { name: '取消' }).click()
  await expect(view.getByRole('status')).toBeHidden()
  await expect(view.getByText('暂未开通特权')).toBeVisible()
})

test('without a price nothing is offered, until it has been asked for again', async ({
  phone,
  view,
}) => {
  control.next(vipInfo, { status: 500 })
  await phone.open('/subPackages/vips/courseVip')
  await expect(view.getByText('开通前请阅读')).toBeVisible()
  await expect(view.getByText('元/月')).toBeHidden()
  await tap(view, '点击重试')
  await expect(view.getByText('开通约教练特权（19.9元/月）')).toBeVisible()
  await tap(view, '《特权服务协议》')
  await expect(view.getByText('不会自动续费')).toBeVisible()
})

test('the invitation counts its days, and is shared where there is WeChat', async ({
  page,
  phone,
  view,
}) => {
  friendJoins()
  await phone.device({ hasWeChat: false })
  await phone.open('/subPackages/vips/courseVip')
  await tap(view, '邀请好友注册')
  await expect(view.getByText('9天特权')).toBeVisible()
  await tap(view, '微信好友')
  await expect(page.locator('.toast')).toHaveText('请确认当前设备是否安装微信应用')

  await page.evaluate(() => (window.device.hasWeChat = true))
  await tap(view, '朋友圈')
  await expect(page.locator('.toast')).toHaveText('已分享到朋友圈')
  const shares = await page.evaluate(() => window.device.log.filter(({ what }) => what === 'share'))
  expect(shares).toMatchObject([
    { detail: { scene: 'WXSceneTimeline', summary: '邀请码：SU2026' } },
  ])

  await phone.back()
  await page.evaluate(() => (window.device.model = 'iPad'))
  await tap(view, '邀请好友注册')
  await expect(view.getByText('SU2026')).toBeVisible()
  await expect(view.getByText('朋友圈')).toBeHidden()
})
