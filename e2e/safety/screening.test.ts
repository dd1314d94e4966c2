import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { coaches } from '../../sandbox/world/booking/coaches.ts'
import { happen, keep, type Order } from '../../sandbox/world/orders/orders.ts'
import { pastOrder } from '../../sandbox/world/orders/past.ts'
import { earlierLessons } from '../../sandbox/world/safety/earlierLessons.ts'
import { screeningOf } from '../../sandbox/world/safety/screenings.ts'
import { soundStatus } from '../../src/api/common.ts'
import { saveResponse, startLessonsite } from '../../src/api/order.ts'
import { drag } from '../finger.ts'
import { networkOf } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'
import { fillScreening, question, say } from './screen.ts'

const ready = (course: '上门增肌力量' | '瑜伽私教') =>
  keep(pastOrder({ userId: demoUser.id, course, coach: coaches[0], stage: 'ready' }))
const screeningFor = ({ kind, number }: Order) =>
  `/subPackages/order/evaluation?type=${kind}&orderNumber=${number}`

test.beforeEach(({ phone }) => phone.signIn())

test('what is answered and signed starts the lesson, and can be read again', async ({
  page,
  phone,
  view,
}) => {
  const order = ready('瑜伽私教')
  await phone.device({ permissionAnswer: 'refuse' })
  await phone.open(screeningFor(order))
  const next = view.getByRole('button', { name: '下一步' })
  for (const number of [1, 4, 5]) await say(view, number, '是')
  for (const number of [2, 3, 6, 7]) await say(view, number, '否')
  await question(view, 4).getByRole('textbox').fill('哮喘')
  await question(view, 5).getByRole('textbox').fill('维生素')
  await say(view, 5, '否')
  await expect(next).toBeDisabled()
  await view.getByRole('checkbox', { name: '高血压' }).click()
  await view.getByRole('checkbox', { name: '心脏病' }).click()
  await next.click()

  await expect(view.getByText('你可能存在运动风险')).toBeVisible()
  await next.click()
  await tap(view, '确认')
  await expect(page.getByText('请阅读并同意')).toBeVisible()
  await view.getByRole('checkbox').click()
  await tap(view, '签名')
  await tap(view, '确定')
  await expect(page.getByText('请先签名')).toBeVisible()
  await drag(view.locator('canvas'), { x: 40, y: 200 })
  await tap(view, '确定')

  control.next(startLessonsite, { refuse: '教练还未到场' })
  await tap(view, '确认')
  await expect(page.getByText('教练还未到场')).toBeVisible()
  await tap(view, '确认')
  await expect.poll(phone.stack).toEqual(['subPackages/order/siteDetail'])
  expect(order.stage).toBe('running')
  expect(screeningOf(order)!.response[4]).toMatchObject({
    yesNo: false,
    response: { response: '维生素' },
  })

  await phone.follow(`/subPackages/order/lookResult/evaluation1?orderNumber=${order.number}`)
  await expect(view.getByText('高血压,心脏病')).toBeVisible()
  await expect(view.getByText('请填写疾病名称：哮喘')).toBeVisible()
  await expect(view.getByText('维生素')).toBeHidden()
  await expect(view.getByText('你可能存在运动风险')).toBeVisible()
  await expect(view.getByAltText('本人签名')).toHaveAttribute('src', /^data:image\/png/)
})

test('on a phone that has turned, the signature is written upright and under the finger', async ({
  page,
  view,
}) => {
  // Its browser tells of the new size bit by bit.
  await page.goto(`/?phone=real#${screeningFor(ready('瑜伽私教'))}`)
  await fillScreening(view)
  await tap(view, '签名')
  const pad = view.locator('canvas')
  await drag(pad, { x: 40, y: 200 })
  await page.setViewportSize({ width: 812, height: 375 })
  await expect.poll(async () => (await pad.boundingBox())!.width).toBeGreaterThan(700)
  // What was written before would lie on its side.
  await tap(view, '确定')
  await expect(page.getByText('请先签名')).toBeVisible()
  await drag(pad, { x: 200 })
  const isUnderFinger = await pad.evaluate((canvas: HTMLCanvasElement) => {
    const { width, height } = canvas
    const [x, y] = [width / 2 + (100 * width) / canvas.clientWidth, height / 2]
    const { data } = canvas.getContext('2d')!.getImageData(x, y - 2, 1, 4)
    return data.some(Boolean)
  })
  expect(isUnderFinger).toBe(true)
  await tap(view, '确定')

  const ink = await view.getByAltText('本人签名').evaluate(async (image: HTMLImageElement) => {
    await image.decode()
    const pen = document.createElement('canvas').getContext('2d')!
    pen.drawImage(image, 0, 0, 300, 150)
    const isInk = (x: number, y: number) => pen.getImageData(x, y, 1, 1).data[3] > 0
    return { toTheRight: isInk(170, 75), below: isInk(150, 95) }
  })
  expect(ink).toEqual({ toTheRight: true, below: false })
})

