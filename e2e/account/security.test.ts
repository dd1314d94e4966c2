import { emergencyContactList } from '../../src/api/common.ts'
import { unblockUser } from '../../src/api/pairLink.ts'
import { register } from '../../sandbox/world/account/accounts.ts'
import { female } from '../../src/api/model.ts'
import { control, expect, tap, test, type Phone } from '../phone.ts'

/** Somebody of whom the backend knows no more than the fitness profile. */
async function signInNewcomer(phone: Phone) {
  const number = '13900139001'
  register(number).account.sex = female
  await phone.signIn(number)
}

test('who proves their identity is let through and stays known', async ({ page, phone, view }) => {
  await signInNewcomer(phone)
  await phone.open('/subPackages/mine/authen')
  const submit = view.getByRole('button', { name: '提交认证' })
  await expect(submit).toBeDisabled()
  await view.getByLabel('真实姓名').fill('王小明')

  const id = view.getByLabel('证件号码')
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
  await view.getByRole('checkbox').click()
  await submit.click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(id).toHaveValue('110101199003070010')

  await id.fill(' 110101 19900307 002x')
  await submit.click()
  await expect(view).toContainText('已认证')
  await expect(id).toHaveValue(`1${'*'.repeat(16)}X`)
  expect(await phone.stored('userInfo')).toMatchObject({ isRealName: 1, realName: '王小明' })
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
})

test('up to three people are told of an alarm', async ({ page, phone, view }) => {
  await signInNewcomer(phone)
  await phone.open('/subPackages/mine/setup/contacts/contacts')
  const contacts = view.getByRole('listitem')
  const number = view.getByLabel('手机号码')
  // With its end cut off it would be somebody else's.
  await number.fill('13900139000')
  for (let digit = 0; digit < 5; digit++) await number.press('ArrowLeft')
  await number.press('7')
  await view.getByLabel('真实姓名').fill('李雷')
  await tap(view, '保存')
  await expect(view.getByText('手机号码不正确')).toBeVisible()
  await page.waitForTimeout(1000)

  for (const [index, name] of ['李雷', '韩梅梅', '林涛'].entries()) {
    await number.fill(`+86 137 0013 700${index}`)
    await view.getByLabel('真实姓名').fill(name)
    // The consent holds for all of them.
    if (!index) await view.getByRole('checkbox').click()
    // One tap a second counts.
    else await page.waitForTimeout(1000)
    await tap(view, '保存')
    if (index === 1) control.next(emergencyContactList, { status: 502 })
    await tap(view, '确定')
    // Who is saved but not listed would be entered twice.
    if (index === 1) {
      await expect(view.getByText('添加新联系人')).toHaveCount(0)
      await tap(view, '已保存，列表加载失败')
    }
    await expect(contacts).toHaveCount(index + 1)
    if (index < 2) await tap(view, '添加新联系人')
  }
  await expect(view.getByText('添加新联系人')).toHaveCount(0)
  expect(await phone.stored('userInfo')).toMatchObject({ isUrgencyList: 1 })

  for (const left of [2, 1, 0]) {
    await contacts.first().getByRole('button', { name: '编辑' }).click()
    await tap(view, '删除紧急联系人')
    await tap(view, '确定')
    await expect(contacts).toHaveCount(left)
  }
  await expect(number).toHaveValue('')
  expect(await phone.stored('userInfo')).toMatchObject({ isUrgencyList: 0 })
})

test('25 blocked people come in three pages, and one is let in again', async ({ phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/blacklist/blacklist')
  const people = view.getByRole('listitem')
  const end = view.locator('.list-end')
  for (const count of [10, 20, 25]) {
    await expect(people).toHaveCount(count)
    await end.scrollIntoViewIfNeeded()
  }
  await expect(end).toContainText('没有更多了')

  const last = await people.last().textContent()
  await people.last().getByRole('button').click()
  control.next(unblockUser, { wait: 1000 })
  await tap(view, '确认')
  // Somebody else is asked about when the reply comes.
  const cancel = view.getByRole('dialog').getByRole('button', { name: '取消' })
  await cancel.click()
  await people.nth(1).getByRole('button').click()
  await expect(people).toHaveCount(10)
  await cancel.click()
  for (const count of [20, 24]) {
    await end.scrollIntoViewIfNeeded()
    await expect(people).toHaveCount(count)
  }
  expect(await people.allTextContents()).not.toContain(last)
})
