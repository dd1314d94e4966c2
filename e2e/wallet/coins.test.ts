import type { Page } from '@playwright/test'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { purchasesOf } from '../../sandbox/world/wallet/coins.ts'
import { queryPayInfo } from '../../src/api/booking.ts'
import { mobilePayOrder } from '../../src/api/pay.ts'
import { applePay } from '../../src/api/wallet.ts'
import { loseReply } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'

const coins = '/subPackages/mine/euro'

function countReceipts(page: Page) {
  const sent = { count: 0 }
  page.on('request', (request) => void (request.url().includes(applePay.path) && sent.count++))
  return sent
}

test.beforeEach(async ({ page, phone }) => {
  await page.clock.install()
  await phone.signIn()
})

test('on Android coins are paid at the checkout', async ({ phone, view }) => {
  await phone.device({ wallet: 'pay' })
  await phone.open(coins)
  await view.getByRole('radio', { name: /^300/ }).click()
  await tap(view, '立即充值')
  await expect(view.getByRole('heading', { name: '支付订单' })).toBeVisible()
  await tap(view, '返回')
  const question = view.getByRole('dialog')
  await expect(question).toContainText('订单需要在剩余时间内完成支付')
  await tap(question, '立即支付')
  await tap(view, '查看订单')
  await expect(view.getByRole('listitem').first()).toContainText('S币充值+300')
  await phone.back()
  await expect(view.getByLabel('S币余额')).toHaveText('1400')
})

test('who has paid and heard nothing of it is told later, and pays no second time', async ({
  page,
  phone,
  view,
}) => {
  const bought = () => purchasesOf(demoUser.id).length
  const before = bought()
  let isDead = true
  await page.route(`**${mobilePayOrder.path}*`, (route) =>
    isDead ? route.abort() : route.fallback(),
  )
  await phone.device({ wallet: 'silent' })
  await phone.open(coins)
  await tap(view, '立即充值')
  await tap(view, '确认支付')
  await expect(page.getByText('支付成功')).toBeVisible()
  await page.evaluate(() => window.device.foreground())
  await expect(page.getByText('正在确认结果')).toBeVisible()
  await phone.back()
  await expect(view.getByText('S币充值')).toBeVisible()
  await expect(page.getByText('正在确认结果')).toBeVisible()
  isDead = false
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(view.getByLabel('S币余额')).toHaveText('1160')

  // The wallet itself misses that it was paid, and the system ends the app.
  isDead = true
  await page.evaluate(() => (window.device.wallet = 'pay'))
  await loseReply(page, { method: 'POST', path: '/qen-wallet/pay' })
  await tap(view, '立即充值')
  await tap(view, '确认支付')
  await expect.poll(bought).toBe(before + 2)
  await phone.reload()
  isDead = false
  await phone.follow(coins)
  await tap(view, '立即充值')
  await expect(page.getByText('之前的订单已支付')).toBeVisible()
  await page.getByRole('button', { name: '继续购买' }).click()
  await tap(view, '确认支付')
  await expect(view.getByText('支付成功')).toBeVisible()
  expect(bought()).toBe(before + 3)
})

test('who closes the app before the payment is shown is asked before paying again', async ({
  page,
  phone,
  view,
}) => {
  const before = purchasesOf(demoUser.id).length
  await phone.device({ wallet: 'pay' })
  await phone.open(coins)
  control.next(queryPayInfo, { refuse: '服务繁忙' })
  await tap(view, '立即充值')
  await tap(view, '确认支付')
  await expect(view.getByText('支付金额没有加载出来，点击重试')).toBeVisible()
  await expect(view.getByText('支付成功')).toBeVisible()

  // The next day, and after another order.
  control.advance(20 * 3_600_000)
  await page.clock.fastForward('20:00:00')
  await phone.reload()
  await phone.follow(coins)
  await view.getByRole('radio', { name: /^300/ }).click()
  await tap(view, '立即充值')
  await expect(view.getByText('支付订单')).toBeVisible()
  await phone.back()
  await page.getByRole('button', { name: '放弃支付' }).click()
  await view.getByRole('radio').first().click()
  await page.clock.fastForward(1000)
  await tap(view, '立即充值')
  await expect(page.getByText('之前的订单已支付')).toBeVisible()
  control.next(mobilePayOrder, { refuse: '服务繁忙' })
  await page.getByRole('button', { name: '查看订单' }).click()
  await expect(view.getByText('下单时间')).toBeVisible()
  await expect(view.getByText('支付宝支付').or(view.getByText('微信支付'))).toBeVisible()

  // Now the user has read it.
  await phone.back()
  await tap(view, '立即充值')
  await expect(view.getByText('支付订单')).toBeVisible()
  expect(purchasesOf(demoUser.id)).toHaveLength(before + 1)
})

