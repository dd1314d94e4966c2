import type { Route } from '@playwright/test'
import * as coach from '../../sandbox/control/live/classroom.ts'
import { blackList } from '../../sandbox/control/live/room.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { classesOnAir, move } from '../../sandbox/world/live/classes.ts'
import { test as lineTest } from '../line.ts'
import { networkOf } from '../network.ts'
import { signInNewcomer } from '../orders/newcomer.ts'
import { liveUser } from '../../src/api/live.ts'
import { onlineRoom } from '../../src/api/order.ts'
import { control, expect, tap, type Phone } from '../phone.ts'
import { enterRoom, list, room, say, watchSockets } from './room.ts'

const classroom = 'subPackages/order/classroom'

const test = lineTest.extend<{ sockets: ReturnType<typeof watchSockets> }>({
  sockets: ({ page }, use) => use(watchSockets(page)),
})

async function openClassroom(phone: Phone, { online = true } = {}) {
  const order = (await signInNewcomer(phone))('线上减脂私教', 'ready')
  const permissions = { camera: 'allowed', microphone: 'allowed' } as const
  await phone.device({ platform: 'ios', permissions, online })
  await phone.open(`/${classroom}?orderNumber=${order.number}`)
  return order
}

test('the classroom does what the coach did while there was no line', async ({
  page,
  phone,
  view,
  line,
  sockets,
}) => {
  const order = await openClassroom(phone)
  const pushed = () =>
    page.evaluate(() => window.device.log.findLast(({ what }) => what === 'livePush')?.detail)
  await expect.poll(pushed).toMatchObject({ picture: 'none', sound: true })
  await sockets.joined()

  async function missing(act: () => void) {
    await line.lose()
    act()
    // Both questions about it, when the phone is online again and when its chat stands, fail.
    control.next(onlineRoom, { status: 502, times: 2 })
    await line.comeBack()
  }
  await missing(() => coach.goOn(order))
  await expect(view.getByRole('timer')).toBeVisible()
  await expect.poll(pushed).toMatchObject({ picture: 'front', sound: true })
  await missing(() => coach.pause(order))
  await expect(view.getByText('课程已暂停，请稍候...')).toBeVisible()
  await expect.poll(pushed).toMatchObject({ picture: 'none', sound: false })
  await missing(() => coach.goOn(order))
  await expect.poll(pushed).toMatchObject({ picture: 'front', sound: true })
  await missing(() => coach.finish(order))
  await expect(view.getByText('已下课，快去给教练个好评吧！')).toBeVisible()
  await expect.poll(pushed).toBe('ended')
})

test('who comes into the classroom without a line hears the coach once there is one, until they leave', async ({
  phone,
  view,
  line,
  sockets,
}) => {
  const order = await openClassroom(phone, { online: false })
  const offline = view.getByText('网络不给力,请稍后再试')
  await expect(offline).toBeVisible()

  await line.comeBack()
  await expect(offline).toBeHidden()
  await sockets.joined()
  coach.goOn(order)
  await expect(view.getByRole('timer')).toBeVisible()
  await expect(view.getByText('课程已暂停，请稍候...')).toBeHidden()

  await line.lose()
  await expect(offline).toBeVisible()
  await line.comeBack()
  await expect.poll(() => sockets.joins).toBe(2)
  coach.coachSays(order, '膝盖对准脚尖')
  await expect(view.getByText('膝盖对准脚尖')).toHaveCount(1)

  await line.lose()
  await tap(view.getByRole('alert'), '退出')
  await tap(view, '确定')
  await expect.poll(phone.stack).not.toContain(classroom)
  await line.comeBack()
  await phone.follow(`/${classroom}?orderNumber=${order.number}`)
  await expect(view.getByRole('timer')).toBeVisible()
  await expect.poll(() => sockets.joins).toBe(3)
})

