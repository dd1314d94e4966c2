import type { Locator, Page } from '@playwright/test'
import { couponNotice, write } from '../../sandbox/control/messages/chat.ts'
import { readAll } from '../../sandbox/control/messages/notices.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { coaches } from '../../sandbox/world/booking/coaches.ts'
import { countUnread, listMessages } from '../../sandbox/world/messages/chat.ts'
import { chatKind, messageKind } from '../../src/host/im/message.ts'
import { pickPhotos } from '../album.ts'
import { test } from '../line.ts'
import { expect, tap } from '../phone.ts'
import { chatWith, holdToTalk, lin, openChat, recorded, rowsOf, say } from './chat.ts'

test.beforeEach(({ phone }) => phone.signIn())

/** What 林知远 and the user wrote last, the newest first. */
const heard = (count: number) =>
  listMessages(lin.id, {
    type: chatKind.private,
    targetId: demoUser.id,
    sentTime: Infinity,
    order: 0,
    count,
  })
const lastHeard = (count: number) => heard(count).map(({ text }) => text)

async function sendPhoto(page: Page, view: Locator) {
  await tap(view, '更多')
  await view.getByRole('button', { name: '图片', exact: true }).click()
  await pickPhotos(page, [1], { asked: false })
}

/** How many files wait on the phone for their way into a chat. */
const keptFiles = (page: Page) =>
  page.evaluate(async () => (await (await caches.open('chats')).keys()).length)

test('an open chat has missed nothing once the network is back, nor has a coupon', async ({
  page,
  phone,
  view,
  line,
}) => {
  await openChat(phone, view)
  write('text', '听得到吗')
  await expect(rowsOf(view).last()).toContainText('听得到吗')

  await line.lose()
  for (const text of ['第一句', '第二句']) write('text', text)
  couponNotice()
  for (const text of ['我在电梯里', '马上到']) await say(view, text)
  await expect(view.getByRole('img', { name: '发送中' })).toHaveCount(2)
  await line.comeBack()
  await expect(view.getByText('第一句')).toBeVisible()
  await expect(view.getByText('第二句')).toBeVisible()
  await expect(page.getByText('恭喜您获得优惠券')).toBeVisible()
  await expect(view.getByRole('img', { name: /发送中|发送失败/ })).toHaveCount(0)
  expect(lastHeard(2)).toEqual(['马上到', '我在电梯里'])
})

test('a coach of the list is called without a line, too', async ({ page, phone, view, line }) => {
  write('text', '周四见')
  await phone.open('/pages/message/message')
  const row = view.getByRole('listitem').filter({ hasText: '周四见' })
  await expect(row).toBeVisible()
  await line.lose()
  await row.click()
  await tap(view, '打电话')
  await expect(page.getByText(lin.phone)).toBeVisible()
})

test('what is written on a silent line stands in a chat that is still on its way', async ({
  phone,
  view,
  line,
}) => {
  await openChat(phone, view)
  await phone.back()
  line.hush()
  await phone.follow(chatWith(lin))
  await expect(view.getByRole('status', { name: '正在加载' })).toBeVisible()
  await say(view, '听得到吗')
  await expect(view.getByRole('status', { name: '正在加载' })).toBeVisible()
  line.speak()
  await expect(rowsOf(view)).toHaveCount(20, { timeout: 30_000 })
  await expect(rowsOf(view).last()).toContainText('听得到吗')
})

test('what was written without a line arrives after a new start, once and in order', async ({
  phone,
  view,
  line,
}) => {
  await openChat(phone, view)
  await line.lose()
  for (const text of ['我在电梯里', '马上到']) await say(view, text)
  const stillStands = async () => {
    await phone.follow(chatWith(lin))
    await expect(view.getByText('消息没有加载出来')).toBeVisible()
    await expect(rowsOf(view)).toHaveText([/我在电梯里/, /马上到/])
    await expect(view.getByRole('img', { name: '发送中' })).toHaveCount(2)
  }
  await phone.back()
  await stillStands()
  await phone.reload()
  await expect(view.getByRole('button', { name: '消息' })).toBeVisible()
  await stillStands()
  const [before] = lastHeard(1)
  await line.comeBack()
  await expect.poll(() => lastHeard(3)).toEqual(['马上到', '我在电梯里', before])
  await expect(rowsOf(view)).toHaveCount(20)
  await expect(rowsOf(view).last()).toContainText('马上到')
  await expect(view.getByRole('img', { name: /发送中|发送失败/ })).toHaveCount(0)
})

