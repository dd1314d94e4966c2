import type { Locator, Page } from '@playwright/test'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { moodsOf, publishMood } from '../../sandbox/world/notes/moods.ts'
import { takeNote, throwNote } from '../../sandbox/world/notes/pool.ts'
import { connectUser, publishNotes } from '../../src/api/driftNotes.ts'
import { seenBy } from '../../src/api/model.ts'
import { pickPhotos, pickVideo } from '../album.ts'
import { doubleTap } from '../finger.ts'
import { holdToTalk, recorded } from '../messages/chat.ts'
import { networkOf } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'

const home = '/subPackages/dd/myHome'
const button = (view: Locator | Page, name: string | RegExp) =>
  view.getByRole('button', { name, exact: true })
const noteWith = (view: Locator, hasText: string) => view.getByRole('article').filter({ hasText })
const textsOf = (view: Locator) => view.getByRole('article').getByRole('paragraph')
const rowOf = (view: Locator, name: string) => view.getByRole('group', { name })
const fieldOf = (view: Locator) => view.getByPlaceholder('此时此刻，想聊些什么呢…')
const toBottom = (view: Locator, hint: string) =>
  view.getByText(hint).evaluate((last) => last.scrollIntoView())

const newUser = (number: string, nickName: string) =>
  Object.assign(register(number).account, { sex: 1, nickName })

test('three visibilities, as the author, a stranger and a follower see them', async ({
  page,
  phone,
  secondPhone,
  view,
}) => {
  test.slow()
  const [ann, bo] = [newUser('13900000001', '安安'), newUser('13900000002', '阿博')]
  const empty = { imgMsg: '', audioMsg: null, audioDuration: null, cityCode: '' }
  throwNote(ann, { ...empty, txtMsg: '扔出去的', pushMoodNote: true })
  takeNote(bo)
  await phone.signIn(ann.phone)
  await phone.open(home)
  for (const visibility of ['所有人可见', '粉丝可见', '仅自己可见']) {
    await button(view, '发布').click()
    await fieldOf(view).fill(`给${visibility.slice(0, -2)}`)
    await tap(view, '所有人可见')
    await view.getByRole('radio', { name: visibility }).click()
    await doubleTap(button(view, '发布'))
    await expect(view.getByRole('article').first()).toContainText(`给${visibility.slice(0, -2)}`)
  }
  await expect(textsOf(view)).toHaveText(['给仅自己', '给粉丝', '给所有人', '扔出去的'])
  await expect(view.getByText(/可见$/)).toHaveText(['仅自己可见', '粉丝可见'])

  const other = await secondPhone(bo.phone)
  const his = other.locator('.page:not([aria-hidden])')
  const network = networkOf(other)
  await other.goto(`/#${home}?userId=${ann.id}`)
  await expect(textsOf(his)).toHaveText(['给所有人', '扔出去的'])
  await expect(button(his, /更多|发布|.*看过我/)).toHaveCount(0)
  await tap(noteWith(his, '给所有人'), '喜欢')
  await expect(button(noteWith(his, '给所有人'), '喜欢')).toHaveText('1')
  await doubleTap(button(his, '关注'))
  await expect(button(his, '已关注')).toBeVisible()
  await network.settle()
  await other.evaluate(() => (window.device.background(), window.device.foreground()))
  await expect(textsOf(his)).toHaveText(['给粉丝', '给所有人', '扔出去的'])

  await phone.comeBack()
  await tap(view, '1 收到的')
  await expect(rowOf(view, '阿博')).toContainText(/喜欢了你的动态 · \d\d:\d\d给所有人/)
  await phone.back()
  await tap(view, '1 看过我')
  await expect(rowOf(view, '阿博')).toContainText('查看了你2次动态')
  await tap(rowOf(view, '阿博'), '更多')
  await tap(page.locator('body'), '删除Ta的全部来访记录')
  await expect(view.getByText('暂无数据')).toBeVisible()
  await phone.back()
  await tap(view, '1 被关注')
  await button(rowOf(view, '阿博'), '关注').click()
  await expect(button(view, '互关')).toBeVisible()
  await tap(rowOf(view, '阿博'), '主页')
  await button(view, '已关注').click()
  await expect(button(view, '关注')).toBeVisible()
  await phone.back()
  await expect(button(rowOf(view, '阿博'), '关注')).toBeVisible()
})

