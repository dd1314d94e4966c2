import type { Page } from '@playwright/test'
import { register } from '../sandbox/world/accounts.ts'
import { expect, test, type Phone } from './phone.ts'

const inSight = (page: Page) => page.locator('.page:not([inert])')
const press = (page: Page, name: string) =>
  inSight(page).getByRole('button', { name, exact: true }).click()

/** Somebody of whom the backend knows no more than the fitness profile. */
async function signInNewcomer(phone: Phone) {
  const number = '13900139001'
  register(number).account.sex = 2
  await phone.signIn(number)
}

test('who proves their identity is let through and stays known', async ({ page, phone }) => {
  await signInNewcomer(phone)
  await phone.open('/subPackages/mine/authen')
  const submit = inSight(page).getByRole('button', { name: '提交认证' })
  await expect(submit).toBeDisabled()
  await inSight(page).getByLabel('真实姓名').fill('王小明')

  const id = inSight(page).getByLabel('证件号码')
  const toast = page.locator('.toast')
  const answers = [
    ['11010119900307001', '身份证号不正确'],
    ['110101199003070010', '请先同意实名认证服务协议'],
  ]
  for (const [typed, answer] of answers) {
    await id.fill(typed)
    await submit.click()
    await expect(toast).toHaveText(answer)
  }
  await inSight(page).getByRole('checkbox').click()
  await submit.click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(id).toHaveValue('110101199003070010')

  await id.fill('11010119900307002x')
  await submit.click()
  await expect(inSight(page)).toContainText('已认证')
  await expect(id).toHaveValue(`1${'*'.repeat(16)}X`)
  expect(await phone.stored('userInfo')).toMatchObject({ isRealName: 1, realName: '王小明' })
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
})

test('up to three people are told of an alarm', async ({ page, phone }) => {
  await signInNewcomer(phone)
  await phone.open('/subPackages/mine/setup/contacts/contacts')
  const contacts = inSight(page).getByRole('listitem')
  for (const [index, name] of ['李雷', '韩梅梅', '林涛'].entries()) {
    await inSight(page).getByLabel('手机号码').fill(`1370013700${index}`)
    await inSight(page).getByLabel('真实姓名').fill(name)
    // The consent holds for all of them.
    if (!index) await inSight(page).getByRole('checkbox').click()
    // One tap a second counts.
    else await page.waitForTimeout(1000)
    await press(page, '保存')
    await press(page, '确定')
    await expect(contacts).toHaveCount(index + 1)
    if (index < 2) await press(page, '添加新联系人')
  }
  await expect(inSight(page).getByText('添加新联系人')).toHaveCount(0)
  expect(await phone.stored('userInfo')).toMatchObject({ isUrgencyList: 1 })

  for (const left of [2, 1, 0]) {
    await contacts.first().getByRole('button', { name: '编辑' }).click()
    await press(page, '删除紧急联系人')
    await press(page, '确定')
    await expect(contacts).toHaveCount(left)
  }
  await expect(inSight(page).getByLabel('手机号码')).toHaveValue('')
  expect(await phone.stored('userInfo')).toMatchObject({ isUrgencyList: 0 })
})

test('25 blocked people come in three pages, and one is let in again', async ({ page, phone }) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/blacklist/blacklist')
  const people = inSight(page).getByRole('listitem')
  const end = inSight(page).locator('.list-end')
  for (const count of [10, 20, 25]) {
    await expect(people).toHaveCount(count)
    await end.scrollIntoViewIfNeeded()
  }
  await expect(end).toContainText('没有更多了')

  const last = await people.last().textContent()
  await people.last().getByRole('button').click()
  await press(page, '确认')
  await expect(people).toHaveCount(10)
  for (const count of [20, 24]) {
    await end.scrollIntoViewIfNeeded()
    await expect(people).toHaveCount(count)
  }
  expect(await people.allTextContents()).not.toContain(last)
})
