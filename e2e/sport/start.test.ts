import { emptyHeight } from '../../sandbox/control/sport/height.ts'
import { endByItself, leavePaused } from '../../sandbox/control/sport/openWorkout.ts'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { personalData, personalDatau } from '../../src/api/mine.ts'
import { getGauldFalcon } from '../../src/api/sport.ts'
import { treadmill } from '../../src/api/sports.ts'
import { control, expect, tap, test } from '../phone.ts'
import { figure, play, slideToPause } from './workouts.ts'

const startPage = '/subPackages/sport/cityRun'

test('GO asks for a missing height, and goes on once it is saved', async ({
  page,
  phone,
  view,
}) => {
  emptyHeight()
  const { nickName, remarks } = userWith()
  await phone.signIn()
  await phone.open(startPage)
  await tap(view, 'GO')
  await tap(view, '确定')
  await expect(page.getByText('请输入身高')).toBeVisible()
  await view.getByLabel('身高').fill('180')
  await tap(view, '取消')

  // Neither the popup's question for the record nor the second one is answered.
  control.next(personalData, { refuse: '服务繁忙', times: 2 })
  await tap(view, 'GO')
  await expect(view.getByLabel('身高')).toHaveValue('')
  await view.getByLabel('身高').pressSequentially('170.555')
  await view.getByLabel('体重').fill('65kg')
  const posts: string[] = []
  page.on('request', (call) => call.url().includes(personalDatau.path) && posts.push(call.url()))
  const refused = page.waitForResponse((reply) => reply.url().includes(personalData.path))
  await tap(view, '确定')
  await refused

  control.next(personalData, { wait: 800 })
  await tap(view, 'GO')
  await tap(view, '确定')
  await expect.poll(phone.stack).toContain('subPackages/sport/backwards')
  expect(posts).toHaveLength(1)
  expect(userWith()).toMatchObject({ height: '170.55', weight: '65', nickName, remarks })
  expect(await phone.stored('userInfo')).toMatchObject({ height: '170.55', nickName })
})

for (const [platform, notice] of [
  ['android', ' 【通知】'],
  ['ios', ''],
] as const) {
  test(`${platform}: a denied location or motion opens its sheet`, async ({
    page,
    phone,
    view,
  }) => {
    await phone.signIn()
    await phone.store({ oneRun: 1 })
    await phone.device({ platform, permissions: { location: 'never', motion: 'never' } })
    await phone.open(startPage)
    await expect.poll(() => phone.stored('oneRun')).toBe(2)
    await view.getByRole('tab', { name: '跑步机' }).click()
    await tap(view, 'GO')
    await expect(view.getByRole('dialog', { name: '开启定位服务' }).locator('p')).toHaveText(
      `使用运动轨迹、步数、地图,需授权【设备位置信息】【运动与健身】${notice}`,
    )
    await phone.back()

    await page.evaluate(() => (window.device.permissions.location = 'allowed'))
    await tap(view, 'GO')
    await expect(view.getByRole('dialog', { name: '开启运动权限' })).toBeVisible()
    await phone.back()

    await page.evaluate(() => (window.device.permissions.motion = 'allowed'))
    await tap(view, 'GO')
    await expect.poll(phone.stack).toContain('subPackages/sport/backwards')
    await expect
      .poll(() => page.evaluate(() => window.device.stepNotice?.contentTitle))
      .toBe(platform === 'android' ? '计步器' : undefined)
  })
}

for (const { open, projectType, hasEnded, tab, opens } of [
  { open: 'a ride', projectType: 2, tab: '户外跑', opens: 'RealTime' },
  { open: 'a run that ended', projectType: 0, hasEnded: true, tab: '户外跑', opens: 'backwards' },
  { open: 'the treadmill', projectType: 3, tab: '户外跑', opens: 'backwards' },
  { open: 'the treadmill', projectType: 3, tab: '跑步机', opens: 'RealTreadmill' },
] as const) {
  test(`with ${open} open, GO of ${tab} leads to ${opens}`, async ({ phone, view }) => {
    leavePaused({ projectType, km: 1 })
    if (hasEnded) endByItself()
    await phone.signIn()
    control.next(getGauldFalcon, { wait: 1000 })
    await phone.open(startPage)
    await view.getByRole('tab', { name: tab }).click()
    await tap(view, 'GO')
    const next = async () => (await phone.stack()).at(-1)
    await expect.poll(next).not.toBe(startPage.slice(1))
    expect(await next()).toBe(`subPackages/sport/${opens}`)
  })
}

test('after a workout that was gone on with, GO begins a new one, also without a network', async ({
  page,
  phone,
  view,
}) => {
  leavePaused({ projectType: treadmill.projectType, km: 1 })
  await phone.signIn()
  await phone.open(startPage)
  await view.getByRole('tab', { name: '跑步机' }).click()
  await tap(view, 'GO')
  await expect(figure(view, '总计时间')).toHaveText(/^00:06:/)
  await slideToPause(view)
  await tap(view, '结束')
  await expect.poll(phone.stack).toContain('subPackages/sport/endInfo')

  await play(page, { online: false })
  await phone.back()
  await tap(view, 'GO')
  await expect(view.getByRole('timer')).toBeVisible()
})
