import type { Page } from '@playwright/test'
import { couponNotice } from '../../sandbox/control/messages/chat.ts'
import * as coach from '../../sandbox/control/orders/coach.ts'
import * as times from '../../sandbox/control/orders/times.ts'
import type { Order } from '../../sandbox/world/orders/orders.ts'
import {
  cancelNewDoor,
  getDoor,
  onlineorderDetail,
  orderKind,
  showPop,
  userEndLessons,
} from '../../src/api/order.ts'
import { letPass } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'
import { signInNewcomer } from './newcomer.ts'

const door = '上门增肌力量'
const online = '线上减脂私教'
const pageOf = ({ kind }: Order) =>
  `subPackages/order/${kind === orderKind.door ? 'door' : 'online'}Detail`
const linkTo = (order: Order) => `/${pageOf(order)}?orderNumber=${order.number}`
const published = (order: Order) => Object.assign(order, { mode: 1, coach: undefined })

let give: Awaited<ReturnType<typeof signInNewcomer>>
test.beforeEach(async ({ page, phone }) => {
  await page.clock.install()
  give = await signInNewcomer(phone)
})

/** From now on, notes which of the app's intervals still run. */
const watchIntervals = (page: Page) =>
  page.evaluateHandle(() => {
    const running = new Set<unknown>()
    const { setInterval: start, clearInterval: stop } = window
    Object.assign(window, {
      setInterval(run: () => void, ms: number) {
        const timer = start(run, ms)
        running.add(timer)
        return timer
      },
      clearInterval: (timer: number) => (running.delete(timer), stop(timer)),
    })
    return running
  })

for (const [course, { path }] of [
  [door, getDoor],
  [online, onlineorderDetail],
] as const) {
  test(`${course} is loaded every 10 s while in sight, and leaves no timer behind`, async ({
    page,
    phone,
    view,
  }) => {
    const order = give(course, 'paid')
    let loads = 0
    page.on('request', (request) => (loads += Number(request.url().includes(path))))
    await phone.open('/subPackages/mine/setup/index')
    await view.getByText('退出登录').waitFor()
    const intervals = await watchIntervals(page)
    const running = () => intervals.evaluate(({ size }) => size)
    await phone.follow(linkTo(order))
    await expect(view.getByRole('timer')).toContainText('已等待')
    await letPass(page, 20)
    expect(loads).toBe(3)
    expect(await running()).toBe(2)

    await phone.follow('/subPackages/mine/setup/index')
    await view.getByText('退出登录').waitFor()
    expect(await running()).toBe(0)
    await page.clock.fastForward(60_000)
    await phone.back()
    await expect(view.getByRole('timer')).toContainText(/已等待\s*01:[2-5]/)
    expect(loads).toBe(4)

    await tap(view, '返回')
    await view.getByText('退出登录').waitFor()
    expect(await running()).toBe(0)
  })
}

test('an order that fails to load says so, and one that is late changes nothing', async ({
  page,
  phone,
  view,
}) => {
  const order = give(door, 'paid')
  control.next(getDoor, { refuse: '系统繁忙' })
  await phone.open(linkTo(order))
  await tap(view, '重新加载')
  await expect(view.getByRole('heading', { name: '待接单' })).toBeVisible()

  // The backend answers "待接单" once more, but the reply is overtaken.
  let deliver: (() => Promise<void>) | undefined
  await page.route(
    `**${getDoor.path}*`,
    async (route) => {
      const response = await route.fetch()
      deliver = () => route.fulfill({ response })
    },
    { times: 1 },
  )
  await page.clock.fastForward(10_000)
  await expect.poll(() => deliver).toBeDefined()
  coach.accept(order.number)
  await phone.comeBack()
  await expect(view.getByRole('heading', { name: '已接单' })).toBeVisible()
  const late = page.waitForEvent('requestfinished', (sent) => sent.url().includes(getDoor.path))
  await deliver!()
  await late
  await page.clock.runFor(500)
  expect(await view.getByRole('heading', { level: 1 }).innerText()).toBe('已接单')

  times.startsIn(20)(order.number)
  await expect(view.getByRole('button', { name: '取消订单' })).toBeVisible()
  await page.clock.fastForward(10_000)
  await expect(view.getByRole('button', { name: '取消订单' })).toBeHidden()
})

test('without a coach the clock stops at eight minutes, and nobody is called', async ({
  page,
  phone,
  view,
}) => {
  const order = published(give(door, 'paid'))
  order.wantedSex = 2
  times.hold()(order.number)
  times.hasLasted(10)(order.number)
  await phone.open(linkTo(order))
  await expect(view.getByText(/教练性别\s*女/)).toBeVisible()
  await expect(view.getByRole('region', { name: '其他相似教练' })).toContainText(door)
  await page.clock.runFor(3000)
  await expect(view.getByRole('timer')).toContainText('08:00')

  for (const entry of ['联系教练', '电话联系']) {
    await tap(view, entry)
    await expect(page.getByText('暂无教练接单')).toBeVisible()
    await page.clock.fastForward(3000)
  }
  expect((await phone.stack()).at(-1)).toBe(pageOf(order))
  expect(await page.evaluate(() => window.device.log.map(({ what }) => what))).not.toContain('call')

  await tap(view, '更换教练')
  control.next(cancelNewDoor, { refuse: '系统繁忙' })
  await tap(view, '确认')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await page.clock.runFor(3000)
  expect((await phone.stack()).at(-1)).toBe(pageOf(order))
  await tap(view, '确认')
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  expect(order.stage).not.toBe('paid')
})