test('a picture and a recording outlive the app on their way, arrive once, and end with the login', async ({
  page,
  phone,
  view,
}) => {
  let isHeld = true
  let held: (() => void)[] = []
  await page.routeWebSocket(/im\/messages/, (socket) => {
    const service = socket.connectToServer()
    socket.onMessage((frame) => {
      const isFile = typeof frame !== 'string' || frame.includes('"ask":"store"')
      if (isHeld && isFile) held.push(() => service.send(frame))
      else service.send(frame)
    })
  })
  await phone.device({
    permissions: { camera: 'allowed', album: 'allowed', microphone: 'allowed' },
  })
  const waiting = view.getByRole('img', { name: '发送中' })
  const sendPicture = () => sendPhoto(page, view)
  const kept = () => keptFiles(page)

  await openChat(phone, view)
  await sendPicture()
  await view.getByRole('button', { name: '语音', exact: true }).click()
  await holdToTalk(page)
  await recorded(page, 1)
  await page.mouse.up()
  await expect(waiting).toHaveCount(2)
  await expect.poll(kept).toBe(2)
  const [before] = heard(1)

  held = []
  await phone.reload()
  await phone.follow(chatWith(lin))
  await expect(waiting).toHaveCount(2)
  await expect(rowsOf(view)).toHaveCount(22)
  isHeld = false
  for (const send of held) send()
  await expect(waiting).toHaveCount(0)
  expect(heard(3).map(({ messageType }) => messageType)).toEqual([
    messageKind.voice,
    messageKind.picture,
    before.messageType,
  ])
  await expect(rowsOf(view)).toHaveCount(22)

  isHeld = true
  await sendPicture()
  await phone.back()
  await phone.follow(chatWith(lin))
  await expect(waiting).toHaveCount(1)
  await phone.follow('/subPackages/mine/setup/index')
  await tap(view, '退出登录')
  await expect.poll(phone.stack).toEqual(['subPackages/login/other'])
  await expect.poll(kept).toBe(0)
})

test('what is unsent when the login has expired is gone from the phone, before the chats are there', async ({
  page,
  phone,
  view,
  line,
}) => {
  await phone.device({ permissions: { camera: 'allowed', album: 'allowed' } })
  await openChat(phone, view)
  await line.lose()
  await say(view, '体检报告在这')
  await sendPhoto(page, view)
  await expect.poll(() => keptFiles(page)).toBe(1)
  const isStored = () => page.evaluate(() => JSON.stringify(localStorage).includes('体检报告'))
  expect(await isStored()).toBe(true)

  await page.route('**/assets/engine-*.js', (route) => route.abort())
  await page.evaluate(() => (localStorage['app:token'] = '"expired"'))
  await phone.reload()
  await line.comeBack()
  await expect.poll(phone.stack).toEqual(['subPackages/login/other'])
  await expect.poll(() => keptFiles(page)).toBe(0)
  expect(await isStored()).toBe(false)
})

test('an app that starts without a network has its chats as soon as there is one', async ({
  phone,
  view,
  page,
}) => {
  readAll()
  await phone.open('/pages/message/message')
  await expect(view.getByText('滨江夜跑小分队')).toBeVisible()
  await page.evaluate(() => (window.device.online = false))
  await phone.reload()
  await view.getByRole('button', { name: '消息' }).click()
  await expect(view.getByRole('button', { name: '重新加载' }).first()).toBeVisible()
  await page.evaluate(() => (window.device.online = true))
  await expect(view.getByText('滨江夜跑小分队')).toBeVisible()

  await page.evaluate(() => (window.device.online = false))
  await phone.follow(chatWith(lin))
  await expect(view.getByText('消息没有加载出来')).toBeVisible()
  await page.evaluate(() => (window.device.online = true))
  await expect(rowsOf(view)).toHaveCount(20)
})

test('what arrives under another page stays unread until the chat is in sight', async ({
  page,
  phone,
  view,
}) => {
  const unread = () => countUnread(demoUser.id, [chatKind.private])
  await openChat(phone, view)
  await expect.poll(unread).toBeGreaterThanOrEqual(0)
  const before = unread()
  await phone.follow(chatWith(coaches[1]))
  await expect(view.getByRole('heading', { name: coaches[1].name })).toBeVisible()
  write('text', '明天见')
  await expect.poll(unread).toBe(before + 1)
  await phone.back()
  await expect(view.getByText('明天见')).toBeVisible()
  await expect.poll(unread).toBe(before)

  // The same in the background. The notification leads back to the open chat, not to a second one.
  const stack = await phone.stack()
  await page.evaluate(() => window.device.background())
  write('text', '带上水杯')
  await page.getByRole('button', { name: '带上水杯' }).click()
  await expect.poll(unread).toBe(before)
  expect(await phone.stack()).toEqual(stack)
})

test('a message whose answer was lost has arrived, and is reported once', async ({
  page,
  phone,
  view,
}) => {
  const reports: string[] = []
  page.on('request', (sent) => {
    if (sent.postData()?.includes('booked_coach_im_send')) reports.push(sent.url())
  })
  let isLost = false
  await page.routeWebSocket(/im\/messages/, (socket) => {
    const service = socket.connectToServer()
    let sent: number | undefined
    socket.onMessage((frame) => {
      const { id, ask } = JSON.parse(String(frame)) as { id: number; ask: string }
      if (ask === 'send') sent = id
      service.send(frame)
    })
    service.onMessage((frame) => {
      const { id } = JSON.parse(String(frame)) as { id?: number }
      if (isLost || id === undefined || id !== sent) return socket.send(frame)
      isLost = true
      void socket.close()
    })
  })
  await openChat(phone, view, '&source=coachHome')
  await say(view, '到了吗')
  await expect.poll(() => reports.length).toBe(1)
  await expect(view.getByRole('img', { name: /发送中|发送失败/ })).toBeHidden()
  await phone.comeBack()
  await expect(rowsOf(view)).toHaveCount(21)
})
