import type { Locator, Page } from '@playwright/test'
import jsQR from 'jsqr'
import { getPrivateDeta, getSiteDeta, orderKind } from '../../src/api/order.ts'
import { buildRoute } from '../../src/host/address.ts'
import * as coach from '../../sandbox/control/orders/coach.ts'
import { writeOff } from '../../sandbox/control/orders/gym.ts'
import { hasLasted, startsIn } from '../../sandbox/control/orders/times.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { keep, latestFirst, type Order } from '../../sandbox/world/orders/orders.ts'
import { pastOrder } from '../../sandbox/world/orders/past.ts'
import type { Stage } from '../../sandbox/world/orders/stages.ts'
import { timeText } from '../../sandbox/world/state.ts'
import { drag } from '../finger.ts'
import { networkOf } from '../network.ts'
import { expect, tap, test } from '../phone.ts'

const of = (name: string) => ({ userId: demoUser.id, coach: coachNamed(name) })
const gymOrder = (stage: Stage) =>
  keep(pastOrder({ ...of('程屿'), course: '增肌力量私教', stage, atGym: true }))
const packageOrder = (stage: Stage) =>
  keep(pastOrder({ ...of('魏长风'), course: '减脂塑形课包', stage }))

const detailOf = ({ kind, number }: Order) =>
  buildRoute(`subPackages/order/${kind === orderKind.package ? 'PrivateDetail' : 'siteDetail'}`, {
    orderNumber: number,
  })

/** What the gym's scanner reads on the screen. */
async function scan(view: Locator) {
  const code = view.getByRole('img', { name: '二维码' })
  await code.evaluate((element) => element.scrollIntoView({ block: 'center' }))
  const shot = await code.screenshot()
  const { data, width, height } = await view.page().evaluate(
    async (bytes) => {
      const picture = await createImageBitmap(new Blob([new Uint8Array(bytes)]))
      const { width, height } = picture
      const canvas = new OffscreenCanvas(width, height).getContext('2d')!
      canvas.drawImage(picture, 0, 0)
      return { data: [...canvas.getImageData(0, 0, width, height).data], width, height }
    },
    [...shot],
  )
  return jsQR(new Uint8ClampedArray(data), width, height)?.data
}

/** Counts the calls of an endpoint; the function answers those that so many seconds bring. */
function loadsOf(page: Page, { path }: { path: string }) {
  let loads = 0
  page.on('request', (request) => request.url().includes(path) && loads++)
  return async (seconds: number) => {
    await networkOf(page).settle()
    // Else the time that a busy machine takes would be counted too.
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000)
    loads = 0
    for (let past = 0; past < seconds; past += 4) {
      await page.clock.runFor(4000)
      // Once this is answered, every earlier request has been seen.
      await page.evaluate(() => fetch('/'))
    }
    await page.clock.resume()
    return loads
  }
}

test.beforeEach(async ({ page, phone }) => {
  await page.clock.install()
  await phone.signIn()
})

test('a voucher comes with the coach, scans as its order, and follows the clock', async ({
  page,
  phone,
  view,
}) => {
  const order = gymOrder('paid')
  const shows = async (state: string) => {
    await page.clock.fastForward(10_000)
    await expect(view.getByAltText(state)).toBeVisible()
  }
  await phone.open(detailOf(order))
  await expect(view.getByText('已等待')).toBeVisible()
  await expect(view.getByText('券码信息')).toBeHidden()

  coach.accept(order.number)
  startsIn(240)(order.number)
  await shows('未生效')
  expect(await scan(view)).toBe(order.number)
  startsIn(-120)(order.number)
  await shows('已失效')
  startsIn(120)(order.number)
  await shows('未核销')

  const entry = timeText(order.startsAt! - 3 * 3_600_000).slice(11, 16)
  await expect(view.getByText(`${entry} ~ `)).toBeVisible()
  await tap(view, '券码信息')
  await expect(view.getByText(`最早可在 ${entry} 进入健身房扫码`)).toBeVisible()
  expect(await scan(view)).toBe(order.number)
  writeOff(order.number)
  await phone.back()
  await shows('已核销')
  await tap(view, '券码信息')
  await expect(view.getByText('核销时间：')).toBeVisible()

  startsIn(-120)(order.number)
  await phone.back()
  await shows('已过期')
  await tap(view, '券码信息')
  await expect(view.getByText(/~ \d\d:\d\d/)).toBeVisible()
  await expect(view.getByText(/核销时间|最早可在/)).toBeHidden()
})

