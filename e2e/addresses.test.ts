import type { Page } from '@playwright/test'
import { control, expect, test } from './phone.ts'

const manage = '/subPackages/mine/setup/address/address'
const geocoder = { method: 'GET', path: '/qen-map/v3/geocode/regeo' } as const

const inSight = (page: Page) => page.locator('.page:not([inert])')
const press = (page: Page, name: string) =>
  inSight(page).getByRole('button', { name, exact: true }).click()

/** Picks the nearest place on the map whose name holds the keyword. Answers its whole name. */
async function pickPlace(page: Page, keyword: string) {
  await inSight(page).locator('form .place').click()
  await page.getByLabel('搜索地点').fill(keyword)
  const place = page.getByRole('radiogroup', { name: '地点' }).getByRole('radio').first()
  await place.click()
  const name = await place.locator('b').textContent()
  await page.getByRole('button', { name: '确定' }).click()
  return name!
}

test.beforeEach(async ({ phone }) => {
  await phone.device({ permissions: { location: 'allowed' } })
  await phone.signIn()
})

test('a place keeps its whole name over two edits', async ({ page, phone }) => {
  await phone.open(manage)
  await press(page, '添加地址')
  const name = await pickPlace(page, '创意园')
  expect(name).toMatch(/ .*&.*#/)
  await expect(inSight(page)).toContainText(`${name}上海市 黄浦区`)
  await inSight(page).getByLabel('门牌号').fill('3楼')
  await press(page, '保存')

  for (const floor of ['4楼', '5楼']) {
    const row = inSight(page).getByRole('listitem').filter({ hasText: name })
    await row.getByRole('button', { name: '编辑' }).click()
    await expect(inSight(page).locator('form .place')).toContainText(name)
    await inSight(page).getByLabel('门牌号').fill(floor)
    await press(page, '保存')
    await expect(row).toContainText(` ${name}${floor}`)
  }
})

test('a place without a district is not saved with the old position', async ({ page, phone }) => {
  await phone.open(manage)
  await inSight(page).getByRole('button', { name: '编辑' }).first().click()
  control.next(geocoder, { status: 500 })
  await pickPlace(page, '公园')
  await press(page, '保存')
  await expect(inSight(page)).toContainText('请输入上门地址')

  await page.evaluate(() => window.device.goTo('杭州'))
  await page.waitForTimeout(1000)
  const name = await pickPlace(page, '公园')
  await press(page, '保存')
  await expect(inSight(page).getByRole('listitem').first()).toContainText(
    `浙江省 杭州市 西湖区 ${name}`,
  )
})

test('there is one default of a type, and a tab for each type', async ({ page, phone }) => {
  await phone.open(manage)
  await press(page, '管理')
  const defaults = inSight(page).getByRole('radio')
  await expect(defaults).toHaveCount(2)
  await defaults.nth(1).click()
  await expect(defaults.nth(1)).toBeChecked()
  await expect(defaults.nth(0)).not.toBeChecked()
  await inSight(page).getByText('删除').first().click()
  await expect(defaults).toHaveCount(1)
  await inSight(page).getByText('删除').click()
  await expect(inSight(page)).toContainText('暂无地址')
  await inSight(page).getByRole('tab', { name: '收货地址' }).click()
  await expect(inSight(page).getByRole('listitem')).toContainText('苏小满13800138000')
})
