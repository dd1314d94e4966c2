import { activity } from '../../sandbox/control/rewards/energy.ts'
import { givePrize } from '../../sandbox/control/rewards/prizes.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import {
  addressesOfType,
  removeAddress,
  saveAddress,
} from '../../sandbox/world/account/addresses.ts'
import { claimTier } from '../../sandbox/world/rewards/activity.ts'
import { claimPrize } from '../../sandbox/world/rewards/prizes.ts'
import { moveTo, storeOrdersOf } from '../../sandbox/world/rewards/storeOrders.ts'
import { signForToday } from '../../sandbox/world/rewards/signIns.ts'
import { addressFor } from '../../src/api/address.ts'
import { expect, tap, test } from '../phone.ts'

test('what was done on another phone counts as done, and is no longer offered', async ({
  page,
  phone,
  view,
}) => {
  activity(30)
  signForToday(demoUser.id)
  await phone.signIn()
  await phone.open('/subPackages/power/index')
  await expect(view.getByText('当前活跃度：30')).toBeVisible()
  await tap(view, '活跃度30')
  claimTier(demoUser.id, 1)
  await tap(view, '立即领取')
  await expect(view.getByRole('button', { name: '已领取 活跃度30' })).toBeVisible()
  await expect(view.getByRole('dialog')).toBeHidden()

  await phone.follow('/subPackages/energyStore/order')
  await tap(view, '确认收货')
  moveTo(
    storeOrdersOf(demoUser.id).find(({ stage }) => stage === 'shipped')!,
    'received',
  )
  await tap(view.getByRole('dialog'), '确认收货')
  await expect(page.getByText('确认收货成功')).toBeVisible()
  await expect(view.getByRole('dialog')).toBeHidden()
  await expect(view.getByRole('button', { name: '确认收货' })).toBeHidden()
})

test('a prize whose address is gone asks for another; a claimed one is no longer offered', async ({
  phone,
  view,
}) => {
  const won = givePrize('watch')
  const [home] = addressesOfType(demoUser.id, addressFor.parcels)
  const old = saveAddress(demoUser.id, { ...home, id: '', realName: '苏立夏', isDefault: 1 })!
  await phone.signIn()
  await phone.open(`/subPackages/mine/siderBar/myPrizeDetail?id=${won.id}`)
  await tap(view, '选择地址')
  await view.getByText('苏立夏').click()
  await expect(view.getByRole('button', { name: '立即兑换' })).toBeVisible()
  removeAddress(demoUser.id, old.id)
  await tap(view, '立即兑换')

  await tap(view, '选择地址')
  await view.getByText('苏小满').click()
  await expect(view.getByRole('button', { name: '立即兑换' })).toBeVisible()
  claimPrize(demoUser.id, won.id, home.id)
  await tap(view, '立即兑换')
  await expect(view.getByAltText('待发货')).toBeVisible()
  await expect(view.getByRole('button', { name: '立即兑换' })).toBeHidden()
})