test('the classroom asks how its lesson stands, and not once for each time that the line came back', async ({
  page,
  phone,
  line,
  sockets,
}) => {
  const order = (await signInNewcomer(phone))('线上减脂私教', 'ready')
  const asked = networkOf(page).takeCalls
  const questions = () => asked().filter((call) => call.url().endsWith(onlineRoom.path)).length
  // A slow answer is waited for.
  control.next(onlineRoom, { wait: 2500 })
  await phone.open(`/${classroom}?orderNumber=${order.number}`)
  await sockets.joined()
  await networkOf(page).settle()
  // Once to enter, and once for what the coach did before the chat stood.
  expect(questions()).toBe(2)

  const swallow = (call: Route) => call.abort()
  await page.route(`**${onlineRoom.path}`, swallow)
  for (let time = 0; time < 5; time++) {
    await line.lose()
    await line.comeBack()
  }
  await line.lose()
  await page.unroute(`**${onlineRoom.path}`, swallow)
  // What was asked until now belongs to the returns before: on a slow machine some of it came late.
  asked()
  const { joins } = sockets
  await line.comeBack()
  await expect.poll(() => sockets.joins).toBeGreaterThan(joins)
  await networkOf(page).settle()
  expect(questions()).toBeLessThanOrEqual(3)
})

test('whoever opens a live room without a line is in it once there is one', async ({
  page,
  phone,
  view,
  line,
  sockets,
}) => {
  const [live] = classesOnAir()
  await page.clock.install()
  await phone.signIn()
  await phone.open(`/${list}`)
  await page.route('**/enter-room', (route) => route.abort())
  await enterRoom(view)
  await expect.poll(phone.stack).toContain(room)
  await line.lose()
  await expect(view.getByText('网络不给力,请稍后再试')).toBeVisible()
  await page.clock.runFor(3000)
  await page.unroute('**/enter-room')
  control.next(liveUser, { refuse: '服务繁忙' })
  await line.comeBack()
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await page.clock.runFor(3000)
  await expect.poll(() => live.viewers.has(demoUser.id)).toBe(true)
  await sockets.joined()
  expect(await phone.stack()).toContain(room)
})

test('a live room shows how the class stands once the line is back, and the viewer is there', async ({
  phone,
  view,
  line,
  sockets,
}) => {
  const [live] = classesOnAir()
  move(live, 'stepAway')
  await phone.signIn()
  await phone.open(`/${list}`)
  await enterRoom(view)
  const away = view.getByText('主播暂时离开')
  await expect(away).toBeVisible()
  await sockets.joined()

  await line.lose()
  await phone.comeBack()
  move(live, 'comeBack')
  await line.comeBack()
  await expect(away).toBeHidden()
  const { length } = sockets.frames
  await expect.poll(() => sockets.frames.length).toBeGreaterThan(length + 1)
  expect(await phone.stack()).toContain(room)

  await line.lose()
  blackList(live, demoUser.id)
  await line.comeBack()
  await expect.poll(phone.stack).not.toContain(room)
})

test('the picture of a live room moves again after a silence, and what was said meanwhile stands there', async ({
  page,
  phone,
  view,
  line,
}) => {
  await phone.device({ platform: 'ios' })
  await phone.signIn()
  await phone.open(`/${list}`)
  await enterRoom(view)
  const shown = () => view.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)
  await expect.poll(shown, { timeout: 20_000 }).toBeGreaterThan(0.5)
  const waits = view.locator('.live-player').getByRole('status')
  await expect(waits).toBeHidden()
  line.hush()
  await expect(waits).toBeVisible()
  const last = await shown()
  await say(view, '还在吗')
  await page.waitForTimeout(6000)
  line.speak()
  await expect.poll(shown, { timeout: 20_000 }).not.toBe(last)
  await expect(view.getByRole('log').getByText('还在吗')).toHaveCount(1)
})

test('a line that the classroom tells late or never stands there once', async ({
  page,
  phone,
  view,
}) => {
  let isDeaf = true
  const held: (() => void)[] = []
  await page.routeWebSocket(/im\/rooms/, (socket) => {
    socket.connectToServer().onMessage((frame) => {
      if (isDeaf && String(frame).includes('TIMTextElem')) held.push(() => socket.send(frame))
      else socket.send(frame)
    })
  })
  await openClassroom(phone)
  async function write(text: string) {
    await tap(view, '说点什么…')
    await view.getByRole('textbox').fill(text)
    await tap(view, '发送')
  }
  const lines = view.getByRole('log').getByText('听得到吗')
  await write('听得到吗')
  await expect(lines).toHaveCount(1)
  isDeaf = false
  for (const tell of held) tell()
  await write('好的')
  await expect(view.getByRole('log').getByText('好的')).toHaveCount(1)
  await expect(lines).toHaveCount(1)
  await write('听得到吗')
  await expect(lines).toHaveCount(2)
})
