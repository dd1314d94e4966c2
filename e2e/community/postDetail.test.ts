import { postCategory } from '../../src/api/community'
import { followEachOther, post } from '../../sandbox/control/community/people.ts'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { isFollowing } from '../../sandbox/world/community/follows.ts'
import { setLiked } from '../../sandbox/world/community/likes.ts'
import { members } from '../../sandbox/world/community/people.ts'
import { publish } from '../../sandbox/world/community/posts.ts'
import { seenBy } from '../../src/api/model.ts'
import { newcomerPhone, signInNewcomer } from '../orders/newcomer.ts'
import { expect, tap, test } from '../phone.ts'

const detail = (id: string) => `/subPackages/community/trends_img?id=${id}`

test('what a reader does on a post shows on its card', async ({ view, phone }) => {
  const me = userWith().id
  const author = members.find(({ id }) => isFollowing(me, id))!
  const list = [1, 2, 3].map((n) => `/files/world/posts/meal-${n}.jpg`)
  const meals = post({ content: '今天的三餐', list }, author.name)
  for (const { id } of members.slice(-8)) setLiked(id, meals, true)
  await phone.signIn()
  await phone.open('/pages/community/index')
  const card = view.getByRole('article').filter({ hasText: '今天的三餐' })
  await card.getByText('今天的三餐').click()

  await expect(view.getByText('8人点赞')).toBeVisible()
  await expect(view.getByRole('group', { name: '点赞的人' }).locator('img')).toHaveCount(5)
  await phone.swipe(320, 60)
  await expect(view.getByText('2/3')).toBeVisible()
  await tap(view, '点赞')
  await expect(view.getByText('9人点赞')).toBeVisible()
  await tap(view, '说点好听的...')
  await view.getByPlaceholder('请输入评论').fill('看饿了')
  await tap(view, '发布')
  await expect(view.getByText('共 1 条评论')).toBeVisible()

  await tap(view, '已关注')
  await tap(view, '不再关注')
  await expect(view.getByRole('button', { name: '关注', exact: true })).toBeVisible()
  await expect.poll(() => isFollowing(me, author.id)).toBe(false)

  await tap(view, '返回')
  await expect(card.getByRole('button', { name: '点赞' })).toHaveText('9')
  await expect(card.getByRole('button', { name: '评论' })).toHaveText('1')
  await expect(card.getByRole('button', { name: '关注' })).toBeVisible()
})

test('a comment on a video counts on its card', async ({ view, phone }) => {
  post({ category: postCategory.video, content: '跑起来', list: ['/files/world/clips/run-1.mp4'] })
  await phone.signIn()
  await phone.open('/pages/community/index')
  const card = view.getByRole('article').filter({ hasText: '跑起来' })
  await card.getByText('跑起来').click()
  await tap(view.getByRole('feed').locator('> :not([inert])'), '说点好听的…')
  await view.getByPlaceholder('请输入评论').fill('加油')
  await tap(view, '发布')
  await expect(view.getByPlaceholder('请输入评论')).toBeHidden()
  await phone.back()
  await expect(view).toHaveAttribute('data-route', 'pages/community/index')
  await expect(card.getByRole('button', { name: '评论' })).toHaveText('1')
})

test('an own post is deleted without a question, and leaves the square', async ({
  page,
  view,
  phone,
}) => {
  publish(userWith().id, { content: '发错了' })
  await phone.signIn()
  await phone.open('/pages/community/index')
  await view.getByRole('article').getByText('发错了').click()
  await tap(view, '更多')
  await expect(view.getByRole('button', { name: /关注|举报|不喜欢/ })).toHaveCount(0)
  await tap(view, '删除')
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(view).toHaveAttribute('data-route', 'pages/community/index')
  await expect(view.getByText('发错了')).toHaveCount(0)
})

test('a post for followers is hidden from a stranger, also by its id, until they follow', async ({
  view,
  phone,
}) => {
  const { id } = publish(userWith().id, { content: '只说给粉丝听', visibility: seenBy.followers })
  await signInNewcomer(phone)
  await phone.open('/pages/community/index')
  await expect(view.getByRole('article')).toHaveCount(20)
  await expect(view.getByText('只说给粉丝听')).toHaveCount(0)
  await phone.follow(detail(id))
  await expect(view.getByText('这条动态已删除，或作者未公开')).toBeVisible()

  followEachOther(newcomerPhone)
  await phone.comeBack()
  await expect(view.getByText('只说给粉丝听')).toBeVisible()
})
