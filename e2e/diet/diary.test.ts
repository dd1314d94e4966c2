import type { Locator } from '@playwright/test'
import dayjs from 'dayjs'
import {
  foodRecipeDelete,
  foodRecipelistInfo,
  foodRecipeSave,
  foodUnitsList1,
  listInfoByUserIdAndNowTime,
} from '../../src/api/food.ts'
import { advise } from '../../sandbox/control/diet/advice.ts'
import { demoUser, register, userWith } from '../../sandbox/world/account/accounts.ts'
import { dietDay, entriesOn, haveBreakfast } from '../../sandbox/world/diet/diary.ts'
import { advisedMenus } from '../../sandbox/world/diet/menus.ts'
import { female } from '../../src/api/model.ts'
import { drag } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

const newcomer = '13900001111'
const diary = '/subPackages/food/detail'

const sheetOf = (view: Locator) => view.getByRole('dialog', { name: '食物分量' })
const dayButton = (view: Locator, day: string) =>
  view.getByRole('button', { name: dayjs(day).format('M月D日'), exact: true })

async function confirmAmount(view: Locator, { unit = '', quantity = '' } = {}) {
  const sheet = sheetOf(view)
  if (unit) await sheet.getByRole('tab', { name: unit, exact: true }).click()
  if (quantity) await sheet.getByLabel('数量').fill(quantity)
  await tap(sheet, '确认')
}

test.beforeEach(() => haveBreakfast())

test('a newcomer records a meal, changes and deletes its foods, and every figure follows', async ({
  page,
  phone,
  view,
}) => {
  register(newcomer).account.sex = female
  await phone.signIn(newcomer)
  // As from the notice of a coach who has gone since.
  await phone.open(`${diary}?type=1`)
  await expect(view.getByText('还没有饮食记录哦～')).toBeVisible()
  await expect(view.getByRole('tab')).toHaveCount(0)
  const ring = view.getByRole('progressbar')
  await expect(ring).toHaveAttribute('aria-valuenow', '0')
  await expect(view.getByText('暂无推荐，需填写身高、体重信息~')).toBeVisible()

  await tap(view, '去填写')
  await tap(view, '取消')
  await tap(view, '+ 午餐')
  await view.getByPlaceholder('请输入身高').fill('168')
  await view.getByPlaceholder('请输入体重').fill('55.5')
  await tap(view, '确定')
  const rice = view.getByRole('checkbox', { name: /^米饭/ })
  await expect(rice).toBeVisible()
  await tap(view, '确定')
  await expect(page.getByText('您还未选择要添加的食物')).toBeVisible()

  await rice.click()
  await confirmAmount(view, { quantity: '0' })
  await expect(page.getByText('数量不可为0')).toBeVisible()
  await phone.back()
  await expect(rice).not.toBeChecked()
  await rice.click()
  await confirmAmount(view, { unit: '碗' })
  await view.getByRole('tab', { name: '水果' }).click()
  await view.getByRole('checkbox', { name: /^苹果/ }).click()
  await confirmAmount(view, { quantity: '150' })
  await expect(view.getByRole('button', { name: /午餐 286\s*千卡/ })).toBeVisible()

  control.next(foodRecipeSave, { refuse: '服务繁忙' })
  await tap(view, '确定')
  await expect(page.getByText('服务繁忙')).toBeVisible()
  const saving = page.waitForRequest((call) => call.url().endsWith(foodRecipeSave.path))
  await tap(view, '确定')
  expect((await saving).postDataJSON()).toMatchObject({
    addTime: dietDay(),
    dietaryType: 1,
    foods: [
      { quantity: 1, units: '碗' },
      { quantity: 150, units: '100克' },
    ],
  })

  const lunch = view.getByRole('region', { name: '午餐' })
  await expect(lunch).toHaveText(/午餐288千卡\s*米饭碗 ×1209千卡苹果150克79千卡/)
  const balance = view.getByRole('region', { name: '当日热量' })
  await expect(balance).toHaveText(/1459.*推荐摄入 1747千卡/)
  await expect(ring).toHaveAttribute('aria-valuenow', '16')
  await expect(dayButton(view, dietDay())).toHaveClass(/dotted/)
  await phone.follow('/pages/index/index')
  await expect(view.getByRole('tabpanel')).toHaveText(/1459.*1747.*288/)
  await view.getByText('记饮食').click()

  await tap(lunch, '苹果')
  await expect(sheetOf(view).getByText('79/331.95')).toBeVisible()
  control.next(listInfoByUserIdAndNowTime, { wait: 500 })
  await confirmAmount(view, { unit: '个', quantity: '2.7' })
  // Until the new sums are there, the old ones pale.
  await expect(balance).toHaveCSS('opacity', '0.4')
  await expect(lunch).toHaveText(/午餐421千卡.*苹果个 ×2212千卡/)

  for (const food of ['米饭', '苹果']) {
    await tap(lunch, food)
    await sheetOf(view).getByRole('tab', { name: '100克' }).click()
    await tap(sheetOf(view), '删除')
    await expect(lunch.getByText(food)).toBeHidden()
  }
  await expect(view.getByText('还没有饮食记录哦～')).toBeVisible()
  await expect(dayButton(view, dietDay())).not.toHaveClass(/dotted/)
})

