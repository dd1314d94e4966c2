import type { Locator, Page } from '@playwright/test'
import { leaveSwipes } from '../../sandbox/control/matching/partners.ts'
import { grantRight } from '../../sandbox/control/rewards/rights.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { personNamed, personWith } from '../../sandbox/world/community/people.ts'
import { candidatesFor, decide, swipeOf } from '../../sandbox/world/matching/swipes.ts'
import { drag } from '../finger.ts'
import { pairlinkLike, pairlinkList } from '../../src/api/pairLink.ts'
import { networkOf } from '../network.ts'
import { control, expect, tap, test, type Phone } from '../phone.ts'

const topCard = (view: Locator) => view.getByRole('tabpanel').getByRole('article')
const button = (view: Locator, name: string) => view.getByRole('button', { name, exact: true })
const likes = (name: string) => swipeOf(demoUser.id, personNamed(name).id)?.likes

async function openTab(phone: Phone, view: Locator, name = '搭子') {
  await phone.signIn()
  await phone.open('/pages/community/index')
  await expect(view.getByRole('tab', { name: '上海' })).toBeVisible()
  await view.getByRole('tab', { name }).click()
}

async function dragByMouse(page: Page, ...stops: number[]) {
  await page.mouse.move(180, 300)
  await page.mouse.down()
  for (const x of stops) await page.mouse.move(180 + x, 320, { steps: 3 })
  await page.mouse.up()
}

test('a card follows finger and mouse, leaves beyond 30 % of the width, and turns no tab', async ({
  page,
  view,
  phone,
}) => {
  await page.setViewportSize({ width: 400, height: 812 })
  await openTab(phone, view)
  const card = topCard(view)
  const shift = () => card.evaluate((top) => new DOMMatrix(getComputedStyle(top).transform).e)

  await drag(card, { x: -120, y: 40 }, () => expect.poll(shift).toBe(-120))
  await expect.poll(shift).toBe(0)
  await dragByMouse(page, 120)
  await expect.poll(shift).toBe(0)
  await expect(card).toContainText('夏天的风铃')

  await drag(card, { x: -121 })
  await expect(card).toContainText('陆星河')
  await dragByMouse(page, 121)
  await expect(card).toContainText('乌龙茶少冰')
  await dragByMouse(page, 150, -130)
  // While it flies, the next person can't be swiped unseen.
  await button(view, '喜欢').dispatchEvent('click')
  await expect(card).toContainText('阿拓')
  await expect
    .poll(() => ['夏天的风铃', '陆星河', '乌龙茶少冰', '阿拓'].map(likes))
    .toEqual([false, true, false, undefined])
  await expect(view.getByRole('tab', { selected: true })).toHaveText('搭子')

  await drag(card, { x: 160 })
  await expect(view.getByText('阿拓也喜欢了你')).toBeVisible()
  await tap(view, '进入搭子空间')
  await expect(view.getByText('成为搭子的第1天')).toBeVisible()
  await phone.back()
  await expect(card).toContainText('林间有鹿')
})

test('a card that was thrown without a line comes back, and is swiped once there is one', async ({
  page,
  view,
  phone,
}) => {
  await openTab(phone, view)
  const throwTo = async (verdict: string, next: string) => {
    await button(view, verdict).click()
    await expect(topCard(view)).toContainText(next)
  }
  await expect(topCard(view)).toBeVisible()
  await page.evaluate(() => (window.device.online = false))
  await throwTo('喜欢', '陆星河')
  await expect(page.getByText('网络异常')).toBeVisible()
  await page.evaluate(() => (window.device.online = true))
  await throwTo('不喜欢', '夏天的风铃')
  await button(view, '喜欢').click()
  await expect(view.getByText('夏天的风铃也喜欢了你')).toBeVisible()
  await expect.poll(() => ['陆星河', '夏天的风铃'].map(likes)).toEqual([false, true])
})

test('the last card comes back too', async ({ page, view, phone }) => {
  const ids = candidatesFor(demoUser.id, '310101').map(({ userId }) => userId)
  for (const id of ids.splice(1)) decide(demoUser.id, id, false)
  await openTab(phone, view)
  const { name } = personWith(ids[0])
  await expect(topCard(view)).toContainText(name)
  await page.evaluate(() => (window.device.online = false))
  await button(view, '喜欢').click()
  await expect(page.getByText('网络异常')).toBeVisible()
  await expect(topCard(view)).toContainText(name)
  await page.evaluate(() => (window.device.online = true))
  control.next(pairlinkLike, { refuse: '服务繁忙' })
  await button(view, '喜欢').click()
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await expect(topCard(view)).toContainText(name)
  await button(view, '喜欢').click()
  await expect.poll(() => likes(name)).toBe(true)
})

