import type { Locator } from '@playwright/test'
import { giveProfile } from '../../sandbox/control/matching/partners.ts'
import { workOutToday } from '../../sandbox/control/posters/day.ts'
import { demoUser, userWith } from '../../sandbox/world/account/accounts.ts'
import { addTarget, pairsOf } from '../../sandbox/world/matching/pairs.ts'
import { ownProfile } from '../../sandbox/world/matching/profiles.ts'
import { like } from '../../sandbox/world/matching/swipes.ts'
import { updSportTarget } from '../../src/api/pairLink.ts'
import { outdoorRun } from '../../src/api/sports.ts'
import { signedIn, storeFirst } from '../../tools/signedIn.ts'
import { pickPhotos } from '../album.ts'
import { newcomerPhone, signInNewcomer } from '../orders/newcomer.ts'
import { control, expect, tap, test } from '../phone.ts'

const choose = (view: Locator, name: string) =>
  view.getByRole('radio', { name, exact: true }).click()
const sport = (view: Locator, name: string) => view.getByRole('checkbox', { name })

test('a newcomer writes a profile in two steps, gets a deck, and edits it', async ({
  page,
  view,
  phone,
}) => {
  await signInNewcomer(phone)
  // It tells the age and the star sign.
  userWith(newcomerPhone).idCard = userWith().idCard
  await phone.open('/pages/community/index')
  await view.getByRole('tab', { name: '搭子' }).click()
  await tap(view, '完善资料，立即寻找搭子')
  await tap(view, '下一步')
  await expect(page.getByText('请编辑完整的资料')).toBeVisible()

  await tap(view, '添加健身照')
  await pickPhotos(page, [3, 1, 2])
  await expect(view.getByText('（3/9)')).toBeVisible()
  await expect(view.getByRole('button', { name: /添加.+照/ })).toHaveText(['生活照'])
  const photos = await view
    .getByAltText(/^图片/)
    .evaluateAll((all) => all.map((img) => img.getAttribute('src')))
  for (const name of ['跑步', '瑜伽', '游泳', '拳击']) await sport(view, name).click()
  await expect(page.getByText('最多可选3项')).toBeVisible()
  await choose(view, '每天都练')
  await choose(view, '新手入门')
  await tap(view, '下一步')
  await choose(view, '不限')
  await choose(view, '水平相当')
  await tap(view, '完成')
  await expect(page.getByText('请完善资料')).toBeVisible()
  await choose(view, '结交朋友')
  await tap(view, '完成')
  await expect(view.getByRole('tabpanel').getByRole('article')).toContainText('夏天的风铃')
  const profile = ownProfile(userWith(newcomerPhone).id)
  expect(profile.showPhotoList).toEqual(photos)

  await tap(view, '我的搭子')
  await expect(view.getByText(/^\d\d岁\/..座\/上海市$/)).toBeVisible()
  await tap(view, '编辑资料')
  await expect(view.getByRole('checkbox', { checked: true })).toHaveText(['跑步', '瑜伽', '游泳'])
  await expect(view.getByRole('radio', { name: '不限' })).toBeChecked()
  await tap(view, '删除图片2')
  await tap(view, '保存')
  await expect(view).toHaveAttribute('data-route', 'subPackages/match/myHome')
  expect(profile.showPhotoList).toEqual([photos[0], photos[2]])
})

test('two users pair, share a target, see one’s run on both sides, and part', async ({
  page,
  view,
  phone,
  browser,
  baseURL,
}) => {
  // Two apps, one after the other.
  test.slow()
  await signInNewcomer(phone)
  giveProfile(newcomerPhone)
  const newcomer = userWith(newcomerPhone)
  like(demoUser.id, newcomer.id)
  await phone.open('/subPackages/match/myHome')
  await tap(view, '喜欢我')
  await tap(view, '苏小满')
  await view.getByRole('button', { name: '喜欢', exact: true }).click()
  await expect(view.getByText('苏小满也喜欢了你')).toBeVisible()
  await tap(view, '关闭')
  await expect(view.getByText('暂无数据')).toBeVisible()
  await phone.back()
  await tap(view, '进入搭子空间')

  await tap(view, '今日目标')
  await view.getByRole('textbox').fill('0')
  await tap(view, '确认')
  await expect(page.getByText('请输入大于0的目标距离')).toBeVisible()
  await choose(view, '5.00')
  await view.getByRole('button', { name: '确认' }).press('Enter')
  await expect(view.getByRole('group', { name: newcomer.nickName })).toHaveText(
    /0\.00公里\s*，去跑步/,
  )
  const reached = `${workOutToday(outdoorRun.projectType, newcomerPhone).km.toFixed(2)}公里(已达成)`
  await phone.comeBack()
  await expect(view.getByRole('group', { name: newcomer.nickName })).toContainText(reached)

  const other = await browser.newPage()
  await other.addInitScript(() => localStorage.setItem('device', '{"permissionAnswer":"allow"}'))
  await storeFirst(other, await signedIn(baseURL!))
  await other.goto(`${baseURL}/#/subPackages/match/space?id=${pairsOf(newcomer.id)[0].id}`)
  await expect(other.getByRole('group', { name: newcomer.nickName })).toHaveText(
    newcomer.nickName + reached,
  )
  await other.getByRole('button', { name: '更多' }).click()
  await other.getByRole('button', { name: '解除关系' }).click()
  await expect.poll(() => pairsOf(newcomer.id)).toEqual([])
  await other.close()
  await phone.comeBack()
  await expect(view.getByText('搭子关系不存在或已解除')).toBeVisible()
  await expect(view.getByRole('button', { name: '更多' })).toBeHidden()
  await phone.back()
  await tap(view, '去找搭子')
  await expect(view.getByRole('tab', { name: '搭子', selected: true })).toBeVisible()
})

test('the space goes back through all its days, changes targets and opens records', async ({
  page,
  view,
  phone,
}) => {
  const [pair] = pairsOf(demoUser.id)
  addTarget(pair, { sportType: 2, sportValue: 12, targetType: 1 })
  await phone.signIn()
  await phone.open(`/subPackages/match/space?id=${pair.id}`)
  const days = view.getByRole('main').getByRole('region')
  await expect(days).toHaveCount(7)
  await expect(view.getByRole('button', { name: '，去' })).toHaveText(['，去跑步', '，去骑行'])

  await days.first().getByRole('button', { name: '管理目标' }).last().click()
  await page.getByRole('button', { name: '编辑' }).click()
  await expect(view.getByRole('radio', { checked: true })).toHaveText(['骑行'])
  await view.getByRole('textbox').fill('15')
  await expect(view.getByRole('radio', { checked: true })).toHaveText(['骑行', '15.00'])
  // The user is back before the change is saved.
  control.next(updSportTarget, { wait: 1000 })
  await tap(view, '确认')
  await phone.back()
  await expect(days.first()).toContainText('骑行 15公里')
  await expect(days).toHaveCount(7)
  await tap(days.nth(1), '管理目标')
  await page.getByRole('button', { name: '删除' }).click()
  await expect(days.nth(1)).toContainText('今日目标')

  await view.getByRole('tab', { name: '运动记录' }).click()
  const record = view.getByRole('listitem').filter({ hasText: '桃桃不吃糖' }).first()
  await tap(record, '点赞')
  await expect(record.getByRole('button', { pressed: true })).toBeVisible()
  await tap(record, '桃桃不吃糖')
  await expect(view).toHaveAttribute('data-route', 'subPackages/sport/endInfo')
  await expect(view.getByText('桃桃不吃糖')).toBeVisible()
})
