import { postCategory } from '../../src/api/community'
import { commentSave } from '../../src/api/community.ts'
import { comment, like } from '../../sandbox/control/community/people.ts'
import { readAll } from '../../sandbox/control/messages/notices.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { commentsReceivedBy } from '../../sandbox/world/community/comments.ts'
import { follow } from '../../sandbox/world/community/follows.ts'
import { publish, removePost } from '../../sandbox/world/community/posts.ts'
import { unreadOf } from '../../sandbox/world/messages/unread.ts'
import { male } from '../../src/api/model.ts'
import { networkOf } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'

test('a comment is read, liked and answered', async ({ page, phone, view }) => {
  readAll()
  const { userId: writer } = comment('这是在哪里练的？')
  await phone.signIn()
  await phone.open('/pages/message/message')
  await tap(view, '评论 1')
  const row = view.getByRole('article').filter({ hasText: '这是在哪里练的？' })
  await expect(row).toContainText('评论了你')
  await tap(row, '赞')
  await expect(row.getByRole('button', { name: '赞' })).toHaveAttribute('aria-pressed', 'true')

  await tap(row, '回复')
  const box = view.getByPlaceholder('回复：')
  await expect(box).toBeFocused()
  await box.press('Enter')
  await expect(page.getByText('请输入内容！')).toBeVisible()
  control.next(commentSave, { refuse: '发言太频繁' })
  await box.fill('就在家里')
  await box.press('Enter')
  await expect(page.getByText('发言太频繁')).toBeVisible()
  await tap(view, '发布')
  await expect(page.getByText('回复成功')).toBeVisible()
  await expect(box).toBeHidden()
  expect(commentsReceivedBy(writer)[0].comment.content).toBe('就在家里')

  await phone.back()
  await expect(view.getByRole('button', { name: '评论', exact: true })).toBeVisible()
})

test('who is not verified gets no reply box', async ({ page, phone, view }) => {
  const number = '13900139000'
  const { account } = register(number)
  // Without a profile its form would come first.
  account.sex = male
  await phone.signIn(number)
  publish(account.id, { content: '第一天' })
  comment('加油', number)
  await phone.open('/subPackages/message/comment')
  await tap(view, '回复')
  await expect(page.getByRole('dialog')).toContainText('实名认证')
  await expect(view.getByPlaceholder('回复：')).toBeHidden()
})

test('a fan is followed back and written to, and one who left is unfollowed', async ({
  page,
  phone,
  view,
}) => {
  for (let fan = 10; fan < 35; fan++) follow(register(`139000000${fan}`).account.id, demoUser.id)
  await phone.signIn()
  await phone.open('/subPackages/message/fans')
  // The dialog is an article too, also while it fades.
  const rows = view.getByRole('main').getByRole('article')
  const rowOf = (name: string) => rows.filter({ hasText: name })
  await expect(rows).toHaveCount(20)
  await rows.last().scrollIntoViewIfNeeded()
  await expect(rowOf('一颗西柚')).toBeVisible()

  await tap(rowOf('山野阿青'), '已关注')
  await tap(page.getByRole('dialog').filter({ hasText: '不再关注该用户？' }), '不再关注')
  await expect(rowOf('山野阿青').getByRole('button', { name: '关注', exact: true })).toBeVisible()

  await rows.last().scrollIntoViewIfNeeded()
  await rowOf('一颗西柚').getByRole('button', { name: '回关' }).click({ trial: true })
  const place = await rowOf('一颗西柚').boundingBox()
  await tap(rowOf('一颗西柚'), '回关')
  await expect(rowOf('一颗西柚').getByRole('button', { name: '聊天' })).toBeVisible()
  await networkOf(page).settle()
  expect(await rowOf('一颗西柚').boundingBox()).toEqual(place)
  await tap(rowOf('一颗西柚'), '聊天')
  await expect.poll(phone.stack).toContain('subPackages/im/imContent')
  expect(unreadOf(demoUser.id).totalFansCount).toBe(0)
})

test('a liked video that is gone opens nothing, and leaves the list', async ({ phone, view }) => {
  readAll()
  const video = publish(demoUser.id, {
    category: postCategory.video,
    list: ['/files/world/clips/run-1.mp4'],
  })
  const { name } = like()
  await phone.signIn()
  await phone.open('/subPackages/message/like')
  const unread = view.getByRole('article').filter({ has: view.page().getByLabel('未读') })
  await expect(unread).toContainText(name)

  await unread.getByText('赞了你的视频').click()
  await expect.poll(phone.stack).toContain('subPackages/community/videoLook')
  expect(await phone.stored('videolist')).toMatchObject([{ id: video.id }])
  const reloaded = view.page().waitForResponse(/userMessage\/list/)
  await phone.back()

  await reloaded
  removePost(demoUser.id, video.id)
  const row = view.getByRole('article').first()
  await row.getByText('赞了你的视频').click()
  await expect(row).not.toContainText(name)
  expect((await phone.stack()).at(-1)).toBe('subPackages/message/like')
})