test('a day shows only its own meals, however late another one arrives, and the coach’s advice is only read', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  advise(advisedMenus.增肌餐)
  await phone.open(`${diary}?type=1`)
  await expect(view.getByText('林知远建议')).toBeVisible()
  await expect(view.getByRole('region', { name: '加餐' })).toHaveText(/香蕉根 ×2/)
  await expect(view.getByRole('button', { name: '香蕉' })).toHaveCount(0)
  await view.getByRole('tab', { name: '饮食打卡' }).click()

  // The week before lies within the diary on any weekday.
  await drag(view.locator('.calendar-strip .track'), { x: 150 })
  const sunday = dayjs().subtract(dayjs().day() || 7, 'day')
  const [late, chosen] = [sunday, sunday.subtract(1, 'day')].map((day) => day.format('YYYY-MM-DD'))
  const breakfastOf = (day: string) => entriesOn(demoUser.id, day)[0].food.name
  const isLate = (call: { url(): string }) =>
    call.url().includes(`${foodRecipelistInfo.path}?addTime=${late}`)

  control.next(foodRecipelistInfo, { wait: 900 })
  const [asked, arrived] = [page.waitForRequest(isLate), page.waitForResponse(isLate)]
  // A click right after a swipe counts as its end.
  await dayButton(view, late).click({ delay: 150 })
  await asked
  await dayButton(view, chosen).click()
  await arrived
  await tap(view.getByRole('region', { name: '早餐' }), breakfastOf(chosen))
  await expect(sheetOf(view).getByText(`${chosen} 早餐`)).toBeVisible()
})

test.describe('a phone in another zone', () => {
  test.use({ timezoneId: 'Pacific/Pago_Pago' })

  test('the diary stays on the day that was filled, and so does the next meal', async ({
    phone,
    view,
  }) => {
    await phone.signIn()
    await phone.open(diary)
    // The week before lies within the diary on any weekday.
    await drag(view.locator('.calendar-strip .track'), { x: 150 })
    const sunday = dietDay(dayjs(dietDay()).day() || 7)
    await dayButton(view, sunday).click({ delay: 150 })
    for (const meal of ['午餐', '加餐']) {
      await tap(view, `+ ${meal}`)
      await view.getByRole('checkbox', { name: '馒头' }).click()
      await expect(sheetOf(view).getByText(`${sunday} ${meal}`)).toBeVisible()
      await confirmAmount(view)
      await tap(view, '确定')
      await expect(view.getByRole('region', { name: meal })).toContainText('馒头')
      await expect(dayButton(view, sunday)).toHaveAttribute('aria-pressed', 'true')
    }
    await tap(view, '+ 晚餐')
    await tap(view, '返回')
    await expect(dayButton(view, sunday)).toHaveAttribute('aria-pressed', 'true')
  })
})

