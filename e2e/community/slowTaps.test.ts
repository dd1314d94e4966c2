import type { Locator } from '@playwright/test'
import { post } from '../../sandbox/control/community/people.ts'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { fansOf, isFollowing } from '../../sandbox/world/community/follows.ts'
import { members } from '../../sandbox/world/community/people.ts'
import { followerSave, likeInsert } from '../../src/api/community.ts'
import { giveUp, hold, networkOf } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'

const me = userWith().id
const author = members.find(({ id }) => !isFollowing(me, id))!
const cardWith = (view: Locator, text: string) =>
  view.getByRole('article').filter({ hasText: text })
const button = (view: Locator, name: string) => view.getByRole('button', { name, exact: true })

test.beforeEach(async ({ phone }) => {
  await phone.signIn()
})

test('a slow like shows at once wherever the post is seen, and ends as it was tapped last', async ({
  page,
  phone,
  view,
}) => {
  const liked = post({ content: '正好十个字的一条动态' }, author.name)
  await phone.open('/pages/community/index')
  const card = cardWith(view, '正好十个字')
  const letGo = await hold(page, likeInsert)
  await tap(card, '点赞')
  await expect(button(card, '点赞')).toHaveText('1')
  await card.getByText('正好十个字').click()
  await expect(view).toHaveAttribute('data-route', /trends_img$/)
  await expect(button(view, '点赞')).toHaveText('1')
  letGo()
  await expect.poll(() => liked.likes.length).toBe(1)
  await networkOf(page).settle()
  await expect(button(view, '点赞')).toHaveText('1')

  const letGoAgain = await hold(page, likeInsert)
  await tap(view, '点赞')
  await expect(button(view, '点赞')).toHaveText('0')
  await phone.back()
  await expect(button(card, '点赞')).toHaveText('赞')
  await tap(card, '点赞')
  await expect(button(card, '点赞')).toHaveText('1')
  await tap(card, '点赞')
  letGoAgain()
  await expect.poll(() => liked.likes.length).toBe(0)
  await networkOf(page).settle()
  await expect(button(card, '点赞')).toHaveText('赞')
})

test('a slow follow shows at once, and goes back everywhere when it is refused', async ({
  page,
  phone,
  view,
}) => {
  const posts = ['第一条', '第二条']
  for (const content of posts) post({ content }, author.name)
  await phone.open('/pages/community/index')
  await cardWith(view, '第一条').getByText('第一条').click()
  await expect(view).toHaveAttribute('data-route', /trends_img$/)
  const letGo = await hold(page, followerSave)
  control.next(followerSave, { refuse: '操作太频繁' })
  await tap(view, '关注')
  await expect(button(view, '已关注')).toBeVisible()
  await phone.follow(`/subPackages/coachOrUser/userInfo?id=${author.id}`)
  await expect(view.getByText('粉丝').locator('..')).toHaveText(
    `${fansOf(author.id).length + 1}粉丝`,
  )
  await phone.back()
  await phone.back()
  for (const text of posts) {
    await expect(cardWith(view, text)).toBeVisible()
    await expect(button(cardWith(view, text), '关注')).toBeHidden()
  }
  letGo()
  await expect(page.getByText('操作太频繁')).toBeVisible()
  for (const text of posts) await expect(button(cardWith(view, text), '关注')).toBeVisible()
  expect(isFollowing(me, author.id)).toBe(false)
})

test('a follow that arrives long after it was given up can be ended, and begun anew', async ({
  page,
  phone,
  view,
}) => {
  await phone.open(`/subPackages/coachOrUser/userInfo?id=${author.id}`)
  const arrive = await giveUp(page, followerSave)
  await button(view, '关注').click()
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  await arrive()
  await button(view, '关注').click()
  await button(view, '已关注').click()
  await button(page.locator('body'), '不再关注').click()
  await expect.poll(() => isFollowing(me, author.id)).toBe(false)
  await networkOf(page).settle()
  await button(view, '关注').click()
  await expect.poll(() => isFollowing(me, author.id)).toBe(true)
  await networkOf(page).settle()
  await expect(button(view, '已关注')).toBeVisible()
})
