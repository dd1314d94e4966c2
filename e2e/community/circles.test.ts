import type { Locator, Page } from '@playwright/test'
import { circleNamed, ownedCircle } from '../../sandbox/control/community/circles.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { announce, dissolve } from '../../sandbox/world/community/circleLife.ts'
import { circlesOf } from '../../sandbox/world/community/circles.ts'
import { allPosts } from '../../sandbox/world/community/posts.ts'
import { dissolutionDazi, getDaziMes, upd } from '../../src/api/circle.ts'
import { doubleTap } from '../finger.ts'
import { rowsOf, say } from '../messages/chat.ts'
import { control, expect, tap, test } from '../phone.ts'

const detailOf = ({ id }: { id: string }) => `/subPackages/community/partnerMes?id=${id}`
const button = (view: Locator | Page, name: string | RegExp) =>
  view.getByRole('button', { name, exact: true })
const openTab = (view: Locator, name: string) => view.getByRole('tab', { name }).click()
const openMembers = (view: Locator) => button(view, /^圈友 \d/).click()
const answer = (page: Page, name: string) => button(page.getByRole('dialog'), name).click()
const isOn = (view: Locator, route: string) =>
  expect(view).toHaveAttribute('data-route', new RegExp(`${route}$`))

/** Somebody whose first run is over. */
const newUser = (number: string, nickName: string, isRealName: 0 | 1 = 1) =>
  Object.assign(register(number).account, { sex: 1, nickName, isRealName })

test('one founds a circle, another joins, talks and clocks in, takes it over and is left', async ({
  page,
  phone,
  secondPhone,
  view,
}) => {
  test.slow()
  const ann = newUser('13900000001', '安安')
  const bo = newUser('13900000002', '阿博')
  await phone.signIn(ann.phone)
  await phone.open('/subPackages/community/myPartner')
  await tap(view, '创建圈子')
  await view.getByLabel('主题：').fill('苏州河晨跑')
  await view.getByLabel('主题描述：').fill('每天六点半')
  await view.getByLabel('圈友人数').fill('010')
  await view.getByRole('radio', { name: '跑步' }).click()
  await tap(view, '添加位置')
  await page.getByRole('radiogroup', { name: '地点' }).getByRole('radio').nth(1).click()
  await button(page, '确定').click()
  await view.getByRole('radio', { name: '私密' }).click()
  await view.getByPlaceholder('请输入四位数字密码').fill('8890')
  await doubleTap(button(view, '发布'))
  await button(view, /苏州河晨跑 我创建的.*1\/10/).click()
  expect(circlesOf(ann.id)).toHaveLength(1)
  await tap(view, '进入群聊')

  const other = await secondPhone(bo.phone)
  const his = other.locator('.page:not([aria-hidden])')
  await other.goto(`/#/pages/community/index`)
  await openTab(his, '圈子')
  const card = his.getByRole('article').filter({ hasText: '苏州河晨跑' })
  await tap(card, '立即加入')
  await expect(his.getByText('您未加入该圈子，不可查看～')).toBeVisible()
  await expect(button(his, '进入群聊')).toBeHidden()
  await tap(his, '立即加入')
  await answer(other, '同意')
  await button(other.getByRole('dialog', { name: /加圈密码/ }), '取消').click()
  await expect(button(his, '立即加入')).toBeFocused()
  await tap(his, '立即加入')
  await answer(other, '同意')
  for (const [code, told] of [
    ['889', '请输入正确的4位数字密码'],
    ['8891', '加圈密码错误'],
    ['8890', '加入成功'],
  ]) {
    await other.getByLabel('加圈密码', { exact: true }).fill(code)
    await answer(other, '确认')
    await expect(other.getByText(told)).toBeVisible()
  }
  await expect(card).toContainText('2/10')
  await expect(button(card, '立即加入')).toBeHidden()

  await card.getByRole('heading').click()
  await tap(his, '签到打卡')
  await expect(button(his, '明日继续打卡')).toBeVisible()
  await tap(his, '进入群聊')
  await say(his, '明早见')
  await expect(rowsOf(view).last()).toContainText('明早见')

  await phone.back()
  await openTab(view, '排行')
  await expect(view.getByRole('listitem')).toHaveText([/1\s*阿博\s*本月已打卡\s*1\s*次/])
  await openMembers(view)
  await tap(view, '管理权转让')
  await view.getByRole('radio', { name: '阿博' }).click()
  await tap(view, '转让')
  await answer(page, '确认')
  await expect(view.getByRole('heading', { level: 1 })).toHaveText('阿博的圈友')
  await expect(button(view, /移除成员|管理权转让|解散圈子/)).toHaveCount(0)
  await tap(view, '退出圈子')
  await answer(page, '确定')
  await isOn(view, 'pages/community/index')

  await other.evaluate(() => window.device.back())
  await expect(button(his, '圈主 阿博')).toBeVisible()
  await button(his, '圈友 1/10').click()
  await tap(his, '解散圈子')
  await answer(other, '确定解散')
  await isOn(his, 'pages/community/index')
  await expect(card).toHaveCount(0)
})

