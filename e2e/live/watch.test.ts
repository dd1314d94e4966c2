import * as hand from '../../sandbox/control/live/room.ts'
import { openStreams } from '../../sandbox/streams.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { male } from '../../src/api/model.ts'
import { sendMsg } from '../../src/api/live.ts'
import { loseReply } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'
import { enterRoom, list, room, say, watchSockets } from './room.ts'

test.beforeEach(hand.silence)

test('on Android the stream runs after the permission sheet, rests with the coach, and ends with the page', async ({
  page,
  phone,
  view,
}) => {
  const sockets = watchSockets(page)
  const live = hand.watchedBy()
  const played = () =>
    view.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)
  await phone.device({ platform: 'android', permissions: { album: 'allowed' } })
  await phone.signIn()
  await phone.open(`/${list}`)
  await enterRoom(view)

  const sheet = view.getByRole('dialog', { name: '权限' })
  await expect(sheet).toContainText('电话：读取移动网络信息')
  await expect(sheet).not.toContainText('访问视频')
  expect(openStreams()).toBe(0)
  await tap(sheet, '继续')
  // Past the end of the clip of which the stream is made.
  await expect.poll(played, { timeout: 30_000 }).toBeGreaterThan(6.5)
  await expect(view.getByText(live.subject.introduction)).toBeHidden()
  expect(sockets.frames[0]).toBe(
    `{"data":{"liveId":"${live.id}","userId":"${demoUser.id}","status":1},"type":"watchLiveUserStatus"}`,
  )

  hand.move(live, 'stepAway')
  await expect(view.getByText('主播暂时离开，请稍候…')).toBeVisible()
  await expect.poll(openStreams).toBe(0)
  hand.move(live, 'comeBack')
  await expect.poll(openStreams).toBe(1)

  await tap(view, '更多')
  await tap(view, '举报')
  await expect(view.getByText('危险动作')).toBeVisible()
  await expect.poll(() => [openStreams(), live.viewers.has(demoUser.id)]).toEqual([0, false])
  await phone.back()
  await expect.poll(() => [openStreams(), live.viewers.has(demoUser.id)]).toEqual([1, true])
  await expect.poll(played).toBeGreaterThan(0.3)

  await tap(view, '清屏')
  await expect(view.getByPlaceholder('说点什么……')).toBeHidden()
  await tap(view, '退出清屏')
  expect(sockets.open).toBe(1)
  await view.getByRole('button', { name: '退出', exact: true }).click()
  await expect.poll(phone.stack).not.toContain(room)
  await expect
    .poll(() => [openStreams(), sockets.open, live.viewers.has(demoUser.id)])
    .toEqual([0, 0, false])
})

test('a newcomer meets the real-name check, a short balance, the course, a dead network and a kick', async ({
  page,
  phone,
  view,
}) => {
  const sockets = watchSockets(page)
  const live = hand.watchedBy()
  await phone.device({ platform: 'ios' })
  register('13900001111').account.sex = male
  await phone.signIn('13900001111')
  await phone.open(`/${list}`)
  control.next({ method: 'GET', path: `/files/streams/${live.subject.clip}.flv` }, { status: 502 })
  await enterRoom(view)
  await sockets.joined()
  // A stream that broke off is asked for again. The clip's first fetch is slow on a busy machine.
  await expect.poll(openStreams, { timeout: 30_000 }).toBe(1)

  await say(view, '')
  await expect(page.getByText('为了确保您的身份真实性和账号安全')).toBeVisible()
  await page.getByRole('button', { name: '取消' }).click()

  await tap(view, '送礼物')
  await tap(view, '玫瑰')
  await expect(page.getByText('S币余额不足')).toBeVisible()
  await expect(view.getByRole('img', { name: '礼物动画' })).toBeHidden()
  await tap(view, '关闭')

  hand.pushCourse(live)
  await tap(view, '查看详情')
  await expect(view.getByRole('dialog', { name: '课程详情' })).toContainText('40 分钟')
  await phone.back()

  for (let count = 1; count <= 300; count++) hand.remark(live, `第${count}句`, count)
  await expect(view.getByText('第300句')).toBeInViewport()
  expect(await view.getByRole('log').getByRole('paragraph').count()).toBeLessThan(20)
  await view.getByRole('log').hover()
  // For a moment the list holds on to its newest line.
  await expect(async () => {
    await page.mouse.wheel(0, -100_000)
    await expect(view.getByText('第1句')).toBeVisible({ timeout: 500 })
  }).toPass({ timeout: 10_000 })

  await page.evaluate(() => (window.device.online = false))
  await expect(view.getByText('网络不给力,请稍后再试')).toBeVisible()
  await page.evaluate(() => (window.device.online = true))
  await expect.poll(() => sockets.joins).toBe(2)

  const viewer = [...live.viewers].at(-1)!
  hand.kickOut(live, viewer)
  hand.mute(live, viewer)
  await expect(view.getByText('您已被管理员请出直播间')).toBeVisible()
  await page.mouse.click(187, 200)
  await expect.poll(async () => (await phone.stack()).at(-1)).toBe(list)
})

test('a phone that plays nothing before a tap offers one', async ({ page, phone, view }) => {
  // As an iPhone does in its low power mode.
  await page.addInitScript(() => {
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      return event?.type === 'click'
        ? play.call(this)
        : Promise.reject(new DOMException('', 'NotAllowedError'))
    }
  })
  await phone.device({ platform: 'ios' })
  await phone.signIn()
  await phone.open(`/${list}`)
  await enterRoom(view)
  await tap(view, '播放')
  await expect(view.locator('video')).toHaveJSProperty('paused', false)
  await expect(view.getByRole('button', { name: '播放' })).toBeHidden()
})

test('a line whose reply is lost, and which the room never tells, is written once', async ({
  page,
  phone,
  view,
}) => {
  let told = 0
  await page.routeWebSocket(/im\/rooms/, (socket) => {
    socket.connectToServer().onMessage((frame) => {
      if (String(frame).includes('还在吗')) told++
      else socket.send(frame)
    })
  })
  await phone.device({ platform: 'ios' })
  await phone.signIn()
  await phone.open(`/${list}`)
  await enterRoom(view)
  await loseReply(page, sendMsg)
  await say(view, '还在吗')
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  await say(view, '还在吗')
  await expect(view.getByRole('log').getByText('还在吗')).toHaveCount(1)
  expect(told).toBe(1)
})