test('every candidate comes once, and an emptied deck asks again at its next show', async ({
  page,
  view,
  phone,
}) => {
  await page.clock.install()
  grantRight('pair_link')
  const ids = candidatesFor(demoUser.id, '310101').map(({ userId }) => userId)
  // Two full batches and a short one.
  for (const id of ids.splice(22)) decide(demoUser.id, id, false)
  await openTab(phone, view)

  for (const id of ids) {
    await expect(topCard(view)).toContainText(personWith(id).name)
    await button(view, '不喜欢').dispatchEvent('click')
    await page.clock.fastForward(350)
  }
  await expect(view.getByAltText('附近的搭子都看完了')).toBeVisible()

  await page.evaluate(() => (window.device.position = { latitude: 30.2594, longitude: 120.1301 }))
  await phone.comeBack()
  await expect(view.getByRole('tab', { name: '杭州' })).toBeVisible()
  await expect(view.getByAltText('附近的搭子都看完了').or(topCard(view))).toBeVisible()
  await phone.comeBack()
  await expect(topCard(view)).toContainText('钱塘阿树')
})

test('a choice on a profile throws the card, and the limit holds until it is lifted', async ({
  page,
  view,
  phone,
}) => {
  leaveSwipes(2)
  const network = networkOf(page)
  await openTab(phone, view)
  await tap(view, '查看资料')
  await tap(view, '更多')
  await page.getByRole('button', { name: '拉黑' }).click()
  await expect(topCard(view)).toContainText('陆星河')

  await tap(view, '查看资料')
  await expect(view.getByText('下班直奔健身房')).toBeAttached()
  await button(view, '喜欢').click()
  await expect(page.getByText('今日次数已达上限')).toBeVisible()
  expect(['夏天的风铃', '陆星河'].map(likes)).toEqual([false, true])

  await drag(topCard(view), { x: 160 }, () =>
    expect(topCard(view)).toHaveCSS('transform', 'matrix(1, 0, 0, 1, 0, 0)'),
  )
  await tap(view, '查看资料')
  await tap(view, '更多')
  // The right is bought while the phone still waits to hear what is left of the day.
  await page.route(
    `**${pairlinkList.path}*`,
    async (route) => {
      const response = await route.fetch()
      grantRight('pair_link')
      await phone.comeBack()
      await route.fulfill({ response })
    },
    { times: 1 },
  )
  await page.getByRole('button', { name: '拉黑' }).click()
  await expect(topCard(view)).toContainText('阿拓')
  await network.settle()
  await button(view, '不喜欢').click()
  await expect(topCard(view)).toContainText('林间有鹿')
})

test("the day's last like makes a pair, whose screen throws no card that is held", async ({
  page,
  view,
  phone,
}) => {
  leaveSwipes(1)
  for (const name of ['夏天的风铃', '陆星河', '乌龙茶少冰'])
    decide(demoUser.id, personNamed(name).id, false)
  await openTab(phone, view)
  await expect(topCard(view)).toContainText('阿拓')
  control.next(pairlinkLike, { wait: 1500 })
  await button(view, '喜欢').click()
  await expect(topCard(view)).toContainText('林间有鹿')
  await drag(topCard(view), { x: 160 }, () =>
    expect(view.getByText('阿拓也喜欢了你')).toBeVisible(),
  )
  await expect(page.getByText('今日次数已达上限')).toBeHidden()
  await tap(view, '关闭')
  await expect(topCard(view)).toContainText('林间有鹿')
  await expect(topCard(view)).toHaveCSS('transform', 'matrix(1, 0, 0, 1, 0, 0)')
})

test('the drift-note tab counts the notes, reports its use and leads to them', async ({
  page,
  view,
  phone,
}) => {
  const reports: string[] = []
  page.on('request', (call) =>
    reports.push(...(call.postData()?.match(/dong_dong_(look|into)/g) ?? [])),
  )
  await openTab(phone, view, '动动')
  await expect(view.getByRole('tabpanel')).toHaveText(/^\s*[1-9]\d*\s*$/)
  await expect(view.getByRole('tabpanel').locator('svg')).toHaveCount(7)
  await tap(view, '进入动动')
  await expect(view).toHaveAttribute('data-route', 'subPackages/dd/index')
  expect(reports).toEqual(['dong_dong_look', 'dong_dong_into'])
})