test('who doesn’t wait for a reply keeps the next sheet, and finds the meal in the diary', async ({
  page,
  phone,
  view,
}) => {
  /** Holds a call back until the answered function is called, which waits for its reply. */
  async function hold({ path }: { path: string }) {
    let release = () => {}
    const released = new Promise<void>((resolve) => (release = resolve))
    await page.route(`**${path}`, (call) => released.then(() => call.continue()))
    return () => Promise.all([page.waitForResponse(`**${path}`), release()])
  }
  await phone.signIn()
  await phone.open(diary)
  const breakfast = view.getByRole('region', { name: '早餐' })

  const finishDeleting = await hold(foodRecipeDelete)
  await tap(breakfast, '水煮蛋')
  await tap(sheetOf(view), '删除')
  await phone.back()
  await tap(breakfast, '全麦面包')
  await finishDeleting()
  await confirmAmount(view, { quantity: '3' })
  await expect(breakfast).toContainText('片 ×3')
  await expect(breakfast).not.toContainText('水煮蛋')

  const finishSaving = await hold(foodRecipeSave)
  await tap(view, '+ 早餐')
  await view.getByRole('checkbox', { name: '馒头' }).click()
  await confirmAmount(view)
  await tap(view, '确定')
  await tap(view, '返回')
  await expect(breakfast).toBeVisible()
  await finishSaving()
  await expect(breakfast).toContainText('馒头')
})

test('a food that was looked up is recorded for the day and meal that the wheels show', async ({
  page,
  phone,
  view,
}) => {
  register(newcomer).account.sex = female
  await phone.signIn(newcomer)
  await phone.open('/subPackages/food/searchFood')
  await tap(view, '查询')
  await expect(page.getByText('请输入要查询的食物名称')).toBeVisible()
  await view.getByRole('textbox').fill('三文鱼')
  await tap(view, '查询')
  control.next(foodUnitsList1, { status: 502 })
  await view.getByRole('button', { name: '139千卡/100克' }).click()
  await expect(view.getByText('三文鱼 (100克)')).toBeVisible()

  const picker = view.getByRole('dialog', { name: '选择日期和餐次' })
  await tap(view, '记饮食')
  await tap(sheetOf(view), '点击重试')
  await tap(sheetOf(view), '早餐')
  await tap(picker, dietDay(-1))
  await tap(picker, '晚餐')
  await tap(picker, '确认')
  await confirmAmount(view, { unit: '块' })
  await expect(page.getByText('操作成功')).toBeVisible()

  await tap(view, '记饮食')
  await expect(sheetOf(view).getByRole('tab', { selected: true })).toHaveText('块')
  await tap(sheetOf(view), `${dietDay()} 早餐`)
  await tap(picker, '确认')
  await confirmAmount(view)
  await expect(sheetOf(view)).toBeHidden()
  const eatenOn = (day: string) => entriesOn(userWith(newcomer).id, day)
  await expect.poll(() => eatenOn(dietDay())).toMatchObject([{ meal: 0, food: { units: '块' } }])
  expect(eatenOn(dietDay(-1))).toMatchObject([{ meal: 2, quantity: 1, food: { units: '块' } }])

  await tap(view, '返回')
  await tap(view, '取消')
  await expect(view.getByRole('button', { name: '三文鱼' })).toBeVisible()
  await tap(view, '删除历史搜索')
  await view.getByRole('button', { name: '删除', exact: true }).click()
  await expect(view.getByText('暂无搜索记录')).toBeVisible()
})

test('the earlier home shows the same diary, changes it, and adds to the chosen day', async ({
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open('/subPackages/food/index')
  await dayButton(view, dietDay(1)).click()
  await tap(view, '鲜肉包 个 ×2')
  control.next(foodRecipelistInfo, { wait: 500 })
  await confirmAmount(view, { unit: '100克' })
  // Until the new figures are there, nobody changes the old ones.
  await expect(view.locator('[inert]')).toContainText('个 ×2')
  await expect(view.getByRole('button', { name: '鲜肉包 100g 227千卡' })).toBeVisible()

  await tap(view, '添加食物')
  await tap(view, '+ 加餐')
  await view.getByRole('checkbox', { name: '馒头' }).click()
  await expect(sheetOf(view).getByText(`${dietDay(1)} 加餐`)).toBeVisible()
  await phone.back()
  await phone.back()
  await tap(view, '回今日')
  await expect(view.getByRole('button', { name: '全麦面包' })).toBeVisible()
  await expect(view.getByRole('button', { name: '回今日' })).toBeHidden()
})
