import { mobilePay, mobilePayOrder, payOrderCheck, toPay } from '../../src/api/pay.ts'
import { courseKind } from '../../src/api/booking.ts'
import { buildRoute } from '../../src/host/address.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { courseNamed } from '../../sandbox/world/booking/courses.ts'
import { happen, ordersOf } from '../../sandbox/world/orders/orders.ts'
import { placeOrder } from '../../sandbox/world/orders/place.ts'
import { billOf, confirmFree, issueBill, type Bill } from '../../sandbox/world/pay/payments.ts'
import { now, timeText } from '../../sandbox/world/state.ts'
import { lesson, order, ordering } from '../booking/order.samples.ts'
import { openSample } from '../openSample.ts'
import { control, expect, test } from '../phone.ts'

/** Something that the user owes; answers its number. */
function owe(bill: Partial<Bill> = {}) {
  const due = {
    number: '2026001',
    userId: demoUser.id,
    subject: '减脂 & 塑形',
    amount: 64,
    payUntil: now() + 30 * 60_000,
    obstacle: () => undefined,
    onPaid: () => undefined,
    ...bill,
  }
  issueBill(due)
  return due.number
}

/** The checkout as the pages open it that sell something. */
function checkout(number: string, query: Record<string, string | number> = {}) {
  const { subject, amount, payUntil } = billOf(demoUser.id, number)
  const payInfo = {
    outTradeNo: number,
    lastTime: timeText(payUntil),
    subject,
    totalFee: amount.toFixed(2),
  }
  return buildRoute('subPackages/pay/pay', { type: 2, payInfo: JSON.stringify(payInfo), ...query })
}

const atCheckout = ['pages/coach/index', 'subPackages/pay/pay']
const atReminder = [
  'pages/coach/index',
  'subPackages/pay/paySuccess',
  'subPackages/order/tipShowView',
]

test.beforeEach(async ({ page, phone }) => {
  await page.clock.install()
  await phone.signIn()
})

test('a lesson is paid after a second thought, and leads to what to mind', async ({
  page,
  phone,
  view,
}) => {
  const wish = {
    way: 'free',
    coachId: coachNamed('沈若溪').id,
    courseId: courseNamed('运动后拉伸放松').id,
  } as const
  const order = placeOrder(demoUser.id, wish, ({ total }) => [total, total])
  await phone.open(checkout(order.number, { type: 3, orderMode: 2, route: 'siteDetail' }))
  const pay = view.getByRole('button', { name: '确认支付' })

  await pay.click()
  await page.getByRole('button', { name: '取消支付' }).click()
  await expect(pay).toBeVisible()
  expect(await phone.stack()).toEqual(atCheckout)

  await page.clock.fastForward(1000)
  await view.getByRole('radio', { name: '支付宝支付' }).click()
  await view.getByRole('button', { name: '返回' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '立即支付' }).click()
  await page.getByRole('button', { name: '确认付款' }).click()
  await page.getByRole('button', { name: '返回Sorvek' }).click()
  await expect(view.getByText('教练接单后会在聊天中与您商定时间和地点')).toBeVisible()
  expect(await phone.stack()).toEqual(atReminder)
  expect(order.stage).toBe('paid')

  await view.getByRole('button', { name: '返回' }).click()
  await expect(view.getByText('支付宝支付')).toBeVisible()
  await view.getByRole('button', { name: '查看订单' }).click()
  await expect.poll(phone.stack).toEqual([atReminder[0], 'subPackages/order/siteDetail'])
})

test('whatever the wallet reports or keeps to itself, there is one result or none', async ({
  page,
  phone,
  view,
}) => {
  await phone.open(checkout(owe()))
  const pay = view.getByRole('button', { name: '确认支付' })
  const answer = (wallet: 'fail' | 'cancel' | 'silent') =>
    page.evaluate((value) => (window.device.wallet = value), wallet)
  for (const wallet of ['fail', 'cancel'] as const) {
    await answer(wallet)
    const asked = page.waitForResponse(/mobilePay$/)
    await pay.click()
    await asked
    await expect(pay).not.toHaveAttribute('aria-busy', 'true')
    await page.clock.fastForward(1000)
    expect(await phone.stack()).toEqual(atCheckout)
  }

  // The user pays and comes back without a line: the money must not seem lost.
  await answer('silent')
  await pay.click()
  await expect(page.getByText('支付成功')).toBeVisible()
  let isDead = true
  await page.route(`**${mobilePayOrder.path}*`, (route) =>
    isDead ? route.abort() : route.fallback(),
  )
  await page.evaluate(() => window.device.foreground())
  await expect(page.getByText('网络异常，正在确认结果')).toBeVisible()
  isDead = false
  await expect(view.getByText('请提前5分钟进入教室')).toBeVisible()
  await page.clock.fastForward(2000)
  expect(await phone.stack()).toEqual(atReminder)
})

test('two taps on a slow network open one wallet', async ({ page, phone, view }) => {
  await phone.open(checkout(owe()))
  const payments: string[] = []
  page.on('request', (request) => request.url().endsWith('/mobilePay') && payments.push('one'))
  control.next(mobilePay, { wait: 1500 })
  const pay = view.getByRole('button', { name: '确认支付' })
  await pay.click()
  await page.clock.fastForward(1000)
  await pay.click()
  await page.getByRole('button', { name: '立即支付' }).click()
  // Paid and shown again: both tell the checkout, which leads on once.
  await page.getByRole('button', { name: '返回Sorvek' }).click()
  await expect.poll(phone.stack).toEqual(atReminder)
  expect(payments).toHaveLength(1)
})