test('the owner writes activities, edits the circle and removes members', async ({
  page,
  phone,
  view,
}) => {
  test.slow()
  const circle = ownedCircle()
  const before = structuredClone(circle)
  for (let n = 0; n < 20; n++) announce(demoUser.id, circle.id, `第${n}次快走`)
  await phone.signIn()
  await phone.open(detailOf(circle))
  await openTab(view, '活动')
  const activities = view.getByRole('article')
  await expect(activities).toHaveCount(20)
  await activities.last().evaluate((last) => last.scrollIntoView())
  await expect(activities).toHaveCount(22)

  await tap(view, '发布活动')
  await view.getByRole('textbox').fill('周六 & 周日 100%')
  await doubleTap(button(view, '完成'))
  await expect(activities.first()).toContainText('周六 & 周日 100%')
  await expect(activities).toHaveCount(20)
  await tap(activities.first(), '编辑活动')
  await expect(view.getByRole('textbox')).toHaveValue('周六 & 周日 100%')
  await view.getByRole('textbox').fill('只在周六')
  await tap(view, '完成')
  await tap(activities.filter({ hasText: '只在周六' }), '删除活动')
  await answer(page, '确定')
  await expect(activities.first()).toContainText('第19次快走')

  await button(view, '更多').first().click()
  await answer(page, '编辑')
  await view.getByLabel('主题：').fill('饭后走一走')
  // The owner is back before the change is saved.
  control.next(upd, { wait: 1000 })
  const sent = page.waitForRequest((request) => request.url().endsWith(upd.path))
  await button(view, '发布').click()
  await sent
  await phone.back()
  await expect(view.getByRole('heading', { name: '饭后走一走' })).toBeVisible()
  expect({ ...circle, activities: [] }).toEqual({
    ...before,
    activities: [],
    subject: '饭后走一走',
  })

  await openMembers(view)
  await tap(view, '移除成员')
  await button(view, '移除').click()
  await expect(page.getByText('请选择要移除的成员')).toBeVisible()
  const all = view.getByRole('checkbox', { name: '全选' })
  await expect(view.getByRole('checkbox')).not.toHaveCount(1)
  await all.click()
  await view.getByRole('checkbox').first().click()
  await expect(all).not.toBeChecked()
  await button(view, '移除').click()
  await answer(page, '确认')
  await isOn(view, 'partnerMement')
  expect(circle.memberIds).toEqual(before.memberIds.slice(0, 2))

  control.next(dissolutionDazi, { refuse: '服务繁忙' })
  await tap(view, '解散圈子')
  await answer(page, '确定解散')
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await expect(button(page, '再想想')).toBeVisible()
})

test('a visitor likes and shares a circle, and joins only under a real name', async ({
  page,
  phone,
  view,
}) => {
  const circle = circleNamed('女生也要举铁')
  const visitor = newUser('13900000001', '安安', 0)
  await phone.signIn(visitor.phone)
  await phone.open(detailOf(circle))
  await tap(view, '点赞圈子')
  await expect(button(view, '点赞圈子')).toHaveText('18')
  await tap(view, '立即加入')
  await answer(page, '同意')
  await expect(page.getByRole('heading', { name: '实名认证' })).toBeVisible()
  await button(page.getByRole('dialog').filter({ hasText: '实名认证' }), '取消').click()
  await expect(button(view, '立即加入')).toBeFocused()

  await tap(view, '更多')
  await expect(button(page, '编辑')).toBeHidden()
  const counted = page.waitForRequest('**/dazi/share')
  await answer(page, '朋友圈')
  expect((await counted).postDataJSON()).toEqual({ daziId: circle.id, shareType: 'wx_moments' })
  const card = await page.evaluate(() => JSON.stringify(window.device.log.at(-1)))
  expect(card).toContain('七七要变强分享了圈子：女生也要举铁')
  expect(card).toContain(`url=sorvek:/${detailOf(circle)}`)

  await doubleTap(button(page, '社区'))
  await expect(view).not.toHaveAttribute('data-route', /partnerMes/)
  const posts = allPosts().filter(({ authorId }) => authorId === visitor.id)
  expect(posts).toMatchObject([{ category: 3, list: circle.pictures }])
})

test('a circle’s page outlasts a backend without an answer, and closes once the circle is gone', async ({
  page,
  phone,
  view,
}) => {
  const circle = circleNamed('滨江夜跑小分队')
  control.next(getDaziMes, { status: 500 })
  await phone.signIn()
  await phone.open(detailOf(circle))
  await expect(button(view, '重新加载')).toBeVisible()
  await expect(page.getByText('该圈子不存在')).toBeHidden()
  control.next(getDaziMes, { refuse: '服务繁忙' })
  await tap(view, '重新加载')
  await expect(view.getByText('服务繁忙')).toBeVisible()
  await tap(view, '重新加载')
  await expect(view.getByRole('article')).toHaveCount(20)

  dissolve(circle.ownerId, circle.id)
  await phone.comeBack()
  await expect(page.getByText('该圈子不存在')).toBeVisible()
  await expect(view).not.toHaveAttribute('data-route', /partnerMes/)
})
