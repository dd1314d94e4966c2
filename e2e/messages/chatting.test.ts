import { getNickname } from '../../src/api/message.ts'
import { write } from '../../sandbox/control/messages/chat.ts'
import { register, userWith } from '../../sandbox/world/account/accounts.ts'
import { block } from '../../sandbox/world/account/blocks.ts'
import { listMessages } from '../../sandbox/world/messages/chat.ts'
import { male } from '../../src/api/model.ts'
import { chatKind } from '../../src/host/im/message.ts'
import { pickPhotos, pickVideo } from '../album.ts'
import { networkOf } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'
import { boxOf, chatWith, holdToTalk, lin, openChat, recorded, rowsOf, say } from './chat.ts'

const granted = { camera: 'allowed', album: 'allowed', microphone: 'allowed' } as const

const latestWithLin = () =>
  listMessages(userWith().id, {
    type: chatKind.private,
    targetId: lin.id,
    sentTime: Infinity,
    order: 0,
    count: 1,
  })[0]

test.beforeEach(({ phone }) => phone.signIn())

test('every kind of message reaches the other phone', async ({
  page,
  phone,
  secondPhone,
  view,
}) => {
  test.slow()
  // A link opens nothing for somebody whose first run isn't over.
  register('13900000002').account.sex = male
  const other = await secondPhone('13900000002')
  await other.goto(`/#${chatWith(userWith(), '10')}`, { waitUntil: 'commit' })
  await phone.device({ permissions: granted })
  await phone.open(chatWith(userWith('13900000002'), '10'))
  await expect(view.getByText('还没有消息')).toBeVisible()
  await expect(view.getByText('打电话')).toBeHidden()
  await expect(other.getByText('还没有消息')).toBeVisible({ timeout: 15_000 })
  const arrived = rowsOf(other)

  await boxOf(view).fill('<b>明天</b>见')
  await boxOf(view).press('ArrowLeft')
  await tap(view, '表情')
  for (const key of ['💪', '🔥', '删除', '😀', '发送']) await tap(view, key)
  await expect(arrived.last()).toContainText('<b>明天</b>💪😀见')

  await tap(view, '更多')
  await tap(view, '图片')
  await pickPhotos(page, [1, 2], { asked: false })
  await expect(arrived.getByRole('button', { name: '图片消息' })).toHaveCount(2)
  await expect(arrived.last().locator('img[src^="/storage"]')).toHaveJSProperty('naturalWidth', 1)

  await tap(view, '更多')
  await tap(view, '视频')
  await pickVideo(page)
  // The sandbox starts its painters with the first clip that is asked for.
  await other.getByRole('button', { name: '视频消息' }).click({ timeout: 90_000 })
  const played = () =>
    other.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)
  await expect.poll(played).toBeGreaterThan(0)
  await tap(other.getByRole('dialog', { name: '视频' }), '关闭')

  await tap(view, '更多')
  await tap(view, '位置')
  await page.getByRole('button', { name: '确定' }).click()
  await other.getByRole('button', { name: /\d+号 地图/ }).click()
  await expect.poll(() => other.evaluate(() => window.device.log.at(-1)?.what)).toBe('map')
  await other.evaluate(() => window.device.back())

  await view.getByRole('button', { name: '语音', exact: true }).click()
  await holdToTalk(page)
  await recorded(page, 2)
  await page.mouse.up()
  const voice = other.getByRole('button', { name: /语音 \d+ 秒/ })
  await voice.click()
  await expect(voice).toHaveAttribute('aria-pressed', 'true')
  await expect(voice).toHaveAttribute('aria-pressed', 'false', { timeout: 10_000 })
  await expect(other.getByText('语音播放失败')).toBeHidden()

  await say(other.locator('.page:not([aria-hidden])'), '都收到了')
  await expect(rowsOf(view).last()).toContainText('都收到了')
  await expect(rowsOf(view)).toHaveCount(7)
  await expect(view.getByRole('img', { name: /发送中|发送失败/ })).toHaveCount(0)
})

test('a text written without a network leaves with it, and one that is refused shows its mark', async ({
  page,
  phone,
  view,
}) => {
  await openChat(phone, view)
  await say(view, '周四见')
  await expect.poll(() => latestWithLin().pushOptions?.pushTitle).toBe('小满（周四晚）')

  await page.evaluate(() => (window.device.online = false))
  await say(view, '还在吗')
  const waits = rowsOf(view).last().getByRole('img', { name: '发送中' })
  await expect(waits).toBeVisible()
  await page.evaluate(() => (window.device.online = true))
  await expect(waits).toBeHidden()
  expect(latestWithLin().text).toBe('还在吗')
  await expect(rowsOf(view)).toHaveCount(22)

  block(lin.id, 'chat', userWith())
  await say(view, '怎么不回')
  await expect(rowsOf(view).last().getByRole('img', { name: '发送失败' })).toBeVisible()
})

