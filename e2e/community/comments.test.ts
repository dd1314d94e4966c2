import type { Locator } from '@playwright/test'
import { post } from '../../sandbox/control/community/people.ts'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { addComment } from '../../sandbox/world/community/comments.ts'
import { members } from '../../sandbox/world/community/people.ts'
import { publish } from '../../sandbox/world/community/posts.ts'
import { commentSave } from '../../src/api/community.ts'
import { hold, networkOf } from '../network.ts'
import { control, expect, tap, test, type Phone } from '../phone.ts'

const clip = { category: 1 as const, list: ['/files/world/clips/run-1.mp4'] }
const [, other] = members

async function openComments(phone: Phone, view: Locator, id: string) {
  await phone.signIn()
  await phone.open(`/subPackages/community/videoLook?id=${id}&type=0`)
  await tap(view.getByRole('feed').locator('> :not([inert])'), '评论')
  return view.getByRole('dialog', { name: '正文和评论' })
}

const rowWith = (sheet: Locator, text: string) =>
  sheet.getByRole('article').filter({ hasText: text })

test('a user comments, replies, likes and deletes what is their own', async ({
  page,
  view,
  phone,
}) => {
  const { id } = post(clip)
  const { id: threadId } = addComment(other.id, id, `${'长'.repeat(59)}到此`)
  for (let i = 1; i <= 14; i++) addComment(other.id, id, `跟帖${i}。`, threadId)
  const sheet = await openComments(phone, view, id)
  await expect(sheet.getByText('长'.repeat(59), { exact: true })).toBeVisible()
  await expect(sheet.getByText('跟帖')).toHaveCount(3)
  await tap(sheet, '展开更多回复')
  await expect(sheet.getByText('跟帖')).toHaveCount(13)
  await expect(sheet.getByRole('button', { name: '删除' })).toHaveCount(0)

  await tap(rowWith(sheet, '跟帖2。'), '回复')
  await view.getByPlaceholder(`回复：${other.name}`).fill('同意')
  control.next(commentSave, { refuse: '评论太快了' })
  await tap(view, '发布')
  await expect(page.getByText('评论太快了')).toBeVisible()
  await page.keyboard.press('Enter')
  await expect(rowWith(sheet, '回复：同意')).toBeVisible()

  await tap(sheet, '说点好听的...')
  await tap(view, '发布')
  await expect(page.getByText('请输入内容！')).toBeVisible()
  control.next(commentSave, { wait: 500 })
  const field = view.getByPlaceholder('请输入评论')
  await field.fill('真不错')
  await tap(view, '发布')
  // What is typed while it is sent is the next one.
  await page.keyboard.type('还有')
  await expect(sheet.getByRole('article').first()).toContainText('真不错')
  await expect(field).toHaveValue('还有')
  await phone.back()
  await expect(sheet.getByText('共 17 条评论')).toBeVisible()

  await tap(rowWith(sheet, '真不错'), '赞')
  await expect(rowWith(sheet, '真不错').getByRole('button', { name: '赞' })).toHaveText('1')
  await tap(rowWith(sheet, '同意'), '删除')
  await tap(view, '确定')
  await expect(sheet.getByText('共 16 条评论')).toBeVisible()

  await tap(sheet, '点赞')
  await expect(sheet.getByRole('button', { name: '点赞' }).locator('svg')).toBeVisible()
  await phone.back()
  const cell = view.getByRole('feed').locator('> :not([inert])')
  await expect(cell.getByRole('button', { name: '点赞' })).toHaveText('1')
  await expect(cell.getByRole('button', { name: '评论' })).toHaveText('16')
})

test('a comment that is on its way is no beginning of the next reply', async ({
  page,
  view,
  phone,
}) => {
  const { id } = post(clip)
  addComment(other.id, id, '第1楼')
  const sheet = await openComments(phone, view, id)
  const letGo = await hold(page, commentSave)
  await tap(sheet, '说点好听的...')
  await view.getByPlaceholder('请输入评论').fill('真不错')
  await tap(view, '发布')
  await phone.back()
  await tap(rowWith(sheet, '第1楼'), '回复')
  const reply = view.getByPlaceholder(`回复：${other.name}`)
  await expect(reply).toHaveValue('')
  await reply.fill('同意')
  letGo()
  await expect(rowWith(sheet, '真不错')).toBeVisible()
  await expect(reply).toHaveValue('同意')
})

test('whoever writes in a long list of comments stays there, also when others write', async ({
  page,
  view,
  phone,
}) => {
  const { id } = post(clip)
  const floors = Array.from({ length: 20 }, (_, i) => addComment(other.id, id, `第${i + 1}楼`))
  // The user's own reply stands below all of these, of which three are shown until then.
  for (let i = 1; i <= 9; i++) addComment(other.id, id, `第${i}句`, floors[10].id)
  const sheet = await openComments(phone, view, id)
  const rows = sheet.getByRole('article')
  await rows.last().evaluate((row) => row.scrollIntoView())
  await expect(rows).toHaveCount(23)

  addComment(other.id, id, '新楼')
  await tap(rowWith(sheet, '第11楼'), '回复')
  await view.getByPlaceholder(`回复：${other.name}`).fill('同意')
  await tap(view, '发布')
  await expect(rowWith(sheet, '回复：同意')).toBeInViewport()
  await networkOf(page).settle()
  await expect(rowWith(sheet, '回复：同意')).toBeInViewport()
  await expect(rows).toHaveCount(30)

  await tap(sheet, '说点好听的...')
  await view.getByPlaceholder('请输入评论').fill('沙发没了')
  await tap(view, '发布')
  await expect(rows.first()).toContainText('沙发没了')
  await expect(rows.nth(1)).toContainText('新楼')
  await expect(rows).toHaveCount(32)
})

test('an author deletes any comment, and the next page loses none by that', async ({
  view,
  phone,
}) => {
  const { id } = publish(userWith().id, clip)
  for (let i = 1; i <= 12; i++) addComment(other.id, id, `第${i}楼`)
  const sheet = await openComments(phone, view, id)
  await expect(sheet.getByRole('article')).toHaveCount(10)
  await tap(rowWith(sheet, '第12楼'), '删除')
  await tap(view, '确定')
  await expect(sheet.getByRole('article')).toHaveCount(9)
  await rowWith(sheet, '第3楼').evaluate((row) => row.scrollIntoView())
  await expect(sheet.getByRole('article')).toHaveCount(11)
  await expect(sheet.getByText('没有更多评论了')).toBeAttached()
})

test('without a proved name, comments can be read but not written', async ({
  page,
  view,
  phone,
}) => {
  userWith().isRealName = 0
  const sheet = await openComments(phone, view, post(clip).id)
  await expect(sheet.getByText('暂无评论，快抢沙发吧')).toBeVisible()
  await tap(sheet, '写评论')
  await expect(page.getByText('点击同意开始实名认证')).toBeVisible()
  await expect(view.getByRole('textbox')).toHaveCount(0)
  await phone.back()
  await expect(page.getByText('点击同意开始实名认证')).toBeHidden()
  await expect(sheet).toBeVisible()
})
