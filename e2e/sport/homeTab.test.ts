import type { Locator, Page } from '@playwright/test'
import { endByItself, leavePaused } from '../../sandbox/control/sport/openWorkout.ts'
import { register, userWith } from '../../sandbox/world/account/accounts.ts'
import { openWorkoutOf } from '../../sandbox/world/sport/openWorkout.ts'
import { stepsOn } from '../../sandbox/world/sport/steps.ts'
import { now } from '../../sandbox/world/state.ts'
import { userInfoByAuth } from '../../src/api/account.ts'
import { dietClick, indexPageClick } from '../../src/api/common.ts'
import { getIndexDetails } from '../../src/api/home.ts'
import { male } from '../../src/api/model.ts'
import { locationSubmit } from '../../src/api/pairLink.ts'
import {
  getEndfinish,
  getSportTotal,
  updateSportTarget,
  updateStepTotal,
} from '../../src/api/sport.ts'
import { newcomerPhone, signInNewcomer } from '../orders/newcomer.ts'
import { letPass } from '../network.ts'
import { control, expect, tap, test, type Phone } from '../phone.ts'
import { slideToPause } from './workouts.ts'

const home = 'pages/index/index'
const dashboard = 'subPackages/sport/index'

/** The bodies of the calls that go to these endpoints from now on. */
function callsTo<Body>(page: Page, ...endpoints: { path: string }[]) {
  const bodies: Body[] = []
  page.on('request', (request) => {
    const { pathname } = new URL(request.url())
    if (endpoints.some(({ path }) => path === pathname)) bodies.push(request.postDataJSON())
  })
  return bodies
}

/** The coach tab, with which the app starts, stays open beneath. */
const stands = (phone: Phone, ...routes: string[]) =>
  expect
    .poll(async () => (await phone.stack()).filter((route) => route !== 'pages/coach/index'))
    .toEqual(routes)

const button = (view: Locator, name: string | RegExp) =>
  view.getByRole('button', { name, exact: true }).last()
const figure = (view: Locator, name: string) => view.getByRole('group', { name, exact: true })

/** Through the menu, whose button bears the name of what is shown. */
async function choose(view: Locator, from: string, to: string) {
  await button(view.locator('header:not([inert] *)'), from).click()
  await button(view.getByRole('dialog', { name: '切换数据' }), to).click()
}

test('every entry reports its tap and opens its page', async ({ page, phone, view }) => {
  test.slow()
  const reports = callsTo<{ code: string }>(page, indexPageClick, dietClick)
  await phone.signIn()
  await phone.open(`/${home}`)
  const title = (name: string) => view.getByRole('heading', { name })

  const entries: [Locator, route: string, ...codes: string[]][] = [
    [button(view, '分享'), 'share/index', 'idx_page_share'],
    [button(view, '全部数据'), 'sport/addData', 'idx_page_exercise_consumption'],
    [title('约日程'), 'train/schedule', 'idx_page_schedule'],
    [button(view, '找教练'), 'coachOrUser/coachList', 'idx_page_booked_coach_button'],
    [title('记饮食'), 'food/detail', 'idx_page_food_record'],
    [button(view, '晚餐'), 'food/addFood', 'diet_record', 'idx_page_food_record'],
    [button(view, /^训练课程/), 'train/index', 'idx_page_action_dataset'],
    [button(view, /^3D动作库/), 'action/list', 'idx_page_action_set'],
    [button(view, '跑步'), 'sport/cityRun', 'idx_page_run'],
    [button(view, '徒步'), 'sport/cityRun', 'idx_page_walk'],
    [button(view, '骑行'), 'sport/cityRun', 'idx_page_cycle'],
    [button(view, '能量中心'), 'power/index', 'idx_page_energy_center'],
    [button(view, '身体档案'), 'mine/figure'],
  ]
  const ofTheTab = () =>
    reports.map(({ code }) => code).filter((code) => /^idx_page|^diet_record$/.test(code))
  for (const [entry, route, ...codes] of entries) {
    reports.length = 0
    // The figure's middle lies under the day's figures.
    await entry.click(route === 'mine/figure' ? { position: { x: 280, y: 200 } } : {})
    await stands(phone, home, `subPackages/${route}`)
    await expect.poll(() => ofTheTab().sort()).toEqual(codes)
    await phone.follow(`/${home}`)
    await stands(phone, home)
  }
})

