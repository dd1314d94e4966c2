import type { Locator, Page, Route } from '@playwright/test'
import { getList, remove, submit } from '../../src/api/address.ts'
import { hold } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'

const manage = '/subPackages/mine/setup/address/address'
const geocoder = { method: 'GET', path: '/qen-map/v3/geocode/regeo' } as const

/** Picks the nearest place on the map whose name holds the keyword. Answers its whole name. */
async function pickPlace(page: Page, view: Locator, keyword: string) {
  await view.locator('form .place').click()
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

test('a place keeps its whole name over two edits', async ({ page, phone, view }) => {
  await phone.open(manage)
  await tap(view, '添加地址')
  const name = await pickPlace(page, view, '创意园')
  expect(name).toMatch(/ .*&.*#/)
  await expect(view).toContainText(`${name}上海市 黄浦区`)
  await tap(view, '保存')
  await expect(view).toContainText('请输入详细地址')
  await view.getByLabel('门牌号').fill('3楼')
  await expect(view).not.toContainText('请输入详细地址')
  await tap(view, '保存')

  for (const floor of ['4楼', '5楼']) {
    const row = view.getByRole('listitem').filter({ hasText: name })
    await row.getByRole('button', { name: '编辑' }).click()
    await expect(view.locator('form .place')).toContainText(name)
    await view.getByLabel('门牌号').fill(floor)
    await tap(view, '保存')
    await expect(row).toContainText(` ${name}${floor}`)
  }
})

test('a place without a district is not saved with the old position', async ({
  page,
  phone,
  view,
}) => {
  await phone.open(manage)
  await view.getByRole('button', { name: '编辑' }).first().click()
  await page.evaluate(() => window.device.goTo('30,130'))
  await pickPlace(page, view, '公园')
  await tap(view, '保存')
  await expect(view).toContainText('请输入上门地址')

  await page.evaluate(() => window.device.goTo('杭州'))
  await page.waitForTimeout(1000)
  // Where the map could not be asked, saving asks again.
  control.next(geocoder, { status: 500 })
  const name = await pickPlace(page, view, '公园')
  await tap(view, '保存')
  await expect(view.getByRole('listitem').first()).toContainText(`浙江省 杭州市 西湖区 ${name}`)
})

test('there is one default of a type, and a tab for each type', async ({ page, phone, view }) => {
  await phone.open(manage)
  await tap(view, '管理')
  const defaults = view.getByRole('radio')
  await expect(defaults).toHaveCount(2)
  await view.getByRole('button', { name: '编辑' }).nth(1).click()
  await view.getByRole('switch', { name: '设为默认地址' }).first().click()
  // The backend doesn't hear of it, and all else was so before.
  await page.route(`**${submit.path}`, (call) => call.abort(), { times: 1 })
  await tap(view, '保存')
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  await tap(view, '保存')
  await expect(defaults.nth(1)).toBeChecked()
  await defaults.nth(0).click()
  await expect(defaults.nth(0)).toBeChecked()
  await expect(defaults.nth(1)).not.toBeChecked()
  // The second one doesn't wait for the first.
  control.next(remove, { wait: 1000 })
  for (const row of [0, 1]) await view.getByText('删除').nth(row).click()
  await expect(view).toContainText('暂无地址')
  await view.getByRole('tab', { name: '收货地址' }).click()
  await expect(view.getByRole('listitem')).toContainText('苏小满13800138000')
})

test('an address that is saved late stands under its own tab', async ({ page, phone, view }) => {
  await phone.open(manage)
  await view.getByRole('button', { name: '编辑' }).first().click()
  await view.getByLabel('门牌号').fill('9楼')
  const [letSave, letLoad] = [await hold(page, submit), await hold(page, getList)]
  await tap(view, '保存')
  await phone.back()
  await view.getByRole('tab', { name: '收货地址' }).click()
  letSave()
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(view.getByText('9楼')).toHaveCount(0)
  letLoad()
  await expect(view.getByRole('listitem')).toContainText('苏小满13800138000')
  await view.getByRole('tab', { name: '上门地址' }).click()
  await expect(view.getByText('9楼')).toBeVisible()
})

test('a map that comes late opens over no other page', async ({ page, phone, view }) => {
  const code = new Promise<Route>((resolve) => void page.route(/PlaceChooser.*\.js/, resolve))
  await phone.open(manage)
  await tap(view, '添加地址')
  await view.locator('form .place').click()
  const held = await code
  await phone.back()
  await tap(view, '管理')
  await held.continue()
  await page.waitForTimeout(1000)
  await expect(page.getByLabel('搜索地点')).toBeHidden()
})
