import type { Page, Route } from '@playwright/test'
import { ban } from '../../sandbox/control/account/bans.ts'
import * as coach from '../../sandbox/control/live/classroom.ts'
import { openStreams } from '../../sandbox/streams.ts'
import { isAttended } from '../../sandbox/world/live/classroom.ts'
import type { Order } from '../../sandbox/world/orders/orders.ts'
import { grantCoins } from '../../sandbox/world/wallet/coins.ts'
import {
  chatPersonal,
  givePersonal,
  onlineEnter,
  onlineLeave,
  onlineRoom,
} from '../../src/api/order.ts'
import { giveDevices, heldBy } from '../capture.ts'
import { hold, networkOf } from '../network.ts'
import { newcomerPhone, signInNewcomer } from '../orders/newcomer.ts'
import { control, expect, tap, test } from '../phone.ts'
import { watchSockets } from './room.ts'

const course = '线上减脂私教'
const classroom = 'subPackages/order/classroom'
const linkTo = (order: Order, route = classroom) => `/${route}?orderNumber=${order.number}`

function countCalls(page: Page, { path }: { path: string }) {
  let calls = 0
  page.on('request', (request) => (calls += Number(request.url().endsWith(path))))
  return () => calls
}

/** What the simulated phone would push now. */
const pushed = (page: Page) => () =>
  page.evaluate(() => window.device.log.findLast(({ what }) => what === 'livePush')?.detail)