test('a first run, ended from the tab, shows on the tab, its card and the dashboard', async ({
  page,
  phone,
  view,
}) => {
  await signInNewcomer(phone)
  const run = leavePaused({ km: 3.2, minutes: 20 }, userWith(newcomerPhone).id)
  // It counts for the day on which it began, and midnight may be just over.
  run.startedAt = now()
  await phone.device({ permissions: { motion: 'allowed' }, steps: 9000 })
  await phone.open(`/${home}`)
  const question = view.getByText('继续运动吗？')
  await expect(figure(view, '今日运动消耗')).toContainText(/^0千卡/)
  await expect(view.getByText('暂无推荐，需填写身高、体重信息~')).toBeVisible()

  control.next(getEndfinish, { refuse: '系统繁忙' })
  await tap(view, '取消')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(question).toBeVisible()
  await tap(view, '取消')
  await expect(page.getByText('结束运动')).toBeVisible()
  await expect(question).toBeHidden()
  await expect(figure(view, '今日运动消耗')).toContainText(/^[1-9]\d+千卡/)
  const kcal = parseInt(await figure(view, '今日运动消耗').innerText())

  await view.getByRole('tab', { name: '教练推荐' }).click()
  await expect(view.getByText('您还未绑定教练～')).toBeVisible()

  await choose(view, '今日', '跑步')
  await expect(figure(view, '今日跑步')).toContainText(/3\.[12]\d?公里/)
  await expect(figure(view, '消耗')).toContainText(`${kcal}千卡`)
  await expect(figure(view, '累计消耗')).toContainText(`${kcal}.00千卡`)

  await tap(view, '去设置')
  await view.getByRole('radio', { name: /^5/ }).click()
  await tap(view, '确定')
  await expect(view.getByText('每日目标：5公里')).toBeVisible()
  await expect(view.getByText(/离目标还差1\.[78]\d?公里/)).toBeVisible()

  await choose(view, '跑步', '骑行')
  await expect(figure(view, '今日骑行')).toContainText('0.0公里')
  await choose(view, '骑行', '今日')
  await expect(figure(view, '今日骑行')).toBeHidden()

  await phone.follow(`/${dashboard}`)
  await expect(figure(view, '运动消耗')).toContainText(`${kcal}.00千卡`)
  await expect(figure(view, '运动时长')).toContainText('20.00分钟')
  await expect(view.getByText('累计1天，连续1天')).toBeVisible()
  await expect(view.getByText('已达成')).toBeVisible()
  await expect(view.getByText(/-?\d+ ℃ PM \d+/)).toBeVisible()
})

for (const [projectType, route] of [
  [0, 'RealTime'],
  [3, 'RealTreadmill'],
] as const) {
  test(`an open workout goes on in ${route}`, async ({ phone, view }) => {
    const workout = leavePaused({ projectType, minutes: 20 })
    await phone.signIn()
    await phone.open(`/${home}`)
    await tap(view, '确定')
    await stands(phone, home, `subPackages/sport/${route}`)
    await expect(view.getByText(/20:0\d/).first()).toBeVisible()
    expect(openWorkoutOf(userWith().id)).toBe(workout)
  })
}

test('a finish that fails is told on the tab, which then offers the workout again', async ({
  phone,
  view,
}) => {
  leavePaused({ minutes: 20 })
  await phone.signIn()
  await phone.open(`/${home}`)
  await tap(view, '确定')
  await expect(view.getByText(/3\.[12]\d/).first()).toBeVisible()
  await slideToPause(view)
  control.next(getEndfinish, { refuse: '系统繁忙' })
  await tap(view, '结束')
  await stands(phone, home)
  await expect(view.getByText('运动暂时无法结束，数据已保存')).toBeVisible()
  await tap(view, '确定')
  await expect(view.getByText('继续运动吗？')).toBeVisible()
})

