import dayjs from 'dayjs'
import { leavePaused } from '../../sandbox/control/sport/openWorkout.ts'
import { addWorkout } from '../../sandbox/control/sport/records.ts'
import { register, userWith } from '../../sandbox/world/account/accounts.ts'
import { workoutsOf } from '../../sandbox/world/sport/workouts.ts'
import { now } from '../../sandbox/world/state.ts'
import { dateList, getSportTotalData, updateLine } from '../../src/api/sport.ts'
import { ride, hike, treadmill, outdoorRun } from '../../src/api/sports.ts'
import { minutesText } from '../../src/common/durations.ts'
import { control, expect, tap, test } from '../phone.ts'

const number = '13900139000'

test.beforeEach(async ({ phone }) => {
  Object.assign(register(number).account, { sex: 1, height: 176, weight: 70 })
  await phone.device({ permissions: { motion: 'allowed', location: 'allowed' } })
  await phone.signIn(number)
})

test('a finished run reads the same on the tab, the dashboard, its day, the totals and the ranking', async ({
  page,
  phone,
  view,
}) => {
  const { id } = userWith(number)
  // Also just after midnight it is today's.
  leavePaused({}, id).startedAt = now()
  await phone.open('/pages/index/index')
  await expect(page.getByText('继续运动吗？')).toBeVisible()
  await page.getByRole('button', { name: '取消' }).click()
  await expect(page.getByText('结束运动')).toBeVisible()

  const [run] = workoutsOf(id)
  const [km, kcal, minutes] = [run.km, run.kcal, run.seconds / 60].map((it) => it.toFixed(2))
  const card = new RegExp(`${minutesText(run.seconds)}\\s*${km}公里\\s*消耗 ${kcal} 千卡`)
  await expect(view.getByRole('group', { name: '今日运动消耗' })).toContainText(`${run.kcal}千卡`)

  await tap(view, '全部数据')
  await expect(view.getByText('累计1天，连续1天')).toBeVisible()
  await expect(view.getByRole('definition')).toHaveText([
    `${Number(minutes)}分钟`,
    `${km}公里`,
    `${kcal}千卡`,
  ])
  await tap(view, '跑步')
  await expect(view.getByRole('button', { name: '户外跑' })).toHaveText(card)

  await phone.follow('/subPackages/sport/index')
  await expect(view.getByRole('group', { name: '运动时长' })).toContainText(`${minutes}分钟`)
  await expect(view.getByRole('group', { name: '运动消耗' })).toContainText(`${kcal}千卡`)
  await view.getByText('今日运动', { exact: true }).click()
  await expect(view.getByRole('button', { name: '跑步' })).toHaveText(card)

  await tap(view, '今日排行')
  await expect(view.getByLabel('我的排名')).toContainText(`${km}公里`)
})

test('a day shows only its own sports, and its runs include the treadmill', async ({
  phone,
  view,
}) => {
  const yesterday = dayjs().subtract(1, 'day')
  const date = yesterday.format('YYYY-MM-DD')
  addWorkout({ projectType: ride.projectType, km: 8 }, number)
  addWorkout({ projectType: outdoorRun.projectType, startedAt: +yesterday.hour(7) }, number)
  addWorkout({ projectType: treadmill.projectType, startedAt: +yesterday.hour(19) }, number)
  const cards = view.getByRole('region', { name: '运动时长' }).getByRole('button')

  control.next(dateList, { wait: 1200 })
  await phone.open('/subPackages/sport/hikingData')
  await expect(cards).toHaveText([/骑行/])
  await tap(view, date)
  await expect(view.getByRole('button', { name: `${date} 有记录`, pressed: true })).toBeVisible()
  await expect(cards).toHaveText([/跑步/])

  // Today's reply comes after yesterday's, which was chosen again meanwhile.
  control.next(getSportTotalData, { wait: 600 })
  const late = view
    .page()
    .waitForResponse((reply) => /total-more/.test(reply.url()) && !reply.url().includes(date))
  await tap(view, '回今日')
  await expect(view.getByRole('button', { name: '回今日' })).toBeHidden()
  await tap(view, date)
  await (await late).finished()
  await expect(cards).toHaveText([/跑步/])

  await cards.click()
  await expect(view.getByRole('button', { name: date })).toHaveText([/户外跑/, /跑步机/])
  await tap(view, '跑步机')
  await expect.poll(phone.stack).toContain('subPackages/sport/endInfo')
})

test("the start page's sport has its own days and its own tab of the ranking", async ({
  phone,
  view,
}) => {
  const { km } = addWorkout({ projectType: hike.projectType, km: 3 }, number)
  addWorkout({ projectType: ride.projectType }, number)
  await phone.open('/subPackages/sport/index')
  await tap(view, '徒步')
  // The tab has a button whose name ends so.
  await view.getByRole('button', { name: '数据', exact: true }).click()
  await expect(view.getByRole('heading', { name: '徒步数据' })).toBeVisible()
  await tap(view, '运动时长')
  await expect.poll(phone.stack).toContain('subPackages/sport/endInfo')
  await expect(view.getByText(km.toFixed(2)).first()).toBeVisible()
  await phone.back()
  await tap(view, '今日排行')
  await expect(view.getByRole('tab', { selected: true })).toHaveText('徒步')
  await expect(view.getByLabel('我的排名')).toContainText(`${km.toFixed(2)}公里`)
})

test('the ranking grows to its end, and a like shows at once', async ({ page, phone, view }) => {
  await phone.open('/subPackages/sport/ranking?type=1')
  const rows = view.getByRole('listitem')
  await expect(async () => {
    await rows.last().scrollIntoViewIfNeeded()
    await page.mouse.move(180, 400)
    await page.mouse.wheel(0, 2000)
    await expect(view.getByText('没有更多了')).toBeVisible({ timeout: 300 })
  }).toPass()
  await expect(rows.nth(20)).toHaveText(/^21/)

  await view.getByRole('tab', { name: '步数' }).click()
  await expect(rows.first()).toContainText('步数')
  const like = rows.first().getByRole('button')
  const before = Number(await like.textContent())
  control.next(updateLine, { refuse: '操作太频繁' })
  await like.click()
  await expect(page.getByText('操作太频繁')).toBeVisible()
  await expect(like).toHaveText(String(before + 1))

  // Who changes their mind doesn't wait for a late reply.
  control.next(updateLine, { wait: 1000 })
  const likedAgain = page.waitForResponse(/&type=0/)
  for (const likes of [before, before + 1]) {
    await like.click()
    await expect(like).toHaveText(String(likes), { timeout: 500 })
  }
  await likedAgain
  await expect(like).toHaveText(String(before + 1))
})
