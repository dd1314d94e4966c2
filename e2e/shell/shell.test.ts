import type { Page } from '@playwright/test'
import { ban } from '../../sandbox/control/account/bans.ts'
import { comment, like, newFan } from '../../sandbox/control/community/people.ts'
import { write } from '../../sandbox/control/messages/chat.ts'
import { readAll } from '../../sandbox/control/messages/notices.ts'
import { coupons } from '../../sandbox/control/rewards/coupons.ts'
import { newVersion } from '../../sandbox/control/shell/versions.ts'
import { coaches } from '../../sandbox/world/booking/coaches.ts'
import { networkOf } from '../network.ts'
import { expect, test } from '../phone.ts'

// The first tab asks where the phone is.
test.beforeEach(({ phone }) => phone.device({ permissions: { location: 'allowed' } }))

const pageOf = (page: Page, route: string) => page.locator(`.page[data-route="${route}"]`)
const badgeOnIcon = (page: Page) => page.evaluate(() => window.device.badge)

test('likes, comments, fans and chats add up to one badge', async ({ page, phone }) => {
  readAll()
  for (const act of [like, like, newFan, newFan, newFan]) act()
  comment('练得真棒！')
  await phone.signIn()
  await phone.open('/pages/mine/mine')
  const tab = pageOf(page, 'pages/mine/mine').getByRole('button', { name: '消息' })
  // The chats' code and connection come after the first page.
  await expect(tab).toHaveText('6消息', { timeout: 15_000 })

  for (let message = 1; message <= 6; message++) write('text', `第${message}条`)
  await expect(tab).toHaveText('12消息')
  await expect.poll(() => badgeOnIcon(page)).toBe(12)
})

test('coupons that arrive under the update notice open no popup', async ({ page, phone }) => {
  const network = networkOf(page)
  newVersion()
  await phone.signIn()
  await phone.open('/pages/message/message')
  // Each tab asks for coupons when it shows, the entry page before this one too.
  await expect(pageOf(page, 'pages/message/message')).toBeVisible()
  await network.settle()
  const notice = page.getByRole('dialog').filter({ hasText: '发现新版本' })
  await expect(notice).toContainText('V3.9.0')

  const popup = page.getByText('恭喜您获得2张优惠券')
  const showAgain = async () => {
    const offer = page.waitForResponse(/receiveCoupon/)
    await phone.comeBack()
    await offer
    await network.settle()
  }
  coupons(2)
  await showAgain()
  await notice.getByRole('button', { name: '以后再说' }).click()
  await expect(notice).toBeHidden()
  await expect(popup).toBeHidden()
  expect(await phone.stored('versionName')).toBe('3.9.0')

  coupons(2)
  await showAgain()
  await expect(popup).toBeVisible()
  await expect(notice).toBeHidden()
  await page.getByRole('button', { name: '立即使用' }).click()
  await expect(pageOf(page, 'pages/coach/index')).toBeVisible()
})

test('a tapped notification brings the app back, on the page that it names', async ({
  page,
  phone,
}) => {
  await phone.signIn()
  await phone.open('/pages/mine/mine')
  await expect(pageOf(page, 'pages/mine/mine')).toBeVisible()
  // The badge is counted once the chat is connected.
  await expect.poll(() => badgeOnIcon(page)).toBeGreaterThan(0)
  await page.evaluate(() => window.device.background())
  write('text', '明天八点见')
  await page.getByRole('button', { name: '明天八点见' }).click()
  const chat = pageOf(page, 'subPackages/im/imContent')
  await expect(chat.getByRole('heading', { level: 1 })).toContainText(coaches[0].name)
  await expect(chat.getByText('明天八点见')).toBeVisible()
})

test('a notification also turns the tab that is in sight already', async ({
  page,
  phone,
  view,
}) => {
  async function tapCode(code: string) {
    await page.evaluate((pushType) => window.device.notifyOf(pushType), code)
    await page.getByRole('button', { name: '您有一条新通知' }).click()
  }
  await phone.signIn()
  await phone.open('/pages/index/index')
  await expect(pageOf(page, 'pages/index/index')).toBeVisible()
  await tapCode('1008')
  await expect(view.getByRole('region', { name: '跑步数据' })).toBeVisible()

  await tapCode('1002')
  await expect(view.getByRole('tab', { selected: true })).toHaveText('广场')
  await page.evaluate(() => window.device.background())
  await tapCode('1007')
  await expect(view.getByRole('tab', { name: '圈子' })).toHaveAttribute('aria-selected', 'true')
})

test('a banned account is signed out within seconds, behind a notice', async ({ page, phone }) => {
  await page.clock.install()
  await phone.signIn()
  await phone.open('/subPackages/order/doorDetail')
  await expect.poll(phone.stack).toHaveLength(2)

  ban()
  await page.clock.runFor(10_000)
  const notice = page.getByRole('dialog').filter({ hasText: '您的账户使用权限已被封禁' })
  await expect(notice).toBeVisible()
  expect(await phone.stored('token')).toBeNull()
  expect(await phone.stored('isLogin')).toBe('1')

  const button = notice.getByRole('button', { name: '确认' })
  const { x, y, width } = (await button.boundingBox())!
  for (const [left, top] of [
    [10, 10],
    [x + width / 2, y - 12],
  ]) {
    await page.mouse.click(left, top)
    await expect(notice).toBeVisible()
  }
  await button.click()
  await expect(notice).toBeHidden()
  await expect.poll(phone.stack).toEqual(['subPackages/login/other'])
  expect(await phone.stored('isLogin')).toBe('')
})
