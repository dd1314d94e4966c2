import type { Locator } from '@playwright/test'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { addContact } from '../../sandbox/world/account/contacts.ts'
import { courseNamed } from '../../sandbox/world/booking/courses.ts'
import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { cardsOf } from '../../sandbox/world/wallet/countCards.ts'
import { expect, tap, test } from '../phone.ts'

const card = (view: Locator, name: string) => view.locator('article').filter({ hasText: name })

async function book(view: Locator, course: string) {
  await view.getByRole('article').filter({ hasText: '沈若溪' }).getByText('去下单').click()
  const sheet = view.getByRole('dialog', { name: '预约课程' })
  await sheet.getByRole('tab', { name: '教练到家' }).click()
  await tap(sheet, course)
  await sheet.getByText('确认下单').click()
}

test.beforeEach(async ({ page, phone }) => {
  await page.clock.install()
  await phone.signIn()
  await phone.store({ hiddenNewGuidance: true })
  await phone.device({ wallet: 'pay' })
})

test('a bought card pays a lesson at home and shows that use', async ({ page, phone, view }) => {
  test.slow()
  const user = userWith()
  addContact(user, { name: '苏大强', mobile: '13900139000' })
  await phone.open('/subPackages/mine/card/card')
  await view.getByRole('tab', { name: '已用完' }).click()
  await tap(view, '卡包商城')
  await expect(view.getByText('上海市', { exact: true })).toBeVisible()
  await expect(card(view, '三次卡')).toContainText('¥894.00 /3次')
  await tap(card(view, '三次卡'), '去购买')
  await tap(view, '立即购买')
  await tap(view, '确认支付')
  await tap(view, '去卡包')
  await expect(card(view, '三次卡')).toContainText('剩余 3次')
  await phone.back()

  await book(view, '产后恢复训练')
  await expect(view.getByText('次卡已抵扣课程费 ¥')).toBeVisible()
  await tap(view, '课程开始时间')
  await view.getByText('明天').click()
  await view.getByRole('radio', { disabled: false }).first().click()
  await view.getByText('确定').click()
  await view.getByRole('checkbox').click()
  await tap(view, '立即支付')
  await tap(view, '确认支付')
  await expect.poll(phone.stack).toContain('subPackages/order/tipShowView')

  await phone.follow('/subPackages/mine/card/card')
  await expect(card(view, '三次卡')).toContainText('剩余 2次')
  await card(view, '三次卡').click()
  await expect(view.getByText('￥894', { exact: true })).toBeVisible()
  await tap(view, '使用记录')
  await expect(view.getByText('余次：2/3')).toBeVisible()
  await expect(view.getByRole('listitem')).toContainText(ordersOf(user.id)[0].number)
  await page.clock.fastForward(1000)
  await tap(view, '产后恢复训练 -1次')
  await expect.poll(phone.stack).toContain('subPackages/order/doorDetail')
})

test('the wallet keeps its tab, and offers a card only where none is in use', async ({
  phone,
  view,
}) => {
  cardsOf(userWith().id)[0].left = 0
  await phone.open('/subPackages/mine/card/card')
  await expect(view.getByText('立即购买')).toBeVisible()
  await view.getByRole('tab', { name: '已过期' }).click()
  await expect(view.locator('article')).toContainText(['上门次卡 · 已过期'])
  await expect(view.getByText('立即购买')).toBeHidden()
  await view.getByText('次卡单价：¥99.9', { exact: true }).click()
  await expect(view.getByText('本单不支持退款服务')).toBeVisible()
  await phone.back()
  await expect(view.locator('article')).toContainText(['上门次卡 · 已过期'])
})

test('without a position the mall forgets the city, and can look again', async ({
  page,
  phone,
  view,
}) => {
  await phone.device({ locationSignal: false })
  await phone.store({ cityCode: '330106' })
  await phone.open('/subPackages/mine/card/mall')
  await expect(view.getByText('该城市还未开通')).toBeVisible()
  expect(await phone.stored('cityCode')).toBe('')
  await page.evaluate(() => (window.device.locationSignal = true))
  await tap(view, '重新定位')
  await expect(view.getByText('上海市可用')).toHaveCount(4)
})

test('the picker gives a coupon up for a card only when the user agrees', async ({
  page,
  phone,
  view,
}) => {
  const [held] = cardsOf(userWith().id)
  held.course = courseNamed('上门肩颈舒缓')
  await phone.open()
  await book(view, '上门肩颈舒缓')
  await expect(view.getByText('立即支付')).toBeVisible()
  await phone.follow('/subPackages/cards/list')
  await expect(view.getByRole('heading', { name: '选择次卡' })).toBeVisible()
  await view.getByRole('radio').click()
  await tap(page.getByRole('dialog'), '取消')
  await view.getByRole('radio').click()
  await tap(page.getByRole('dialog'), '确认')
  await expect(view.getByText('次卡已抵扣课程费 ¥')).toBeVisible()

  await phone.follow(`/subPackages/cards/list?measuredCardNo=${held.cardNo}`)
  await expect(view.getByRole('heading', { name: '选择次卡' })).toBeVisible()
  await expect(view.getByRole('radio')).toBeChecked()
  await tap(view, '不使用次卡')
  await expect(view.getByText('立即支付')).toBeVisible()
  await expect(view.getByText('次卡已抵扣课程费 ¥')).toBeHidden()
})