test('a lesson at the door needs the microphone, and is recorded from 15 s on', async ({
  page,
  phone,
  view,
}) => {
  const order = ready('上门增肌力量')
  await page.clock.install()
  await phone.device({ permissionAnswer: 'refuse' })
  await phone.open(screeningFor(order))
  await fillScreening(view)
  await tap(view, '确认')
  await tap(view, '开启权限')
  await expect.poll(() => page.evaluate(() => window.device.permissions.microphone)).toBe('refused')
  expect(screeningOf(order)).toBeUndefined()

  await page.evaluate(() => (window.device.permissionAnswer = 'allow'))
  await tap(view, '开启权限')
  await expect.poll(phone.stack).toEqual(['subPackages/order/doorDetail'])
  expect(screeningOf(order)!.signature).toBe('')

  let polls = 0
  page.on('request', (request) => (polls += Number(request.url().includes(soundStatus.path))))
  await page.clock.fastForward(7_000)
  await expect(view).toBeVisible()
  expect(polls).toBe(0)
  await page.clock.fastForward(8_000)
  await expect(page.getByRole('img', { name: '正在使用麦克风' })).toBeVisible()
})

test('who allows the microphone on an iPhone starts the lesson with that tap', async ({
  page,
  phone,
  view,
}) => {
  const order = ready('上门增肌力量')
  await phone.device({ platform: 'ios' })
  await phone.open(screeningFor(order))
  await fillScreening(view)
  await tap(view, '确认')
  await tap(view, '开启权限')
  await expect.poll(() => page.evaluate(() => window.device.permissions.microphone)).toBe('allowed')
  await expect.poll(() => order.stage).toBe('running')
})

test('who gives the lesson up while the answers are saved starts nothing', async ({
  page,
  phone,
  view,
}) => {
  const order = ready('上门增肌力量')
  const { settle } = networkOf(page)
  await phone.device({ permissions: { microphone: 'allowed' } })
  await phone.open(screeningFor(order))
  await fillScreening(view)
  control.next(saveResponse, { wait: 3000 })
  const saved = page.waitForResponse(`**${saveResponse.path}`)
  await tap(view, '确认')
  await phone.back()
  await expect(view.getByText('（1/3）')).toBeVisible()
  await phone.back()
  await tap(view.getByRole('dialog'), '确认')
  await saved
  await settle()
  expect(screeningOf(order)).toBeDefined()
  expect(order.stage).toBe('ready')
  expect((await phone.stack()).at(-1)).toBe('subPackages/order/order')
})

test('a lesson that runs already is gone to, and recorded', async ({ page, phone, view }) => {
  const order = ready('上门增肌力量')
  await page.clock.install()
  await phone.device({ permissions: { microphone: 'allowed' } })
  await phone.open(screeningFor(order))
  await fillScreening(view)
  happen(order, 'start', 'user')
  await tap(view, '确认')
  await expect.poll(phone.stack).toEqual(['subPackages/order/doorDetail'])
  await page.clock.runFor(15_000)
  await expect(page.getByRole('img', { name: '正在使用麦克风' })).toBeVisible()
})

for (const [course, opener, leadsTo] of [
  ['上门增肌力量', 'doorDetail', 'doorDetail'],
  ['上门增肌力量', 'stopwatch', 'order'],
  ['瑜伽私教', 'stopwatch', 'siteDetail'],
] as const) {
  test(`giving up ${course} over ${opener} leads to ${leadsTo}`, async ({ phone, view }) => {
    const order = ready(course)
    await phone.open(`/subPackages/order/${opener}?orderNumber=${order.number}`)
    await expect.poll(phone.stack).toContain(`subPackages/order/${opener}`)
    await phone.follow(screeningFor(order))
    await say(view, 1, '否')
    await phone.back()
    await tap(view.getByRole('dialog'), '确认')
    await expect
      .poll(async () => (await phone.stack()).slice(-2))
      .toEqual([`subPackages/order/${opener}`, `subPackages/order/${leadsTo}`])
  })
}

test('the older form shows only what was chosen', async ({ phone, view }) => {
  const older = '/subPackages/order/lookResult/evaluation?orderNumber='
  await phone.open(older + earlierLessons()[0].number)
  await expect(view.getByRole('listitem')).toHaveText([
    '否',
    '否',
    '否',
    '否',
    '颈部',
    '肩部',
    '膝盖',
    '以上均无',
  ])
  await phone.follow(older + ready('瑜伽私教').number)
  await expect(view.getByText('暂无测评数据')).toBeVisible()
})
