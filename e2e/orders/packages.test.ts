import { refundOrder } from '../../src/api/lessons.ts'
import * as coach from '../../sandbox/control/orders/coach.ts'
import { bookLesson, grantPackage } from '../../sandbox/control/orders/gym.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { female } from '../../src/api/model.ts'
import { control, expect, tap, test } from '../phone.ts'

const packages = '/subPackages/Private/index'

test('what is left of a package is paid back, once its open lesson is over', async ({
  page,
  phone,
  view,
}) => {
  const lesson = bookLesson(demoUser.id)
  await phone.signIn()
  await phone.open(packages)
  await expect(view.getByRole('article')).toContainText(/16\s*\/20次/)
  await tap(view, '上课记录')
  await expect(view.getByText('余次：16 / 20')).toBeVisible()
  await expect(view.getByText('订单编号')).toHaveCount(4)
  await view.getByText('订单编号').first().click()
  await expect(view.locator('main')).toContainText(/课包抵扣\s*-¥[1-9].*合计\s*¥\s*0\.00/)
  await phone.back()

  await tap(view, '申请退款')
  await tap(view, '确认')
  await expect(view.getByText('您当前有正在进行中的订单')).toBeVisible()
  await tap(view, '我知道了')

  for (const step of [coach.prepare, coach.start, coach.finish]) step(lesson)
  control.next(refundOrder, { refuse: '系统繁忙' })
  await tap(view, '确认')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await tap(view, '确认')
  await expect(page.getByText('申请成功')).toBeVisible()
  await expect(view.getByRole('article')).toContainText('已退款')

  await tap(view, '上课记录')
  await expect(view.getByRole('button', { name: '申请退款' })).toBeDisabled()
})

test('a new account has no package, and one that it is given offers no refund', async ({
  phone,
  view,
}) => {
  const { account } = register('13900139001')
  account.sex = female
  await phone.signIn(account.phone)
  await phone.open(packages)
  await expect(view.getByText('暂无私课')).toBeVisible()

  grantPackage(account.id, { isGift: true })
  await phone.comeBack()
  await tap(view, '上课记录')
  await expect(view.getByText('余次：10 / 10')).toBeVisible()
  await expect(view.getByRole('button', { name: '申请退款' })).toBeHidden()
})