test('a workout that ended by itself is told once', async ({ phone, view }) => {
  leavePaused()
  endByItself()
  await phone.signIn()
  await phone.open(`/${home}`)
  const notice = view.getByText('当前运动已停止')
  await expect(notice).toBeVisible()
  await expect(view.getByText('继续运动吗？')).toBeHidden()
  await tap(view, '确定')
  await expect(notice).toBeHidden()
  expect(openWorkoutOf(userWith().id)).toBeUndefined()
})

test('the tab uploads steps while it is shown, the dashboard until it closes', async ({
  page,
  phone,
  view,
}) => {
  const uploads = callsTo<{ sportStep: number }>(page, updateStepTotal)
  await page.clock.install()
  await signInNewcomer(phone)
  await phone.device({ permissions: { motion: 'allowed' }, steps: 1200 })
  await phone.open(`/${home}`)
  await expect(figure(view, '今日步数')).toContainText('1200')

  /** How often a count is uploaded within ten seconds. */
  async function uploadsOf(steps: number) {
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 2000)
    await page.evaluate((count) => (window.device.steps = count), steps)
    await page.clock.runFor(10_000)
    // Once this is answered, every earlier request has been seen.
    await page.evaluate(() => fetch('/'))
    const count = uploads.filter(({ sportStep }) => sportStep === steps).length
    await page.evaluate(() => (window.device.steps += 1))
    await page.clock.resume()
    return count
  }

  control.next(updateStepTotal, { refuse: '系统繁忙' })
  expect(await uploadsOf(1300)).toBe(2)
  await expect(page.getByText('系统繁忙')).toHaveCount(0)
  await expect.poll(() => stepsOn(userWith(newcomerPhone).id)).toBeGreaterThanOrEqual(1300)

  await tap(view, '全部数据')
  await stands(phone, home, 'subPackages/sport/addData')
  expect(await uploadsOf(1400)).toBe(0)

  await phone.follow(`/${dashboard}`)
  await expect(view.getByText('1401步')).toBeVisible()
  await tap(view, '今日排行')
  await stands(phone, home, 'subPackages/sport/addData', dashboard, 'subPackages/sport/ranking')
  expect(await uploadsOf(1500)).toBe(2)

  await phone.back()
  await stands(phone, home, 'subPackages/sport/addData', dashboard)
  await phone.back()
  await stands(phone, home, 'subPackages/sport/addData')
  expect(await uploadsOf(1600)).toBe(0)
})

test('the dashboard explains why it wants to count steps, and then counts', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.store({ typeTabList: { moveType: 1, goalCurrent: 0, goalNumber: 5 } })
  await phone.device({ steps: 2000, batteryExempt: false })
  control.next(getSportTotal, { wait: 1000 })
  await phone.open(`/${dashboard}`)
  await expect(view.getByText('需开启【运动与健身】【通知】 权限')).toBeVisible()
  await phone.back()
  await expect(view.getByText('/8000步')).toBeVisible()
  // The figures came after the sheet was closed, and don't open it again.
  await expect.poll(() => phone.stored('todaySportStepShowLocation')).toBe(false)
  await expect(view.getByRole('dialog')).toBeHidden()

  // Nor does a save that arrives once its page has closed.
  control.next(updateSportTarget, { wait: 1500 })
  await tap(view, '目标设置')
  await tap(view, '保存目标')
  await phone.back()
  await expect(view.getByRole('dialog')).toBeVisible()
  await phone.back()
  await page.waitForResponse(`**${updateSportTarget.path}`)
  await page.waitForResponse(`**${getSportTotal.path}`)
  await expect(view.getByRole('dialog')).toBeHidden()
  await phone.comeBack()
  await tap(view, '继续')
  await page.getByRole('button', { name: '允许' }).click()
  await tap(view, '继续')
  await expect(view.getByText('2000步')).toBeVisible()
  await expect(view.getByRole('dialog')).toBeHidden()
  await expect(view.getByText('已达成')).toBeHidden()
  expect(await phone.stored('typeTabList')).toBeNull()
})