test('a payment is given up only once the backend agrees', async ({ page, phone, view }) => {
  await phone.open(linkTo(give(door, 'unpaid', 10)))
  await expect(view.getByRole('timer')).toContainText('19:')
  const question = view.getByText('确认放弃支付吗?')
  await tap(view, '取消订单')
  await phone.back()
  await expect(question).toBeHidden()

  await tap(view, '取消订单')
  control.next(cancelNewDoor, { refuse: '系统繁忙' })
  await tap(view, '放弃支付')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await page.clock.fastForward(1000)
  await tap(view, '放弃支付')
  await expect(view.getByRole('heading', { name: '已取消' })).toBeVisible()
  await expect(question).toBeHidden()
})

test('a lesson ends neither in its first moment nor against the backend', async ({
  page,
  phone,
  view,
}) => {
  const order = give(door, 'running', -2)
  await phone.open(linkTo(order))
  await tap(view, '提前下课')
  await tap(view, '确认')
  await expect(page.getByText('你点的太快了，请重新点击哟！')).toBeVisible()
  await page.clock.fastForward(150_000)
  control.next(userEndLessons, { refuse: '系统繁忙' })
  await tap(view, '确认')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(view.getByText('是否确认下课')).toBeVisible()
  expect(order.stage).toBe('running')
})

test('the energy card comes once, gives way to coupons, and another course is booked', async ({
  page,
  phone,
  view,
}) => {
  await phone.open(linkTo(give(door, 'finished')))
  const card = view.getByRole('dialog', { name: '获得能量' })
  await expect(card).toContainText('600')
  couponNotice({}, '13900139000')
  await expect(card).toBeHidden()
  await page.getByRole('dialog').getByRole('button').last().click()
  await expect(card).toBeVisible()
  await phone.back()
  await expect(card).toBeHidden()

  await test.step('and never covers the stars that are being given', async () => {
    await tap(view, '前往评价')
    const star = view.getByRole('radio', { name: '4星' })
    await star.click()
    couponNotice({}, '13900139000')
    const asked = page.waitForResponse(`**${showPop.path}*`)
    await page.getByRole('button', { name: '开心收下' }).click()
    await asked
    await expect(star).toBeChecked()
    await expect(card).toBeHidden()
    await phone.back()
  })

  const load = page.waitForResponse(/recommend\/coach/)
  await page.clock.fastForward(10_000)
  await load

  await tap(view.getByRole('listitem').filter({ hasText: '上门减脂塑形' }), '去下单')
  await expect(view.getByRole('heading', { name: '预约上课' })).toBeVisible()
  await expect(view.getByRole('heading', { name: '上门减脂塑形' })).toBeVisible()
})

test('an online order asks after five minutes, of whoever is looking', async ({
  page,
  phone,
  view,
}) => {
  const question = view.getByText('教练长时间未接单,')
  await phone.open(linkTo(give(online, 'paid', 61)))
  await expect(view.getByRole('timer')).toContainText('01:01:')
  await expect(question).toBeHidden()

  const order = give(online, 'paid', 4.5)
  await phone.follow(linkTo(order))
  await expect(view.getByRole('timer')).toContainText('04:')
  await page.clock.runFor(31_000)
  await expect(question).toContainText('建议您联系教练')
  await expect(view.getByText('继续等待')).toBeHidden()
  await tap(view, '联系教练')
  expect(await page.evaluate(() => window.device.log.at(-1))).toMatchObject({
    what: 'call',
    detail: order.coach!.phone,
  })
})

test('an online lesson stands still until it begins, and is evaluated after it', async ({
  page,
  phone,
  view,
}) => {
  const order = give(online, 'ready')
  await phone.open(linkTo(order))
  await expect(view.getByRole('button', { name: '去上课' })).toBeVisible()
  await page.clock.runFor(3000)
  await expect(view.getByRole('timer')).toHaveText('45:00')
  coach.start(order.number)
  await page.clock.fastForward(10_000)
  await expect(view.getByRole('timer')).toContainText('44:5')

  coach.finish(order.number)
  await page.clock.fastForward(10_000)
  await tap(view, '前往评价')
  await phone.back()
  await tap(view, '前往评价')
  await view.getByRole('radio', { name: '4星' }).click()
  await tap(view, '提交评价')
  await tap(view, '查看评价')
  await expect(view.getByRole('radio')).toHaveCount(4)
})

test('back never leads into a payment that is over', async ({ phone, view }) => {
  await phone.open('/subPackages/order/tipShowView?type=1000')
  await view.getByText('教练上门').waitFor()
  await phone.follow(linkTo(give(door, 'accepted')))
  await view.getByRole('heading', { name: '已接单' }).waitFor()
  await phone.back()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
})