test('a note takes pictures and a video, or a voice in their place', async ({
  page,
  phone,
  view,
}) => {
  test.slow()
  await phone.signIn()
  await phone.open(home)
  await button(view, '发布').click()
  await expect(fieldOf(view)).toBeFocused()
  await button(view, '发布').click()
  await expect(page.getByText('请输入文字、图片、视频或语音')).toBeVisible()
  await tap(view, '表情')
  await tap(view, '💪')
  await tap(view, '添加图片')
  await pickPhotos(page, [1, 2])
  await expect(view.getByRole('img', { name: '图片2' })).toBeVisible()
  await tap(view, '添加图片')
  await button(page, '选择视频').click()
  await pickVideo(page)
  await expect(view.getByRole('img', { name: '视频' })).toBeVisible({ timeout: 30_000 })
  control.next(publishNotes, { refuse: '发布太频繁' })
  await button(view, '发布').click()
  await expect(page.getByText('发布太频繁')).toBeVisible()
  await expect(async () => {
    await button(view, '发布').click()
    await expect(page.getByText('发布成功')).toBeVisible({ timeout: 1000 })
  }).toPass()
  const note = noteWith(view, '💪')
  await expect(note.getByRole('img', { name: /图片/ })).toHaveCount(2)
  await tap(note, '视频')
  await tap(view.getByRole('dialog', { name: '视频' }), '关闭')

  await button(view, '发布').click()
  await tap(view, '添加图片')
  await pickPhotos(page, [3])
  await expect(view.getByRole('img', { name: '图片1' })).toBeVisible()
  await tap(view, '语音')
  await tap(view.getByRole('dialog', { name: '开启麦克风权限' }), '开启权限')
  await holdToTalk(page)
  await recorded(page, 1)
  await page.mouse.up()
  await expect(button(view, /语音 \d+ 秒/)).toBeVisible()
  await button(view, '发布').click()
  await expect(page.getByText('发布成功')).toBeVisible()
  await expect(view.getByText('我的动动')).toBeVisible()
  expect(moodsOf(demoUser.id, demoUser.id).slice(1, 3)).toMatchObject([
    { content: '', medium: [{ mediaType: 2 }] },
    { visibility: 1, medium: [{ mediaType: '0' }, { mediaType: '0' }, { mediaType: '1' }] },
  ])
})

test('the author unfolds, pins, hides and deletes', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open(home)
  const note = noteWith(view, '整整一百天')
  const choose = async (action: string) => {
    await tap(note, '更多')
    await button(page, action).click()
  }
  await expect(note).not.toContainText('别停在这里')
  await tap(note, '展开')
  await expect(note).toContainText('别停在这里。 收起')
  await choose('置顶')
  await expect(note).toContainText('置顶')
  await choose('权限设置')
  await view.getByRole('radio', { name: '仅自己可见' }).click()
  await expect(note).toContainText('仅自己可见')
  await choose('删除')
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(note).toBeHidden()
})

test('no note is skipped after one was unpinned and one deleted', async ({ page, phone, view }) => {
  const author = newUser('13900000001', '安安')
  for (let n = 0; n < 22; n++)
    publishMood(author.id, { content: `第${n}条`, medium: [], visibility: seenBy.everyone })
  moodsOf(author.id, author.id).at(-1)!.isPinned = true
  await phone.signIn(author.phone)
  await phone.open(home)
  for (const action of ['取消置顶', '删除']) {
    await tap(view.getByRole('article').nth(action === '删除' ? 1 : 0), '更多')
    await button(page, action).click()
    await expect(view.getByText('置顶')).toBeHidden()
  }
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(async () => {
    await page.mouse.wheel(0, 5000)
    await expect(view.getByText('没有更多了')).toBeVisible({ timeout: 300 })
  }).toPass()
  await expect(textsOf(view)).toHaveCount(21)
})

test('followers come ten at a time, and unfollowing asks first', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/dd/fans?type=1')
  await expect(view.getByRole('group')).toHaveCount(10)
  await tap(rowOf(view, '小鹿乱撞'), '互关')
  const question = page.getByRole('dialog').filter({ hasText: '是否取消关注？' })
  control.next(connectUser, { refuse: '操作太频繁' })
  await tap(question, '不再关注')
  await expect(page.getByText('操作太频繁')).toBeVisible()
  await tap(rowOf(view, '小鹿乱撞'), '互关')
  await tap(question, '不再关注')
  await expect(button(rowOf(view, '小鹿乱撞'), '关注')).toBeVisible()
  await toBottom(view, '继续上滑')
  await expect(view.getByRole('group')).toHaveCount(3)
})

test('a liker’s home leads to the chat, with the note that is commented on', async ({
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open('/subPackages/dd/likes')
  // More days than one reply holds.
  await expect(rowOf(view, '大力水手Leo').last()).toContainText('在这里记下')
  await expect(view.getByText('没有更多了')).toBeAttached()
  const name = '桃桃不吃糖'
  await tap(rowOf(view, name).first(), name)
  await tap(noteWith(view, '今日份晚餐'), '评论')
  await expect(view).toHaveAttribute('data-route', 'subPackages/dd/imContent')
  await expect(view.getByText('今日份晚餐')).toBeVisible()
})