test('whoever gives up on a slow network is not taken to a wallet', async ({
  page,
  phone,
  view,
}) => {
  await phone.open(checkout(owe()))
  control.next(mobilePay, { wait: 1500 })
  const [asked, answered] = [page.waitForRequest(/mobilePay$/), page.waitForResponse(/mobilePay$/)]
  await view.getByRole('button', { name: '确认支付' }).click()
  await asked
  await phone.back()
  await page.getByRole('button', { name: '放弃支付' }).click()
  await answered
  const coach = view.getByRole('article').filter({ hasText: '沈若溪' })
  await coach.getByText('去下单').click()
  await view.getByRole('tab', { name: '自由教练' }).click()
  expect(await phone.stack()).toEqual(['pages/coach/index'])
})

test('what is too late or refused is not paid, what is free needs no wallet', async ({
  page,
  phone,
  view,
}) => {
  await phone.open(checkout(owe({ amount: 0, payUntil: now() + 60_000 })))
  const pay = view.getByRole('button', { name: '确认支付' })
  await expect(view.getByRole('timer')).toContainText(/00\s*:\s*00\s*:\s*5/)
  await expect(view.getByRole('radio')).toHaveCount(0)

  control.next(payOrderCheck, { refuse: '该时间已被预约' })
  await pay.click()
  await expect(page.getByText('该时间已被预约')).toBeVisible()
  await page.clock.fastForward(1000)
  await pay.click()
  await expect.poll(phone.stack).toEqual(atReminder)

  const late = checkout(owe({ number: '2026002', payUntil: now() - 1000 }))
  await phone.follow(late)
  await pay.click()
  await expect(page.getByText('支付时间过期！')).toBeVisible()
})

test('whoever is back unpaid and asks for the same again pays the order that is there', async ({
  page,
  phone,
  view,
}) => {
  await phone.open()
  const aPackage = lesson('林知远', '减脂塑形课包')
  await openSample(page, [order, ordering(aPackage, courseKind.package)])
  const before = ordersOf(demoUser.id).length
  const pay = view.getByRole('button', { name: '立即支付' })
  await view.getByRole('checkbox').last().click()
  control.next(toPay, { refuse: '支付通道维护中' })
  await pay.click()
  await expect(page.getByText('支付通道维护中')).toBeVisible()
  for (const times of [1, 2]) {
    await page.clock.fastForward(1000)
    await pay.click()
    await expect(view.getByText('支付订单')).toBeVisible()
    expect(ordersOf(demoUser.id), `${times}`).toHaveLength(before + 1)
    await phone.back()
    await page.getByRole('button', { name: '放弃支付' }).click()
  }

  // What was given up elsewhere is ordered anew.
  happen(ordersOf(demoUser.id)[0], 'giveUp', 'user')
  await page.clock.fastForward(1000)
  await pay.click()
  await expect(view.getByText('支付订单')).toBeVisible()
  expect(ordersOf(demoUser.id)).toHaveLength(before + 2)
})

test('each kind of payment leads on to its own page', async ({ page, phone, view }) => {
  const orderNumber = owe({ amount: 0 })
  confirmFree(billOf(demoUser.id, orderNumber))
  await phone.open()
  const open = async (query: Record<string, string | number>) => {
    const link = buildRoute('subPackages/pay/paySuccess', { orderNumber, ...query })
    await phone.follow(link)
    await expect(view.getByText('支付成功')).toBeVisible()
  }
  const kinds = [
    [{ type: 'count' }, '去卡包', ''],
    [{ type: 'euro' }, '查看订单', 'subPackages/mine/euroDetail'],
    [{ type: 'pair_link' }, '返回', ''],
    [{ type: 1, orderMode: 1, pageType: 'reward' }, '知道了', ''],
  ] as const
  for (const [query, button, next] of kinds) {
    await open(query)
    await view.getByRole('button', { name: button }).first().click()
    const left = next ? [atCheckout[0], next] : [atCheckout[0]]
    await expect.poll(phone.stack).toEqual(left)
    if (next) await phone.back()
    await page.clock.fastForward(1000)
  }
})

test('a link without a sound payment shows no checkout, only the way back', async ({
  phone,
  view,
}) => {
  await phone.open()
  const sound = { outTradeNo: owe({}), totalFee: '10.00' }
  const broken = [
    undefined,
    '{"outTradeNo":',
    'null',
    { ...sound, outTradeNo: '' },
    { ...sound, totalFee: undefined },
    { ...sound, totalFee: -1 },
    { ...sound, lastTime: 'soon' },
  ]
  for (const [index, payInfo] of broken.entries()) {
    await phone.follow(buildRoute('subPackages/pay/pay', { type: 2, payInfo }))
    await expect(view.getByText('支付信息有误')).toBeVisible()
    await expect(view.getByRole('button', { name: '确认支付' })).toHaveCount(0)
    // Neither way back asks whether to give up.
    await (index % 2 ? phone.back() : view.getByRole('button', { name: '返回' }).last().click())
    await expect.poll(phone.stack).toEqual([atCheckout[0]])
  }
})
