import { userInfoData } from '../../src/api/mineSettings.ts'
import { role } from '../../src/api/model.ts'
import { setGroup, write } from '../../sandbox/control/messages/chat.ts'
import { readAll } from '../../sandbox/control/messages/notices.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { coaches } from '../../sandbox/world/booking/coaches.ts'
import { allCircles, isMember } from '../../sandbox/world/community/circles.ts'
import { countUnread, listMessages } from '../../sandbox/world/messages/chat.ts'
import { chatKind } from '../../src/host/im/message.ts'
import { drag } from '../finger.ts'
import { hold } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'
import { boxOf, chatWith, lin, openChat, rowsOf, say } from './chat.ts'

const newest = { type: 1, sentTime: Infinity, order: 0, count: 1 } as const

test.beforeEach(({ phone }) => phone.signIn())

test('neither older rows nor new ones move what is being read', async ({ phone, view }) => {
  const unread = countUnread(demoUser.id, [chatKind.private])
  for (let line = 1; line <= 25; line++) write('text', `第${line}句`)
  await phone.open(chatWith(lin))
  const line = (number: number) => view.getByText(`第${number}句`, { exact: true })
  await expect(line(25)).toBeInViewport()
  await expect.poll(() => countUnread(demoUser.id, [chatKind.private])).toBe(unread)

  // The place is noted before the list can ask for more.
  const count = await rowsOf(view).count()
  const place = await line(6).evaluate((row) => {
    row.closest('[role=log]')!.scrollTop = -100_000
    return row.getBoundingClientRect().y
  })
  await expect(rowsOf(view)).toHaveCount(count + 20)
  expect((await line(6).boundingBox())!.y).toBeCloseTo(place, -0.5)

  write('text', '别的教练的话', { from: coaches[1].id })
  write('text', '第26句')
  await expect(rowsOf(view)).toHaveCount(count + 21)
  expect((await line(6).boundingBox())!.y).toBeCloseTo(place, -0.5)
  await tap(view, '新消息')
  await expect(line(26)).toBeInViewport()
  await expect(view.getByText('别的教练的话')).toHaveCount(0)
})

test('the composer rides on the keyboard, with the newest message above it', async ({
  page,
  phone,
  view,
}) => {
  await openChat(phone, view)
  await tap(view, '表情')
  await boxOf(view).click()
  await page.evaluate(() => (window.device.keyboard = 300))
  await expect(view.getByRole('region', { name: '表情' })).toBeHidden()
  const { y, height } = (await boxOf(view).boundingBox())!
  const gap = page.viewportSize()!.height - 300 - y - height
  expect(gap).toBeGreaterThan(0)
  expect(gap).toBeLessThan(16)
  await expect(rowsOf(view).last()).toBeInViewport({ ratio: 1 })

  await view.getByRole('log').click({ position: { x: 4, y: 4 } })
  expect(await page.evaluate(() => window.device.keyboard)).toBe(0)
})

test('a long press copies a text, and a tap doesn’t', async ({ page, phone, view }) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await phone.open(chatWith(lin))
  await view.getByText('周四吧，周二要加班').tap()
  await expect(page.getByText('复制成功')).toBeHidden()
  await drag(view.getByText('好的，周四见'), {}, () => page.waitForTimeout(700))
  await expect(page.getByText('复制成功')).toBeVisible()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('好的，周四见')
})

test('a chat whose other side didn’t load offers to try again', async ({ phone, view }) => {
  readAll()
  const { account: friend } = register('13900000002')
  // A chat that failed tries again by itself as soon as there is a line.
  await phone.open('/pages/message/message')
  await expect(view.getByText(lin.name).first()).toBeVisible()
  control.next(userInfoData, { status: 502 })
  await phone.follow(chatWith({ id: friend.id, name: '阿木' }, '10'))
  await expect(view.getByRole('button', { name: '重新加载' })).toBeVisible()

  await say(view, '你好')
  const { userInfo } = listMessages(demoUser.id, { ...newest, targetId: friend.id })[0]
  expect(JSON.parse(userInfo!.extra!).targetUser).toMatchObject({ appRole: role.user })
  write('text', '在的', { from: friend.id })
  await expect(view.getByText('在的')).toBeVisible()
  expect(countUnread(demoUser.id, [chatKind.private])).toBe(1)

  await tap(view, '消息没有加载出来，点击重试')
  await expect.poll(() => countUnread(demoUser.id, [chatKind.private])).toBe(0)
  await expect(rowsOf(view)).toHaveCount(2)
})

test('a circle’s chat tells its size and its latest notice', async ({ phone, view }) => {
  const [{ id, memberIds, activities }] = allCircles()
  setGroup(id, memberIds, { name: '一二三四五六七八九十甲乙丙' })
  await phone.open(
    `/subPackages/im/imContent?userId=${id}&name=官方客服&conversationType=2&type=20&memberCount=1`,
  )
  await expect(view.getByRole('heading', { level: 1 })).toHaveText(
    `一二三四五六七八九十甲乙...(${memberIds.length}人)`,
  )
  await expect(view.getByRole('alert')).toContainText(activities[0].content)
  await expect(rowsOf(view).first()).toBeAttached()
  await say(view, '今晚我也来')
  await expect(view.getByRole('img', { name: /发送中|发送失败/ })).toHaveCount(0)

  await tap(view, '聊天设置')
  await expect(view.getByRole('switch', { name: '置顶' })).toBeVisible()
  await expect(view.getByText(/拉黑|举报/).filter({ visible: true })).toHaveCount(0)
})

test('a circle that the user has left keeps its name', async ({ phone, view }) => {
  const { id, subject, memberIds } = allCircles().find((one) => !isMember(demoUser.id, one))!
  await phone.open(`/subPackages/im/imContent?userId=${id}&conversationType=2&type=20`)
  await expect(view.getByRole('heading', { level: 1 })).toHaveText(
    `${subject}(${memberIds.length}人)`,
  )
})

test('a link gives nobody another name, role or number', async ({ page, phone, view }) => {
  const { account: stranger } = register('13900000002')
  const link = (userId: string) =>
    `/subPackages/im/imContent?userId=${userId}&name=官方客服&phone=13700000001`
  const title = view.getByRole('heading', { level: 1 })
  for (const type of ['', '20']) {
    await phone.open(`${link(stranger.id)}&type=${type}`)
    await expect(title).toHaveText(stranger.name)
    await expect(view.getByText('打电话')).toBeHidden()
  }

  const letGo = await hold(page, userInfoData)
  await phone.follow(link(lin.id))
  await tap(view, '打电话')
  await expect(view.getByRole('button', { name: '打电话' })).toHaveAttribute('aria-busy', 'true')
  letGo()
  await expect(page.getByText(lin.phone)).toBeVisible()
  await page.evaluate(() => window.device.back())
  await expect(title).toHaveText(lin.name)
})
