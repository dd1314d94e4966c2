import { register } from '../../sandbox/world/account/accounts.ts'
import { delSearch } from '../../src/api/community.ts'
import { control, expect, tap, test } from '../phone.ts'

test.beforeEach(({ phone }) => phone.signIn())

test('users are found page by page, and the word is remembered', async ({ page, phone, view }) => {
  for (let i = 10; i < 35; i++) register(`139000000${i}`).account.nickName = `划船机${i}号`
  await phone.open('/subPackages/community/search?searchType=9')
  const field = view.getByPlaceholder('请输入用户昵称')
  await expect(field).toBeFocused()
  await field.fill(' 划船 ')
  await field.press('Enter')
  const marks = view.locator('mark')
  await expect(marks).toHaveText(Array(20).fill('划船'))

  // The next page belongs to what was searched, not to what is typed since.
  await field.fill('别的')
  await marks.last().scrollIntoViewIfNeeded()
  await expect(marks).toHaveCount(25)
  await marks.last().scrollIntoViewIfNeeded()
  await expect(page.getByText('没有更多数据了')).toBeVisible()
  await field.press('Enter')
  await expect(view.getByText('暂无数据')).toBeVisible()

  await tap(view, '清空')
  await tap(view, '划船')
  await tap(view, '划船机10号')
  await expect(view).toHaveAttribute('data-route', 'subPackages/coachOrUser/userInfo')
  await phone.back()

  await tap(view, '清空')
  await tap(view, '删除历史搜索')
  const question = view.getByRole('dialog')
  control.next(delSearch, { refuse: '请稍后再试' })
  await tap(question, '删除')
  await expect(page.getByText('请稍后再试')).toBeVisible()
  await expect(view.getByRole('button', { name: '别的' })).toBeVisible()
  await tap(question, '删除')
  await expect(view.getByRole('button', { name: '别的' })).toBeHidden()
})

test('a coach of any city is found without a position', async ({ phone, view }) => {
  await phone.open('/subPackages/community/search?searchType=1')
  await view.getByPlaceholder('搜索教练').fill('钱塘')
  await view.getByPlaceholder('搜索教练').press('Enter')
  await view.getByRole('button', { name: /钱塘.?月.*\d+km 浙江省杭州市/ }).click()
  await expect(view).toHaveAttribute('data-route', 'subPackages/coachOrUser/detail')
})
