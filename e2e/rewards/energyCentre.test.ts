import dayjs from 'dayjs'
import { getActiveReceiveAward, signIn } from '../../src/api/energy.ts'
import { activity, experience } from '../../sandbox/control/rewards/energy.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { bookEnergy, ledgerOf } from '../../sandbox/world/rewards/energy.ts'
import { energyOfSignIn, signForToday } from '../../sandbox/world/rewards/signIns.ts'
import { reportTask } from '../../sandbox/world/rewards/reports.ts'
import { doubleTap, drag } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

const newcomer = '13900001111'
const join = () => Object.assign(register(newcomer).account, { sex: 1 })

test('the first show of a day signs in, a tier is claimed once, and the ledger tells both', async ({
  page,
  phone,
  view,
}) => {
  let signIns = 0
  page.on('request', (request) => request.url().includes(`${signIn.path}?`) && signIns++)
  join()
  await phone.signIn(newcomer)
  activity(45, newcomer)
  control.next(signIn, { refuse: '签到失败' })
  await phone.open('/subPackages/power/index')
  await expect(page.getByText('签到失败')).toBeVisible()
  await expect(view.getByText('开心收下')).toBeHidden()

  await phone.comeBack()
  const earned = energyOfSignIn(Date.now())
  await expect(view.getByText(`恭喜您获得${earned}能量`)).toBeVisible()
  await tap(view, '开心收下')

  await tap(view, '活跃度60')
  await expect(view.getByRole('dialog')).toBeHidden()
  await tap(view, '活跃度30')
  control.next(getActiveReceiveAward, { refuse: '系统繁忙' })
  await tap(view, '立即领取')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await doubleTap(view.getByRole('button', { name: '立即领取' }))
  await expect(page.getByText('领取奖励成功')).toBeVisible()
  await tap(view, '已领取 活跃度30')
  await expect(page.getByText('已领取奖励')).toBeVisible()

  await tap(view, `${earned + 20} 能量`)
  await expect(view.getByRole('listitem')).toHaveText([/活跃度30奖励.*\+20$/, /每日签到/])
  await phone.back()
  await view.getByRole('tab', { name: '每日签到' }).click()
  await expect(view.getByText('已连续签到：1 天')).toBeVisible()
  await expect(view.getByText('明日')).toBeVisible()
  await tap(view, '签到日历')
  await expect(view.getByRole('listitem').filter({ has: page.getByAltText('已签到') })).toHaveText(
    /今/,
  )
  expect(signIns).toBe(2)
})

test('a daily task leads on also when it is done, a welcome task only before', async ({
  page,
  phone,
  view,
}) => {
  const { id } = join()
  signForToday(id)
  reportTask(id, 'run')
  await phone.signIn(newcomer)
  await phone.open('/subPackages/power/index')
  const welcome = view.getByRole('region', { name: '新人福利' }).locator('button')
  await expect(welcome).toHaveText(['去完成', '去完成', '去完成', '已完成'])
  await expect(welcome.last()).toBeDisabled()
  await view.getByText('寻找运动搭子').scrollIntoViewIfNeeded()

  const report = page.waitForRequest((sent) => !!sent.postData()?.includes('energy_center_task'))
  await tap(view.getByRole('region', { name: '日常任务' }), '已完成')
  await report
  await expect(view).toHaveAttribute('data-route', 'subPackages/sport/cityRun')
})

test('the ledger goes on past 99 entries, and keeps the chosen month', async ({ phone, view }) => {
  for (let gift = 0; gift < 10; gift++) bookEnergy(demoUser.id, { change: 1, reason: '平台赠送' })
  const all = ledgerOf(demoUser.id)
  await phone.signIn()
  await phone.open('/subPackages/power/detail')
  const rows = view.getByRole('listitem')
  await expect(rows).toHaveCount(99)
  await rows.last().scrollIntoViewIfNeeded()
  await expect(rows).toHaveCount(all.length)

  await tap(view, '全部')
  await tap(view, '确认')
  const ofMonth = all.filter(({ at }) => dayjs().isSame(at, 'month')).length
  await expect(rows).toHaveCount(Math.min(ofMonth, 99))
  await tap(view, '说明')
  await expect(view.frameLocator('iframe').getByText('不可退换货')).toBeVisible()
  await phone.back()
  await expect(view.getByRole('button', { name: dayjs().format('YYYY年M月') })).toBeVisible()
})

test("the level page returns to the user's own level, and the ranking finds the city", async ({
  page,
  phone,
  view,
}) => {
  experience(300)
  await phone.signIn()
  await phone.device({ permissionAnswer: 'refuse' })
  await phone.open('/subPackages/level/index')
  await expect(view.getByRole('heading', { name: 'LV2' })).toBeVisible()
  await expect(view.getByText('展开')).toBeHidden()
  await drag(view.getByText('再获得500经验值即可升级'), { x: -200 })
  await expect(view.getByRole('heading', { name: 'LV3' })).toBeVisible()
  await expect(view.getByText('生日礼遇')).toBeHidden()
  await tap(view, '展开')
  await expect(view.getByText('生日礼遇')).toBeVisible()

  await tap(view, '经验值排行')
  const turnOn = view.getByRole('button', { name: '开启定位', exact: true })
  await expect(turnOn).toBeVisible()
  await page.evaluate(() => (window.device.permissionAnswer = 'allow'))
  await turnOn.click()
  await expect(view.getByText('上海市')).toBeVisible()
  await expect(view.getByRole('listitem').filter({ hasText: '苏小满' })).toContainText('300经验值')
  expect(await phone.stored('cityCode')).toBe('310101')

  await page.evaluate(() => (window.device.locationSignal = false))
  await phone.comeBack()
  await expect.poll(() => phone.stored('cityCode')).toBe('')
  await phone.back()
  await expect(view.getByRole('heading', { name: 'LV2' })).toBeVisible()
  await expect(view.getByText('再获得500经验值即可升级')).toBeInViewport()
})

test('who leaves during the sign-in and returns is congratulated once', async ({
  page,
  phone,
  view,
}) => {
  join()
  await phone.signIn(newcomer)
  await phone.open('/pages/mine/mine')
  control.next(signIn, { wait: 1500 })
  const sent = page.waitForRequest((request) => request.url().includes(`${signIn.path}?`))
  await phone.follow('/subPackages/power/index')
  await sent
  await phone.back()
  await phone.follow('/subPackages/power/index')
  await tap(view, '开心收下')
  await phone.comeBack()
  await expect(view.getByText('日常任务（')).toBeVisible()
  await page.waitForTimeout(500)
  await expect(view.getByText('开心收下')).toBeHidden()
})

test('a permission that cannot be asked for opens no second sheet', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.device({ platform: 'android', permissions: {}, permissionAnswer: 'fail' })
  await phone.open('/subPackages/level/rank')
  const sheet = view.getByRole('dialog')
  await sheet.getByRole('button', { name: '开启定位' }).click()
  await expect(sheet).toBeHidden()
  await page.waitForTimeout(300)
  await expect(sheet).toBeHidden()
})
