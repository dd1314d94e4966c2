import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { targetsOf } from '../../sandbox/world/sport/targets.ts'
import { getTargetList, updateSportTarget } from '../../src/api/sport.ts'
import { control, expect, tap, test } from '../phone.ts'

test.beforeEach(({ phone }) => phone.signIn())

test("the next workout's goal is typed within its limits and handed over", async ({
  page,
  phone,
  view,
}) => {
  await phone.open('/subPackages/sport/targetTab')
  const sheet = page.getByRole('dialog')
  await tap(view, '自定义')
  await sheet.getByRole('textbox').fill('a.')
  await tap(sheet, '关闭')
  await expect(sheet).toBeHidden()
  await tap(view, '确定')
  await expect(page.getByText('距离不可为0')).toBeVisible()
  expect(await phone.stored('typeTabList')).toBeNull()

  await view.getByRole('tab', { name: '时长' }).click()
  await tap(view, '自定义')
  await sheet.getByRole('textbox').fill('600')
  await tap(sheet, '保存')
  await expect(page.getByText('分钟数不能超过600')).toBeVisible()
  await sheet.getByRole('textbox').fill('040')
  await tap(sheet, '保存')
  await expect(view.getByRole('radio', { checked: true })).toHaveText('40分钟')
  await expect(sheet).toBeHidden()
  await tap(view, '确定')
  await expect
    .poll(() => phone.stored('typeTabList'))
    .toMatchObject({ goalCurrent: 1, goalNumber: 40 })
})

test('a picked distance lands once on its own row, and all five are saved together', async ({
  page,
  phone,
  view,
}) => {
  await phone.store({ sportclickIndex: 0, updateGoalTabData: '{"goalCurrent":0,"goalNumber":77}' })
  control.next(getTargetList, { refuse: '服务繁忙' })
  await phone.open('/subPackages/sport/targetSetting')
  await expect(view.getByRole('button', { name: '重新加载' })).toBeVisible()
  await expect(view.getByRole('button', { name: '保存目标' })).toBeHidden()
  await tap(view, '重新加载')

  const rows = view.getByRole('listitem').filter({ hasText: '修改目标' })
  await tap(rows.nth(1), '修改目标')
  await view.getByRole('radio', { name: '30' }).click()
  await expect(view.getByRole('tab')).toHaveCount(0)
  await tap(view, '确定')

  await tap(rows.nth(3), '修改目标')
  await expect(page.locator('.van-picker-column__item--selected')).toHaveText('8000')
  await page.getByRole('button', { name: '9000', exact: true }).click()
  await tap(view, '确认')
  await phone.comeBack()
  await expect(rows).toHaveText([/10公里/, /30公里/, /20公里/, /9000步/, /300千卡/])
  expect(targetsOf(demoUser.id).steps).toBe(8000)

  control.next(updateSportTarget, { refuse: '保存失败' })
  await tap(view, '保存目标')
  await expect(page.getByText('保存失败')).toBeVisible()
  await tap(view, '保存目标')
  await expect.poll(phone.stack).not.toContain('subPackages/sport/targetSetting')
  expect(targetsOf(demoUser.id)).toMatchObject({
    families: [{ km: 10 }, { km: 30 }, { km: 20 }],
    steps: 9000,
    kcal: 300,
  })
})

test("the home tab's card hands in its target and shows the new one", async ({ phone, view }) => {
  await phone.store({ linkmenu: '3' })
  await phone.open('/pages/index/index')
  await expect(view.getByText('每日目标：20公里')).toBeVisible()
  await tap(view, '目标设置')
  await expect(view.getByRole('radio', { checked: true })).toHaveText('20公里')
  await view.getByRole('radio', { name: '30' }).click()
  await tap(view, '确定')
  await expect(view.getByText('每日目标：30公里')).toBeVisible()
  expect(await phone.stored('typeTabList')).toBeNull()
})
