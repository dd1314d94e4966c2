import type { Locator } from '@playwright/test'
import { register, userWith } from '../../sandbox/world/account/accounts.ts'
import { secondaryCity } from '../../src/api/common.ts'
import { userInfoByAuth } from '../../src/api/account.ts'
import { personalData, personalDatau } from '../../src/api/mine.ts'
import { male } from '../../src/api/model.ts'
import { pickPhotos } from '../album.ts'
import { hold } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'

const profile = '/subPackages/mine/siderBar/setInfo'
const row = (view: Locator, label: string) =>
  view.getByRole('button', { name: new RegExp(`^${label}`) })

/** Taps options that are in sight of their wheels, and the sheet's buttons. */
async function turnTo(view: Locator, ...options: string[]) {
  for (const name of options) {
    await view.getByRole('dialog').getByRole('button', { name, exact: true }).click()
  }
}

test.beforeEach(({ phone }) => phone.signIn())

test('name, portrait and weight come back after a restart, and show elsewhere', async ({
  page,
  phone,
  view,
}) => {
  await phone.open(profile)
  await row(view, '昵称').click()
  await view.getByLabel('昵称').fill('')
  await view.getByLabel('昵称').pressSequentially('一二三四五六七八九十多')
  control.next(personalDatau, { refuse: '昵称包含敏感词' })
  await tap(view, '保存')
  await expect(page.getByText('昵称包含敏感词')).toBeVisible()
  await expect(view.getByLabel('昵称')).toHaveValue('一二三四五六七八九十')
  await view.getByLabel('昵称').fill('小满&100%')
  await tap(view, '保存')
  await expect(row(view, '昵称')).toContainText('小满&100%')

  await row(view, '简介').click()
  await view.getByLabel('简介').fill('每天五公里')
  await expect(view.getByText('5/200')).toBeVisible()
  await tap(view, '保存')
  await expect(row(view, '简介')).toContainText('每天五公里')

  await row(view, '头像').click()
  await pickPhotos(page, [3])
  await expect.poll(() => userWith().avatar).toMatch(/^\/storage\//)

  // The second change follows while the first is still on its way.
  control.next(personalDatau, { wait: 1500 })
  await row(view, '身高').click()
  await turnTo(view, '170cm', '确认')
  await row(view, '体重').click()
  await turnTo(view, '54', '7kg', '保存')
  await expect
    .poll(() => phone.stored('userInfo'))
    .toMatchObject({ nickName: '小满&100%', height: 170, weight: '54.7' })

  await page.goto('about:blank')
  await phone.open(profile)
  await expect(row(view, '昵称')).toContainText('小满&100%')
  await expect(row(view, '头像').locator('img')).toHaveAttribute('src', userWith().avatar)
  await expect(row(view, '身高')).toContainText('170cm')
  await expect(row(view, '体重')).toContainText('54.7kg')
  await phone.follow('/subPackages/order/orderPersonInfo')
  await expect(view.getByLabel('体重')).toHaveValue('54.7')
})

test('nothing is changed without the record, and no province gets a foreign city', async ({
  page,
  phone,
  view,
}) => {
  control.next(personalData, { refuse: '服务繁忙' })
  await phone.open(profile)
  await expect(view.getByText('服务繁忙')).toBeVisible()
  await expect(row(view, '性别')).toBeHidden()
  await tap(view, '重新加载')

  await row(view, '所在地区').click()
  await expect(view.getByRole('dialog').getByText('上海市')).toHaveCount(2)
  control.next(secondaryCity, { refuse: '服务繁忙' })
  await turnTo(view, '浙江省', '确认')
  await expect(page.getByText('请选择城市')).toBeVisible()
  expect(userWith()).toMatchObject({ province: '上海市', city: '上海市' })
  control.next(secondaryCity, { refuse: '服务繁忙' })
  await turnTo(view, '江苏省', '加载失败，点击重试', '南京市', '浙江省')
  await turnTo(view, '宁波市', '确认')
  await expect.poll(userWith).toMatchObject({ province: '浙江省', city: '宁波市' })
  await expect(row(view, '所在地区')).toContainText('宁波市')
})

test('a name on its way stands on the tab already', async ({ page, phone, view }) => {
  await phone.open('/pages/mine/mine')
  await phone.follow(profile)
  await row(view, '昵称').click()
  await view.getByLabel('昵称').fill('小满&100%')
  const letGo = await hold(page, personalDatau)
  await tap(view, '保存')
  await phone.back()
  await phone.back()
  await expect(view.getByRole('heading', { name: '小满&100%' })).toBeVisible()
  letGo()
  await expect.poll(() => phone.stored('userInfo')).toMatchObject({ nickName: '小满&100%' })
  await expect(view.getByRole('heading', { name: '小满&100%' })).toBeVisible()
})

test('the next user neither sees nor waits for a name that is still being saved', async ({
  page,
  phone,
  view,
}) => {
  const next = { ...register('13900139000').account, sex: male, nickName: '林一' }
  Object.assign(register('13900139000').account, next)
  await phone.device({ phoneNumber: '13900139000' })
  await phone.open(profile)
  await row(view, '昵称').click()
  await view.getByLabel('昵称').fill('苏小满的新名字')
  const letGo = await hold(page, personalDatau)
  await tap(view, '保存')
  await phone.follow('/subPackages/mine/setup/index')
  await tap(view, '退出登录')
  await tap(page.getByRole('dialog', { name: '一键登录' }), '一键登录')
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])

  await phone.follow('/pages/mine/mine')
  await expect(view.getByRole('heading', { name: '林一' })).toBeVisible()
  await phone.follow(profile)
  await expect(row(view, '昵称')).toContainText('林一')
  letGo()
})

for (const [who, number] of [
  ['the demo user', '13800138000'],
  ['a new user', '13900002222'],
] as const)
  test(`${who} changes the portrait and at once the name, and both stay`, async ({
    page,
    phone,
    view,
  }) => {
    register(number).account.sex ??= male
    await phone.signIn(number)
    await phone.open(profile)
    control.next(personalDatau, { wait: 2000 })
    await row(view, '头像').click()
    await pickPhotos(page, [3])
    await expect(row(view, '头像').locator('img')).toHaveAttribute('src', /^\/storage\//)
    await row(view, '昵称').click()
    await view.getByLabel('昵称').fill('小满')
    // Neither a profile from before the save nor a dead line after it takes the name back.
    control.next(userInfoByAuth, { refuse: '服务繁忙' })
    await tap(view, '保存')
    await expect(row(view, '昵称')).toContainText('小满')
    expect(userWith(number)).toMatchObject({
      nickName: '小满',
      avatar: expect.stringMatching(/^\/storage\//),
    })
    expect(await phone.stored('userInfo')).toMatchObject({ nickName: '小满' })
  })

test.describe('in the oldest Chrome', () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 13) Chrome/111.0.0.0 Mobile Safari/537.36' })

  test('who closed the file dialog without a choice may open it again', async ({ page, view }) => {
    await page.goto(`/#${profile}`)
    for (let time = 0; time < 3; time++) {
      // It closes, and the browser says nothing.
      const dialog = page.waitForEvent('filechooser')
      await row(view, '头像').click()
      await dialog
    }
  })
})