test('without an account in the chat service the text stays in the box', async ({
  page,
  phone,
  view,
}) => {
  await phone.store({ rongCloudToken: '' })
  await phone.open(chatWith(lin))
  await expect(view.getByText('消息没有加载出来')).toBeVisible()
  await boxOf(view).fill('在吗')
  await boxOf(view).press('Enter')
  await expect(page.getByText('createTextMessage 失败')).toBeVisible()
  await expect(boxOf(view)).toHaveValue('在吗')
})

test('a text stands in the chat at once, whatever its notification still has to know', async ({
  page,
  phone,
  view,
}) => {
  control.next(getNickname, { wait: 3000, refuse: '服务繁忙', times: 9 })
  await openChat(phone, view)
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 1000)
  // A second press of the key comes too soon for another text.
  for (const text of ['  ', '第一句', '第二句']) {
    await boxOf(view).fill(text)
    await boxOf(view).press('Enter')
  }
  await expect(rowsOf(view)).toHaveCount(21)
  await expect(rowsOf(view).last()).toContainText('第一句')
  await expect(boxOf(view)).toHaveValue('第二句')
  await page.clock.runFor(500)
  await boxOf(view).press('Enter')
  await expect(rowsOf(view).last()).toContainText('第二句')
})

test('no notification of a user is left after the sign-out, and one that comes late opens nothing', async ({
  page,
  phone,
  view,
}) => {
  const leave = () => page.evaluate(() => window.device.background())
  await phone.open()
  await phone.follow('/subPackages/mine/setup/index')
  await expect(view.getByRole('button', { name: '退出登录' })).toBeVisible()
  await leave()
  write('text', '体检报告我看过了')
  const notice = page.getByRole('button', { name: '体检报告我看过了' })
  await expect(notice).toBeVisible()
  await page.evaluate(() => window.device.foreground())
  await tap(view, '退出登录')
  await expect.poll(phone.stack).toEqual(['subPackages/login/other'])
  await leave()
  await expect(notice).toBeHidden()

  await page.evaluate(() => window.device.notifyOf('26'))
  await page.getByRole('button', { name: '您有一条新通知' }).click()
  await expect(page.getByRole('button', { name: '一键登录' })).toBeVisible()
  await networkOf(page).settle()
  expect(await phone.stack()).toEqual(['subPackages/login/other'])
})

test('a recording is sent unless it is too short, given up, or its page closes', async ({
  page,
  phone,
  view,
}) => {
  await phone.open()
  await phone.follow(chatWith(lin))
  await view.getByRole('button', { name: '语音', exact: true }).click()
  await tap(view.getByRole('dialog', { name: '开启麦克风权限' }), '开启权限')

  // The finger is gone before the microphone is open.
  await tap(view, '按住说话')
  await expect(page.getByText('录音时间太短')).toBeVisible()

  let moveUp = await holdToTalk(page)
  await recorded(page, 1)
  await moveUp(110)
  await expect(page.getByRole('timer')).toContainText('松开手指 取消发送')
  await page.mouse.up()

  moveUp = await holdToTalk(page)
  await moveUp(110)
  await moveUp(90)
  await recorded(page, 1)
  await page.mouse.up()
  await expect(view.getByRole('button', { name: /语音 \d+ 秒/ })).toHaveCount(1)
  await expect.poll(() => latestWithLin().messageType).toBe(3)
  const sent = latestWithLin()

  await holdToTalk(page)
  await recorded(page, 1)
  await phone.back()
  await page.mouse.up()
  await phone.follow(chatWith(lin))
  await expect(view.getByRole('button', { name: /语音 \d+ 秒/ })).toHaveCount(1)
  expect(latestWithLin()).toEqual(sent)
})

test('on Android a sheet explains the camera before the system asks', async ({
  page,
  phone,
  view,
}) => {
  await phone.open(chatWith(lin))
  await tap(view, '更多')
  await tap(view, '图片')
  await tap(view.getByRole('dialog', { name: '开启相机权限' }), '开启权限')
  await pickPhotos(page, [3])
  await expect(view.getByRole('button', { name: '图片消息' })).toHaveCount(1)
})