test('an online lesson from its order, through a pause, to its evaluation', async ({
  page,
  phone,
  view,
}) => {
  const sockets = watchSockets(page)
  const leaves = countCalls(page, onlineLeave)
  const order = (await signInNewcomer(phone))(course, 'ready')
  grantCoins(order.userId, 10)
  await page.clock.install()
  await phone.device({ platform: 'android' })
  await phone.open(linkTo(order, 'subPackages/order/onlineDetail'))
  await tap(view, '去上课')

  await expect(view.getByText('"sorvek" 需要使用以下权限')).toBeVisible()
  expect([openStreams(), isAttended(order)]).toEqual([0, false])
  await tap(view, '继续')
  const paused = view.getByText('课程已暂停，请稍候...')
  await expect(paused).toBeVisible()
  await expect.poll(pushed(page)).toMatchObject({ picture: 'none', sound: true })
  await expect
    .poll(() => view.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(0.3)
  await sockets.joined()

  coach.goOn(order)
  const timer = view.getByRole('timer')
  await expect(timer).toHaveText(/00:44:5\d/)
  await expect.poll(pushed(page)).toMatchObject({ picture: 'front', sound: true })

  await tap(view, '说点什么…')
  await view.getByRole('textbox').fill('  ')
  await tap(view, '发送')
  await expect(page.getByText('不能发送空消息哦')).toBeVisible()
  await view.getByRole('textbox').fill('教练我准备好了')
  await tap(view, '发送')
  await expect(view.getByRole('log')).toContainText('教练我准备好了')

  await tap(view, '送礼物')
  const letGo = await hold(page, givePersonal)
  await tap(view, '玫瑰')
  await tap(view, '小心心')
  const busy = view.locator('[aria-busy=true]')
  await page.clock.runFor(1000)
  await expect(busy).toContainText('玫瑰')
  letGo()
  await expect(view.getByRole('log')).toContainText('谢谢你送的玫瑰')
  await view.getByRole('button', { name: '关闭', exact: true }).click()

  await tap(view, '切换大小画面')
  await tap(view, '更多')
  await tap(view, '翻转摄像头')
  await tap(view, '摄像头已开')
  await expect.poll(pushed(page)).toMatchObject({ picture: 'still' })
  await tap(view, '摄像头已关')
  await expect.poll(pushed(page)).toMatchObject({ picture: 'back' })
  expect(await view.getByRole('img', { name: '我的画面' }).boundingBox()).toMatchObject({
    width: 375,
  })

  await tap(view, '举报')
  await expect.poll(pushed(page)).toMatchObject({ picture: 'none' })
  control.advance(10 * 60_000)
  await phone.back()
  await expect(timer).toHaveText(/00:34:\d\d/)
  await expect(timer).not.toHaveText((await timer.textContent())!)
  await tap(view, '清屏')
  await expect(view.getByRole('log')).toBeHidden()
  await tap(view, '退出清屏')
  await expect(view.getByRole('log')).toContainText('教练我准备好了')

  expect(sockets.open).toBe(1)
  await page.clock.fastForward(5000)
  await expect
    .poll(() => sockets.frames.at(-1))
    .toBe(
      `{"data":{"serviceId":"${order.number}","userId":"${order.userId}"},"type":"onlineUserLiveInfo"}`,
    )

  coach.pause(order)
  await expect(paused).toBeVisible()
  expect(() => coach.finish(order)).toThrow('课程已暂停')
  await expect.poll(() => sockets.open).toBe(0)
  control.advance(10 * 60_000)
  coach.goOn(order)
  await expect(timer).toHaveText(/00:34:\d\d/)
  await expect.poll(() => sockets.open).toBe(1)

  await phone.back()
  coach.finish(order)
  await expect(view.getByText('已下课，快去给教练个好评吧！')).toBeVisible()
  await expect.poll(pushed(page)).toBe('ended')
  await tap(view, '前往评价')
  await expect(view.getByText('画面和声音是否流畅？')).toBeVisible()
  expect(await phone.stack()).not.toContain(classroom)
  await expect
    .poll(() => [openStreams(), sockets.open, isAttended(order), leaves()])
    .toEqual([0, 0, false, 1])
})

test('a failed room and entry are tried again, a failed line is kept, and a kick ends it all', async ({
  page,
  phone,
  view,
}) => {
  const sockets = watchSockets(page)
  const leaves = countCalls(page, onlineLeave)
  const order = (await signInNewcomer(phone))(course, 'running')
  await phone.device({ platform: 'ios', permissions: { camera: 'never', microphone: 'allowed' } })
  control.next(onlineRoom, { status: 502 })
  // Once its chat stands, the room would be entered again by itself.
  control.next(onlineEnter, { status: 502, wait: 1500 })
  await phone.open(linkTo(order))
  await tap(view, '继续')
  await sockets.joined()
  await tap(view, '重新进入')
  await expect(view.getByText('摄像头不可用')).toBeVisible()
  await expect.poll(() => [openStreams(), sockets.open]).toEqual([1, 1])

  control.next(chatPersonal, { status: 502 })
  await tap(view, '说点什么…')
  await view.getByRole('textbox').fill('听得到吗')
  await tap(view, '发送')
  await tap(view, '说点什么…')
  await expect(view.getByRole('textbox')).toHaveValue('听得到吗')
  await page.mouse.click(187, 300)

  control.next(onlineLeave, { status: 502 })
  coach.command(order, 'Kickout', '您已被管理员请出教室')
  await expect(view.getByText('您已被管理员请出教室')).toBeVisible()
  await page.mouse.click(187, 100)
  await tap(view, '我知道了')
  await expect.poll(phone.stack).not.toContain(classroom)
  await expect.poll(() => [openStreams(), sockets.open, leaves()]).toEqual([0, 0, 1])
  expect(await pushed(page)()).toBe('ended')
})

test("on a real phone the browser's camera and microphone are held only while they are used", async ({
  page,
  phone,
  view,
  context,
}) => {
  const order = (await signInNewcomer(phone))(course, 'running')
  await giveDevices(context)
  const held = heldBy(page)
  await page.goto(`/?phone=real#${linkTo(order)}`)
  await expect(view.getByLabel('我的画面')).toHaveJSProperty('videoWidth', 300)
  expect(await held()).toEqual(['audio', 'video'])

  await tap(view, '更多')
  await tap(view, '翻转摄像头')
  await tap(view, '麦克风已开')
  await expect.poll(held).toEqual(['video'])
  await tap(view, '麦克风已关')
  await tap(view, '摄像头已开')
  await expect.poll(held).toEqual(['audio'])
  await tap(view, '摄像头已关')
  await page.mouse.click(187, 300)

  await tap(view, '退出教室')
  await tap(view, '确定')
  await expect.poll(held).toEqual([])
})

test('past its time, a lesson whose line is lost shows nobody until the coach is heard of again', async ({
  page,
  phone,
  view,
  context,
}) => {
  const order = (await signInNewcomer(phone))(course, 'running')
  await giveDevices(context)
  const held = heldBy(page)
  await page.clock.install()
  await page.goto(`/?phone=real#${linkTo(order)}`)
  await expect.poll(held).toEqual(['audio', 'video'])

  const lose = (call: Route) => call.abort()
  await page.route('**/qen-*/**', lose)
  await page.clock.fastForward(44 * 60_000)
  await page.clock.runFor(20_000)
  expect(await held()).toEqual(['audio', 'video'])
  await page.clock.fastForward(2 * 60_000)
  await expect.poll(held).toEqual([])

  // Nobody has asked anything.
  control.next(onlineRoom, { refuse: '服务繁忙', times: 100 })
  const refused = page.waitForResponse(`**${onlineRoom.path}`)
  await page.unroute('**/qen-*/**', lose)
  await page.clock.runFor(40_000)
  await refused
  await networkOf(page).settle()
  expect(await page.getByText('服务繁忙').count()).toBe(0)
  control.next(onlineRoom, {})
  await page.clock.runFor(40_000)
  await expect.poll(held).toEqual(['audio', 'video'])

  ban(newcomerPhone)
  await page.clock.runFor(10_000)
  await expect(page.getByRole('button', { name: '确认' })).toBeVisible()
  expect(await held()).toEqual([])
  await expect(view.getByText('未出镜')).toBeVisible()
})