test('on an iPhone only what was paid in the store is handed in', async ({ page, phone, view }) => {
  const receipts = countReceipts(page)
  await phone.device({ platform: 'ios' })
  await phone.open(coins)
  await view.getByRole('radio', { name: /^126/ }).click()
  for (const answer of ['取消', '模拟付款失败', '购买']) {
    await page.clock.fastForward(1000)
    await tap(view, '立即充值')
    const sheet = page.getByRole('dialog', { name: 'App Store' })
    await expect(sheet).toContainText('¥18.00')
    await tap(sheet, answer)
  }
  await expect(view.getByLabel('S币余额')).toHaveText('1226')
  expect(receipts.count).toBe(1)
})

test('a paid purchase waits for its buyer until the backend takes it', async ({
  page,
  phone,
  view,
}) => {
  const receipts = countReceipts(page)
  const balance = view.getByLabel('S币余额')
  await phone.device({ platform: 'ios', appStore: 'pay' })
  await phone.open(coins)
  control.next(applePay, { refuse: '服务繁忙' })
  await tap(view, '立即充值')
  await expect(page.getByText('已付款，稍后到账')).toBeVisible()
  await expect(balance).toHaveText('1100')

  await phone.comeBack()
  await expect(balance).toHaveText('1142')
  await phone.comeBack()
  await tap(view, 'S币明细')
  await expect(view.getByText('+42')).toHaveCount(1)
  expect(receipts.count).toBe(2)
})

test('who has paid without a line is told so, charged no second time, and gets it by waiting', async ({
  page,
  phone,
  view,
}) => {
  const sold = () =>
    page.evaluate(() => window.device.log.filter(({ what }) => what === 'appleiap').length)
  await phone.device({ platform: 'ios', appStore: 'pay' })
  await phone.open(coins)
  const toLater = page.getByText('已付款，稍后到账')
  let isDead = true
  await page.route(`**${applePay.path}`, (route) => (isDead ? route.abort() : route.fallback()))
  for (const times of [1, 2]) {
    await tap(view, '立即充值')
    await expect(toLater).toBeVisible()
    await page.clock.fastForward(5000)
    await expect(toLater).toBeHidden()
    expect(await sold(), `${times}`).toBe(1)
  }
  isDead = false
  await page.clock.fastForward(60_000)
  await expect(page.getByText('之前的付款已到账')).toBeVisible()
  await expect(view.getByLabel('S币余额')).toHaveText('1142')
  expect(await sold()).toBe(1)

  // What will never be accepted doesn't keep the user from buying.
  control.next(applePay, { refuse: '支付凭证无效', times: 2 })
  for (const times of [2, 3]) {
    await tap(view, '立即充值')
    await expect.poll(sold).toBe(times)
    await page.clock.fastForward(5000)
  }
})

test('who is signed out before the receipt arrives gets the coins with the next login', async ({
  page,
  phone,
  view,
}) => {
  const before = purchasesOf(demoUser.id).length
  await phone.device({ platform: 'ios', appStore: 'pay' })
  await phone.open(coins)
  let isDead = true
  await page.route(`**${applePay.path}`, (route) => (isDead ? route.abort() : route.fallback()))
  await tap(view, '立即充值')
  await expect(page.getByText('已付款，稍后到账')).toBeVisible()
  await phone.follow('/subPackages/mine/setup/index')
  await tap(view, '退出登录')
  isDead = false
  const carrierPage = page.getByRole('dialog', { name: '一键登录' })
  await carrierPage.getByRole('button', { name: '一键登录' }).click()
  await carrierPage.getByRole('button', { name: '同意', exact: true }).click()
  await expect(page.getByText('之前的付款已到账')).toBeVisible()
  expect(purchasesOf(demoUser.id)).toHaveLength(before + 1)
})
