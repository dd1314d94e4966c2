import { givePrize, handlePrize } from '../../sandbox/control/rewards/prizes.ts'
import { register } from '../../sandbox/world/account/accounts.ts'
import { addressesOfType } from '../../sandbox/world/account/addresses.ts'
import { destinationOf } from '../../sandbox/world/rewards/prizes.ts'
import { addressFor } from '../../src/api/address.ts'
import { getAwardReceive } from '../../src/api/mine.ts'
import { male } from '../../src/api/model.ts'
import { drag } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

const prizes = '/subPackages/mine/siderBar/myPrize'

test('a won thing is claimed to an address and sent; a card tells where it is good', async ({
  page,
  phone,
  view,
}) => {
  const won = givePrize('watch')
  await phone.signIn()
  await phone.open(prizes)
  await view.getByRole('tab', { name: '实物' }).click()
  const watch = view.getByRole('button', { name: '运动手表' })
  await expect(watch.getByAltText('未兑奖')).toBeVisible()
  await expect(view).not.toContainText('健身房月卡')

  await watch.click()
  await tap(view, '选择地址')
  await view.getByText('苏小满').click()
  await tap(view, '上海市黄浦区梧桐里小区6号楼 1203室')
  await view.getByText('苏小满').click()
  await tap(view, '立即兑换')
  await expect(page.getByText('兑换成功')).toBeVisible()
  await expect(watch.getByAltText('待发货')).toBeVisible()
  await expect(view.getByRole('tab', { selected: true })).toHaveText('实物')
  expect(destinationOf(won)?.realName).toBe('苏小满')

  handlePrize('shipped')
  await drag(watch, { y: 140 })
  await expect(watch.getByAltText('待收货')).toBeVisible()

  await view.getByRole('tab', { name: '健身卡' }).click()
  await tap(view, '健身房月卡 获奖日期')
  await expect(view.getByRole('region', { name: '兑奖详情' })).toContainText('兑奖地址上海市')
  await tap(view, '客服电话')
  await expect
    .poll(() => page.evaluate(() => JSON.stringify(window.device.log)))
    .toContain('55550188')
})

test('a user without addresses enters one, which a second try does not save twice', async ({
  page,
  phone,
  view,
}) => {
  const number = '13900001111'
  register(number).account.sex = male
  await phone.signIn(number)
  const won = givePrize('mat', number)
  await phone.open(`${prizes}ExchangeThing?id=${won.id}`)
  await view.getByLabel('手机号码').fill('1390')
  await expect(view).toContainText('手机号码不正确')
  await expect(view).not.toContainText('请输入详细地址')
  await tap(view, '立即兑换')
  await expect(view).toContainText('请输入收货地址')

  await view.getByLabel('收货人').fill('周一鸣')
  await view.getByLabel('手机号码').fill(number)
  await view.getByLabel('门牌号').fill('2号楼 501')
  await view.getByText('省、市、区、街道').click()
  await page.getByRole('radiogroup', { name: '地点' }).getByRole('radio').first().click()
  await page.getByRole('button', { name: '确定' }).click()
  control.next(getAwardReceive, { refuse: '系统繁忙' })
  await tap(view, '立即兑换')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await page.waitForTimeout(400)
  await tap(view, '立即兑换')
  await expect(page.getByText('兑换成功')).toBeVisible()

  const entered = { realName: '周一鸣', name: '上海市  黄浦区', city: '上海市', isDefault: 1 }
  expect(addressesOfType(won.userId, addressFor.parcels)).toMatchObject([entered])
  expect(destinationOf(won)).toMatchObject(entered)
})
