import { demoUser, userWith } from '../../sandbox/world/account/accounts.ts'
import { personNamed } from '../../sandbox/world/community/people.ts'
import { isFollowing } from '../../sandbox/world/community/follows.ts'
import { pickPhotos } from '../album.ts'
import { signInNewcomer } from '../orders/newcomer.ts'
import { expect, tap, test } from '../phone.ts'

/** Follows the demo user, who doesn't follow back. */
const fan = personNamed('一颗西柚')

test.beforeEach(({ phone }) => phone.signIn())

test('a new cover is asked leave for, stored and shown', async ({ page, phone, view }) => {
  await phone.open('/subPackages/mine/userInfo')
  await tap(view, '设置背景')
  await tap(view.getByRole('dialog', { name: '开启相机权限' }), '开启权限')
  await pickPhotos(page, [3])
  const head = view.locator('.head')
  await expect(head).toHaveAttribute('style', /blob:/)
  await expect.poll(() => userWith().cover).toContain('/storage/')
  await phone.back()
  await phone.follow('/subPackages/mine/userInfo')
  await expect(head).toHaveAttribute('style', /\/storage\//)
  await view.getByText('晨跑第二年').click()
  await expect(page.locator('.van-image-preview img')).toHaveAttribute('src', userWith().cover!)
})

test('no age and no star sign are made up for a new user', async ({ phone, view }) => {
  await signInNewcomer(phone)
  await phone.open('/subPackages/mine/userInfo')
  await expect(view.getByText('LV1')).toBeVisible()
  await expect(view.getByText(/岁|座$/)).toHaveCount(0)
})

test('a fan is followed back and left again, and the counts follow', async ({ phone, view }) => {
  await phone.open('/subPackages/mine/userInfo')
  const following = view.getByRole('button', { name: /^\d+ 关注$/ })
  const before = parseInt((await following.textContent())!)
  const row = view.getByRole('group', { name: fan.name })

  await tap(view, '粉丝')
  await tap(row, '回关')
  await expect(row.getByRole('button', { name: '互相关注' })).toBeVisible()
  await phone.back()
  await expect(following).toHaveText(`${before + 1}关注`)

  await following.click()
  await tap(row, '已关注')
  await tap(view.getByRole('dialog'), '不再关注')
  await expect(row).toBeHidden()
  expect(isFollowing(demoUser.id, fan.id)).toBe(false)
})

test("a follow made on the fan's homepage shows in the list below", async ({ phone, view }) => {
  await phone.open('/subPackages/mine/info/fsList')
  await tap(view, fan.name)
  await view.getByRole('button', { name: '关注', exact: true }).click()
  await expect(view.getByRole('button', { name: '已关注' })).toBeVisible()
  await phone.back()
  await expect(view.getByRole('group', { name: fan.name })).toContainText('互相关注')
})
