import type { Locator } from '@playwright/test'
import { foodList } from '../../src/api/food.ts'
import { actiongetActionInfo } from '../../src/api/search.ts'
import { buildRoute } from '../../src/host/address.ts'
import { drag } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

const alreadyChosen = '您已经选择过该食物！'

async function search(view: Locator, word: string) {
  await view.getByRole('textbox').fill(word)
  await view.getByRole('textbox').press('Enter')
}

async function pick(view: Locator, name: string) {
  await search(view, name)
  await view.getByRole('button', { name: new RegExp(`^${name} \\d`) }).click()
}

test.beforeEach(({ phone }) => phone.signIn())

test('a meal takes a searched food once, in whatever unit it comes again', async ({
  page,
  phone,
  view,
}) => {
  await page.clock.install()
  await phone.open('/subPackages/food/addFood?type=0')
  await tap(view, '请输入食物名称')
  await pick(view, '馒头')
  await tap(view, '确认')
  await expect(view.getByRole('checkbox', { name: '馒头' })).toBeChecked()

  const chosen = view.getByRole('dialog', { name: '已选食物' })
  await tap(view, '早餐')
  await tap(chosen, 'X100')
  await view.getByLabel('数量').fill('200')
  await tap(view, '确认')
  await tap(chosen, '确定')

  await tap(view, '请输入食物名称')
  await pick(view, '馒头')
  await tap(view, '确认')
  await expect(page.getByText(alreadyChosen)).toBeVisible()
  await page.clock.fastForward(2500)
  await expect(page.getByText(alreadyChosen)).toBeHidden()
  await tap(view, '223千卡/100克')
  await view.getByRole('tab', { name: '个' }).click()
  await tap(view, '确认')
  await expect(page.getByText(alreadyChosen)).toBeVisible()

  await view.getByRole('button', { name: /早餐 446/ }).click()
  await tap(chosen, '删除馒头')
  await expect(view.getByRole('checkbox', { name: '馒头' })).not.toBeChecked()
})

test('a food of the library is compared with others, each of them once', async ({
  page,
  phone,
  view,
}) => {
  await phone.open('/subPackages/food/detail')
  await tap(view, '食物库')
  const rice = view.getByRole('button', { name: '116千卡/100克' })
  await expect(rice).toBeVisible()
  await tap(view, '返回')
  await expect(view.getByRole('progressbar')).toBeVisible()
  const diaries = (await phone.stack()).filter((route) => route === 'subPackages/food/detail')
  expect(diaries).toHaveLength(1)
  await tap(view, '食物库')
  await rice.click()
  await view.getByRole('tab', { name: '小碗' }).click()
  await expect(view.getByText(/139.2千卡\/582.4千焦/)).toBeVisible()
  await tap(view, '对比')
  await tap(view, '开始对比')
  await expect(page.getByText('请选择您要比较的食物')).toBeVisible()

  async function add(name: string) {
    await view.getByRole('button', { name: '添加对比食物' }).first().click()
    await pick(view, name)
    await expect(view.getByRole('button', { name: '开始对比' })).toBeVisible()
  }
  await add('米饭')
  await expect(page.getByText(alreadyChosen)).toBeVisible()
  await add('馒头')
  await add('玉米')
  await tap(view, '移除馒头')
  await add('鸡胸肉')
  await tap(view, '开始对比(2)')

  const names = view.getByRole('group', { name: '食物' })
  const figures = view.getByRole('group', { name: '营养含量' })
  await expect(names).toHaveText(/米饭\s*鸡胸肉\s*玉米\s*\+ 添加食物/)
  await expect(figures).toHaveText(/^116千卡133千卡17\s*112千卡4/)
  await expect(figures.getByText('一', { exact: true })).toBeVisible()
  await tap(names, '移除米饭')
  await expect(figures).toHaveText(/^133千卡112千卡21/)
  await tap(names, '移除玉米')
  await tap(names, '移除鸡胸肉')
  await expect(view.getByRole('button', { name: '开始对比' })).toBeVisible()
})

test('the table ends at six foods, and its header and body scroll together', async ({
  page,
  phone,
  view,
}) => {
  const ids = JSON.stringify(['米饭', '馒头', '玉米', '白粥', '油条'])
  await phone.open(buildRoute('subPackages/food/foodCompareDetail', { ids }))
  const names = view.getByRole('group', { name: '食物' })
  const figures = view.getByRole('group', { name: '营养含量' })
  const offsetOf = (part: Locator) => part.evaluate(({ scrollLeft }) => Math.round(scrollLeft))
  const apart = async () => (await offsetOf(names)) - (await offsetOf(figures))

  await expect(names).toContainText('油条')
  await drag(figures, { x: -120 })
  await expect.poll(() => offsetOf(names)).toBeGreaterThan(60)
  await expect.poll(apart).toBe(0)
  // The header may lead once the body has come to rest.
  await expect(async () => {
    await names.evaluate((part) => part.scrollTo({ left: part.scrollLeft === 20 ? 10 : 20 }))
    await expect.poll(() => offsetOf(figures), { timeout: 400 }).toBeLessThan(30)
  }).toPass()

  await tap(names, '添加食物')
  await pick(view, '玉米')
  await expect(page.getByText(alreadyChosen)).toBeVisible()
  await tap(names, '添加食物')
  await pick(view, '粽子')
  await expect(names).toHaveText(/油条\s*粽子\s*$/)
})

test('late replies never reach a list, and only a confirmed action joins the history', async ({
  page,
  phone,
  view,
}) => {
  await phone.open('/subPackages/food/addFood')
  await expect(view.getByText('馒头')).toBeVisible()
  control.next(foodList, { wait: 700 })
  const lateFruit = page.waitForResponse((reply) => decodeURI(reply.url()).includes('水果'))
  await view.getByRole('tab', { name: '水果' }).click()
  await view.getByRole('tab', { name: '饮品' }).click()
  await lateFruit
  await expect(view.getByText('拿铁')).toBeVisible()
  await expect(view.getByText('香蕉')).toBeHidden()

  await phone.follow('/components/my-search/my-search?searchType=2')
  control.next(actiongetActionInfo, { wait: 700 })
  const lateSquats = page.waitForResponse((reply) => decodeURI(reply.url()).includes('蹲'))
  await view.getByRole('textbox').fill('蹲')
  await search(view, '俯卧')
  await lateSquats
  await expect(view.getByRole('button', { name: '俯卧撑' }).first()).toBeVisible()
  await expect(view.getByText('蹲')).toHaveCount(0)

  await tap(view, '清空')
  await expect(view.getByRole('button', { name: '俯卧', exact: true })).toBeVisible()
  await expect(view.getByRole('button', { name: '蹲', exact: true })).toHaveCount(0)
})
