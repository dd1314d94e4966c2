import { statistics } from '../../src/api/mineSettings.ts'
import { register, userWith } from '../../sandbox/world/account/accounts.ts'
import { signForToday } from '../../sandbox/world/rewards/signIns.ts'
import { male } from '../../src/api/model.ts'
import { drag } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

const tab = 'pages/mine/mine'

const entries = [
  ['设置', 'mine_setting', 'mine/setup/index'],
  ['LV3', 'mine_grade', 'level/index'],
  ['成就', 'mine_achievement', 'mine/achievement/index'],
  ['个人主页', 'mine_home', 'mine/userInfo'],
  ['能量中心', 'mine_energy_center', 'power/index'],
  ['订单', 'mine_order', 'order/order'],
  ['私课', 'mine_lesson_package', 'Private/index'],
  ['钱包', 'mine_wallet', 'mine/wallet/index'],
  ['优惠券', 'mine_coupon', 'coupon/quan'],
  ['奖品', 'mine_award', 'mine/siderBar/myPrize'],
  ['累计上课', 'mine_lesson', 'mine/fitnessList'],
  ['累计运动', 'mine_sport', 'sport/addData'],
  ['今日摄入', 'mine_diet', 'food/detail'],
  ['运动档案', 'mine_lesson_record', 'sport/sportRecord'],
  ['我的教练', 'mine_coach', 'mine/siderBar/myCoach'],
  ['安全中心', 'mine_safety_center', 'securityCenter/index'],
  ['帮助中心', 'mine_help_center', 'mine/siderBar/helpIndex'],
]

test('every entry reports its code and opens its page', async ({ page, phone, view }) => {
  // Else the energy centre greets her with a popup, which takes the first back.
  signForToday(userWith().id)
  await phone.signIn()
  await phone.open(`/${tab}`)
  for (const [name, code, route] of entries) {
    const report = page.waitForRequest(/data-collect\/mine\/event/)
    await tap(view, name)
    expect((await report).postDataJSON().code).toBe(code)
    await expect(view).toHaveAttribute('data-route', `subPackages/${route}`)
    await phone.back()
    await expect(view).toHaveAttribute('data-route', tab)
  }
})

test('a show brings the sign state at once, and a new level at the next', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open(`/${tab}`)
  const lessons = view.getByRole('button', { name: '累计上课' })
  await expect(lessons).toContainText('9次')
  await expect(view.getByText('签到', { exact: true })).toBeVisible()

  signForToday(Object.assign(userWith(), { level: 'LV4', dongDongRight: true }).id)
  control.next(statistics, { refuse: '系统繁忙' })
  await phone.comeBack()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(view.getByText('已签到')).toBeVisible()
  await expect.poll(() => phone.stored('userInfo')).toMatchObject({ level: 'LV4' })
  await expect(view.getByText('LV3')).toBeVisible()
  await expect(lessons).toContainText('9次')

  await phone.comeBack()
  await expect(view.getByText('LV4')).toBeVisible()
  await expect(view.getByAltText('动动会员')).toBeVisible()
})

test('only a swipe to the right opens the settings', async ({ phone, view }) => {
  await phone.signIn()
  await phone.open(`/${tab}`)
  const card = view.getByRole('button', { name: '能量中心' })
  for (const way of [{ x: 50 }, { x: 60, y: 70 }, { x: -90 }]) await drag(card, way)
  await expect(view).toHaveAttribute('data-route', tab)
  await drag(card, { x: 60, y: -40 })
  await expect(view).toHaveAttribute('data-route', 'subPackages/mine/setup/index')
})

test('the guidance ends here with one button, on the coach tab', async ({ phone, view }) => {
  await phone.signIn()
  await phone.store({ hiddenNewGuidance: false })
  await phone.open(`/${tab}`)
  await expect(view).toHaveAttribute('data-route', tab)
  await view.getByRole('dialog', { name: '新手引导' }).getByRole('button').click()
  await expect(view).toHaveAttribute('data-route', 'pages/coach/index')
  expect(await phone.stored('hiddenNewGuidance')).toBe(true)
})

test('lesson totals lead to the finished orders', async ({ phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/fitnessList')
  await expect(view.getByRole('definition').last()).toHaveText('9次')
  await tap(view, '教练到家')
  await expect(view.getByRole('tab', { name: '已完成', selected: true })).toBeVisible()
})

test('without lessons the totals lead nowhere', async ({ page, phone, view }) => {
  register('13900001111').account.sex = male
  await phone.signIn('13900001111')
  await phone.open('/subPackages/mine/fitnessList')
  await expect(view.getByText('上课0次').first()).toBeVisible()
  await tap(view, '自由教练')
  await expect(page.getByText('您当前暂无已完成订单')).toBeVisible()
})
