import type { Locator } from '@playwright/test'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { personalData, personalDatau } from '../../src/api/mine.ts'
import { getBmi, getPersonal } from '../../src/api/mineSettings.ts'
import { control, expect, tap, test } from '../phone.ts'

const figure = '/subPackages/mine/figure'
const tile = (view: Locator, name: string) => view.getByRole('group', { name })
const band = (view: Locator) => view.locator('[aria-current=true]')

async function edit(view: Locator, name: string, text: string) {
  await tap(view, `修改${name}`)
  await tile(view, name).getByRole('textbox').fill(text)
}
const tapBeside = (view: Locator) => view.getByText('训练目标').click()

test.beforeEach(({ phone }) => phone.signIn())

test('height and weight are edited in place, and read the same everywhere', async ({
  phone,
  view,
}) => {
  await phone.open(figure)
  await expect(band(view)).toHaveText('正常')
  await expect(view.getByText('有少量运动经历')).toBeVisible()

  // The height's reply comes while the weight is typed.
  control.next(personalDatau, { wait: 500 })
  await edit(view, '身高', '160')
  await edit(view, '体重', '66.5')
  await expect(tile(view, '身高')).toContainText('160.0cm')
  await tapBeside(view)
  await expect(tile(view, '体重')).toContainText('66.5kg')
  await expect(view.getByRole('region', { name: '当前BMI' })).toContainText(/25\.98\s*超重/)
  await expect(band(view)).toHaveText('超重')

  // The whole profile is edited while the weight is still on its way.
  control.next(personalDatau, { wait: 1500 })
  await edit(view, '体重', '66')
  await tap(view, '编辑')
  // The page that is left has a tile of that name.
  await expect(view.getByRole('textbox', { name: '身高' })).toHaveValue('160')
  await view.getByText('增肌').click()
  await tap(view, '保存')
  await expect(view.getByRole('definition').first()).toHaveText('增肌')
  await expect(tile(view, '体重')).toContainText('66.0kg')

  await edit(view, '身高', '')
  await edit(view, '体重', '')
  await tapBeside(view)
  await expect(band(view)).toBeHidden()
  expect(userWith()).toMatchObject({ height: 120, weight: '', nickName: '苏小满' })
})

test('nothing is saved without the personal record, nor a field that was never filled', async ({
  page,
  phone,
  view,
}) => {
  const { height } = userWith()
  const posts: unknown[] = []
  page.on(
    'request',
    (call) => call.url().includes(personalDatau.path) && posts.push(call.postDataJSON()),
  )
  control.next(getPersonal, { status: 502 })
  control.next(personalData, { refuse: '系统繁忙', times: 2 })
  await phone.open(figure)
  await expect(view.getByText('加载失败')).toBeVisible()
  await tap(view, '修改身高')
  await edit(view, '体重', '60')
  await tapBeside(view)

  await edit(view, '体重', '61')
  await tapBeside(view)
  await expect(tile(view, '体重')).toContainText('61.0kg')
  expect(posts).toMatchObject([{ userName: '苏小满', height, weight: '61' }])
})

test('the BMI page has bands of its own, and names its source on iOS', async ({ phone, view }) => {
  userWith().weight = 80
  control.next(getBmi, { status: 502 })
  await phone.device({ platform: 'ios' })
  await phone.open('/subPackages/mine/bmi')
  await tap(view, '加载失败')
  await expect(view.getByRole('main')).toContainText(/28\.34\s*偏胖/)
  await expect(band(view)).toContainText('偏胖')
  await tap(view, 'BMI数据来源')
  await expect(view.getByRole('dialog')).toContainText('Apple 健康')
})