test('the day’s figures are asked for ten times more without an answer, never after a refusal', async ({
  page,
  phone,
  view,
}) => {
  const asked = callsTo(page, getIndexDetails)
  await page.clock.install()
  await phone.signIn()
  control.next(getIndexDetails, { status: 500, times: 11 })
  await phone.open(`/${home}`)
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  const aSecondLater = async () => {
    await page.clock.fastForward(1000)
    await page.evaluate(() => fetch('/'))
    return asked.length
  }
  await expect.poll(aSecondLater, { intervals: [20], timeout: 15_000 }).toBe(11)
  await aSecondLater()
  expect(await aSecondLater()).toBe(11)

  control.next(getIndexDetails, { refuse: '系统繁忙' })
  await phone.comeBack()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await aSecondLater()
  expect(await aSecondLater()).toBe(12)
  await expect(figure(view, '今日运动消耗')).toContainText(/^--千卡/)
})

test('a backend that stays away is not asked every second for ever', async ({
  page,
  phone,
  view,
}) => {
  const asked = callsTo(page, getIndexDetails)
  await page.clock.install()
  await phone.signIn()
  await phone.open()
  await page.route(/\/qen-/, (call) =>
    call.fulfill({ status: 502, headers: { 'X-Mishap': 'planned' } }),
  )
  await phone.follow(`/${home}`)
  await expect(figure(view, '今日运动消耗')).toContainText('--')
  for (let second = 0; second < 40; second++) await letPass(page, 1)
  expect(asked.length).toBeLessThan(20)
})

test('the tab asks where the phone is, and opens the card that a notification chose', async ({
  page,
  phone,
  view,
}) => {
  const places = callsTo(page, locationSubmit)
  await phone.signIn()
  await phone.store({ showQSNSZ: true, linkmenu: '1' })
  await phone.open(`/${home}`)
  await expect(view.getByRole('region', { name: '跑步数据' })).toBeVisible()

  await page.evaluate(() => {
    window.device.forgetPermissions()
    window.device.goTo('杭州')
  })
  await phone.comeBack()
  await tap(view, '开启定位')
  await expect.poll(() => places.at(-1)).toMatchObject({ latitude: 30.2594, cityCode: '330106' })
  expect(await phone.stored('cityCode')).toBe('330106')
  expect(await phone.stored('linkmenu')).toBe('')
  expect(await phone.stored('windowHeight')).toBe('714px')

  // It asks once, and not at every show.
  await page.evaluate(() => window.device.forgetPermissions())
  await Promise.all([page.waitForResponse(`**${getIndexDetails.path}`), phone.comeBack()])
  await expect(view.getByRole('button', { name: '开启定位' })).toBeHidden()
})

test('a profile without a sex leads to its form, an empty one to the login alone', async ({
  page,
  phone,
}) => {
  const { account } = register(newcomerPhone)
  account.sex = male
  await phone.signIn(newcomerPhone)
  await phone.open(`/${home}`)
  await stands(phone, home)

  const profile = `**${userInfoByAuth.path}*`
  await page.route(profile, (route) => route.fulfill({ json: { code: 200, data: {} } }))
  await phone.comeBack()
  await stands(phone, 'subPackages/login/other')
  expect(await phone.stored('invitCode')).toBeNull()

  await page.unroute(profile)
  account.sex = null
  await phone.follow(`/${home}`)
  await stands(phone, 'subPackages/order/orderPersonInfo')
  expect(await phone.stored('invitCode')).toBe('1')
})

test('an iPhone is asked for its steps only once the guidance is over', async ({
  page,
  phone,
  view,
}) => {
  await page.clock.install()
  await phone.signIn()
  await phone.store({ hiddenNewGuidance: false })
  await phone.device({ platform: 'ios', steps: 4321 })
  await phone.open()
  await tap(view, '下一步')
  await expect(view.getByText('在首页看见每一天')).toBeVisible()
  await page.clock.runFor(2000)
  expect(await page.evaluate(() => window.device.permissions.motion)).toBeUndefined()

  await tap(view, '我知道了')
  await expect(view).toHaveAttribute('data-route', 'pages/coach/index')
  expect(await phone.stored('hiddenNewGuidance')).toBe(true)
  await phone.follow(`/${home}`)
  await expect(figure(view, '今日步数')).toContainText('4321')
})