test('the gym is found on the map and called, and a long press enlarges its code', async ({
  page,
  phone,
  view,
}) => {
  const order = gymOrder('accepted')
  const { name, latitude, longitude, phone: number } = order.gym!
  await phone.open(detailOf(order))
  await expect(view.getByText(/\d\.\d\dkm/)).toBeVisible()

  await tap(view, '导航到健身房')
  await expect(page.getByRole('heading', { name, level: 1 })).toBeVisible()
  await phone.back()
  await tap(view, '致电健身房')
  await expect(page.getByRole('button', { name: '挂断' })).toBeVisible()
  const pages = await phone.stack()
  await phone.back()
  await expect(page.getByRole('button', { name: '挂断' })).toBeHidden()
  expect(await phone.stack()).toEqual(pages)
  expect(await page.evaluate(() => JSON.parse(JSON.stringify(window.device.log)))).toMatchObject([
    { what: 'map', detail: { name, latitude, longitude } },
    { what: 'call', detail: number },
  ])

  const code = view.getByRole('img', { name: '二维码' })
  await drag(code, {}, () => page.clock.runFor(600))
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  await expect(code).toHaveCSS('width', '150px')
  expect(await phone.stored('rectify_code_key')).toBe(60)
  expect((await phone.stack()).at(-1)).toBe('subPackages/order/siteDetail')
})

test('an order paid from its detail leads on to the list of orders', async ({
  page,
  phone,
  view,
}) => {
  // The seeded orders take their hours first, so that this one gets a free one.
  latestFirst()
  const order = gymOrder('unpaid')
  await phone.open(detailOf(order))
  await tap(view, '立即支付')
  await tap(view, '确认支付')
  await tap(page.getByRole('dialog'), '立即支付')
  await page.getByRole('button', { name: '返回Sorvek' }).click()
  await expect(view.getByText('入场时向前台出示订单中的券码')).toBeVisible()
  await tap(view, '我知道了')
  await expect.poll(phone.stack).toEqual(['subPackages/order/order'])
  expect(order.stage).toBe('paid')
})

test('a lesson at the gym is ended early, and then wants its stars', async ({ phone, view }) => {
  const order = gymOrder('running')
  hasLasted(20)(order.number)
  await phone.open(detailOf(order))
  await expect(view.getByText('还剩')).toHaveText(/还剩\s*(39|40):\d\d\s*课程结束/)
  await tap(view, '提前下课')
  await tap(view, '确认')
  await tap(view, '去评价')
  await expect(view.getByRole('radio')).toHaveCount(5)
})

test('a gym order is loaded every 10 s while in sight, and only then', async ({
  page,
  phone,
  view,
}) => {
  const loadsIn = loadsOf(page, getSiteDeta)
  await phone.open(detailOf(gymOrder('accepted')))
  await expect(view.getByText(/\d\.\d\dkm/)).toBeVisible()
  expect(await loadsIn(20)).toBe(2)

  await tap(view, '券码信息')
  await expect(view.getByText('上课时间')).toBeVisible()
  expect(await loadsIn(20)).toBe(0)
  await phone.back()
  await expect(view.getByText('券码信息')).toBeVisible()
  expect(await loadsIn(20)).toBe(2)

  await tap(view, '返回')
  await expect.poll(phone.stack).not.toContain('subPackages/order/siteDetail')
  expect(await loadsIn(20)).toBe(0)
})

test('a package is paid only with consent, and is loaded under the checkout too', async ({
  page,
  phone,
  view,
}) => {
  const loadsIn = loadsOf(page, getPrivateDeta)
  await phone.open(detailOf(packageOrder('unpaid')))
  await tap(view, '立即支付')
  await expect(page.getByText('请同意协议')).toBeVisible()
  await view.getByRole('checkbox').click()
  await tap(view, '立即支付')
  await expect(view.getByRole('button', { name: '确认支付' })).toBeVisible()
  expect(await loadsIn(20)).toBe(2)

  await page.evaluate(() => window.device.openLink('sorvek://pages/coach/index'))
  await expect.poll(phone.stack).not.toContain('subPackages/order/PrivateDetail')
  expect(await loadsIn(20)).toBe(0)
})

test('without a position a package is loaded only as it shows; it can be given up', async ({
  page,
  phone,
  view,
}) => {
  const loadsIn = loadsOf(page, getPrivateDeta)
  await phone.device({ locationService: false })
  await phone.open(detailOf(packageOrder('unpaid')))
  await expect(view.getByText('X 10')).toBeVisible()
  expect(await loadsIn(20)).toBe(0)

  await tap(view, '取消订单')
  await tap(view, '放弃支付')
  await expect(view.getByRole('heading', { name: '已取消' })).toBeVisible()
  await expect(view.getByRole('button', { name: '立即支付' })).toBeHidden()
})
