import { cancelNewDoor, delOrder, getList } from '../../src/api/order.ts'
import * as cashier from '../../sandbox/control/orders/refunds.ts'
import { control, expect, tap, test } from '../phone.ts'
import { signInNewcomer } from './newcomer.ts'

const list = 'subPackages/order/order'

test.beforeEach(({ page }) => page.clock.install())

test('a new account pays, cancels late and sees the refund arrive', async ({
  page,
  phone,
  view,
}) => {
  const order = (await signInNewcomer(phone))('上门增肌力量', 'unpaid')
  await phone.open(`/${list}`)
  await tap(view, '付款')
  await view.getByRole('radio', { name: '支付宝支付' }).click()
  await tap(view, '确认支付')
  await page.getByRole('button', { name: '确认付款' }).click()
  await page.getByRole('button', { name: '返回Sorvek' }).click()
  await expect(view.getByText('教练上门')).toBeVisible()
  await phone.follow(`/${list}`)

  control.advance(6 * 60_000)
  await tap(view, '取消订单')
  await expect(view.getByRole('heading', { name: '取消教练到家' })).toBeVisible()
  const reason = view.getByRole('radio', { name: '想换一位教练' })
  async function confirm() {
    await page.clock.fastForward(2000)
    await tap(view, '确认取消')
  }
  await confirm()
  await expect(page.getByText('取消原因未填完，请先填写再提交')).toBeVisible()

  await reason.click()
  control.next(cancelNewDoor, { refuse: '系统繁忙' })
  await confirm()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(reason).toBeChecked()

  await confirm()
  await page.getByRole('button', { name: '取消', exact: true }).click()
  await expect(reason).toBeChecked()
  expect(order.stage).toBe('paid')

  await confirm()
  await expect(page.getByText('当前已超过5分钟,确认是否取消?')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await view.getByText('退款中').click()
  await expect(view.getByRole('heading', { name: '已发起退款' })).toBeVisible()
  await expect(view.getByRole('heading', { name: '退回支付宝' })).toBeVisible()
  await expect(view.getByRole('heading', { name: '上门增肌力量' })).toBeVisible()

  control.advance(3 * 60_000)
  await phone.comeBack()
  await expect(view.getByRole('heading', { name: '退款完成' })).toBeVisible()
  await tap(view, '查看全部')
  await expect(view.getByRole('heading', { name: '进度详情' })).toBeVisible()
  await expect(view.getByRole('img', { name: '已完成' })).toHaveCount(3)
  await phone.back()
  await expect(view.getByText('取消进度')).toBeVisible()
  await phone.back()
  await expect(view.getByText('已退款')).toBeVisible()
})

test('orders are given up, ended and deleted from their cards', async ({ page, phone, view }) => {
  const order = await signInNewcomer(phone)
  order('增肌力量私教', 'running', 10)
  order('线上减脂私教', 'unpaid')
  await phone.open(`/${list}`)
  const dialog = page.getByRole('dialog')
  const cards = view.getByRole('article').filter({ hasText: '教练：' })

  await expect(cards.first()).toContainText('线上 | 时长：45分钟')
  await tap(view, '取消订单')
  await tap(dialog, '放弃支付')
  await expect(cards.first()).toContainText('已取消')

  await view.getByRole('tab', { name: '上课中' }).click()
  await tap(view, '确认下课')
  await tap(dialog, '确认')
  await expect(view.getByText('暂无订单')).toBeVisible()

  await view.getByRole('tab', { name: '已完成' }).click()
  await tap(view, '更多')
  await tap(view, '删除订单')
  control.next(delOrder, { refuse: '系统繁忙' })
  await tap(dialog, '确认')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(cards).toHaveCount(1)
  await page.clock.fastForward(1000)
  await tap(dialog, '确认')
  await expect(cards).toHaveCount(0)
  await view.getByRole('tab', { name: '全部' }).click()
  await expect(cards).toHaveCount(1)
})

test('a question stays until it is answered, whatever an earlier answer leads to', async ({
  page,
  phone,
  view,
}) => {
  const order = await signInNewcomer(phone)
  order('上门增肌力量', 'unpaid')
  order('增肌力量私教', 'finished', 10)
  await phone.open(`/${list}`)
  const dialog = page.getByRole('dialog')
  let answer = () => undefined as void
  const isAnswered = new Promise<void>((resolve) => (answer = resolve))
  await page.route(`**${cancelNewDoor.path}*`, (call) => isAnswered.then(() => call.continue()))
  await tap(view, '取消订单')
  await tap(dialog, '放弃支付')
  await phone.back()
  await tap(view, '更多')
  await tap(view, '删除订单')
  answer()
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(dialog.getByText('是否确认删除订单')).toBeVisible()
})

test('the list grows to its end, and is asked for again after a failure', async ({
  phone,
  view,
}) => {
  const order = await signInNewcomer(phone)
  for (let count = 0; count < 12; count++) order('增肌力量私教', 'finished')
  control.next(getList, { refuse: '系统繁忙' })
  await phone.open(`/${list}`)
  await tap(view, '重新加载')
  const cards = view.getByRole('article', { name: '增肌力量私教' })
  await expect(cards).toHaveCount(10)
  await cards.last().scrollIntoViewIfNeeded()
  await expect(cards).toHaveCount(12)
})

test('a failed refund says so, and its complaint is about the lesson', async ({
  page,
  phone,
  view,
}) => {
  const { number } = (await signInNewcomer(phone))('增肌力量私教', 'refunding')
  cashier.fail(number)
  await phone.open(`/subPackages/order/refundDetail?orderNumber=${number}&type=7`)
  await expect(view.getByRole('alert')).toHaveText('退款异常，请联系客服处理')
  const causes = page.waitForRequest(/informCause.*type=6/)
  await tap(view, '投诉举报')
  await causes
})

test('the older cancel page leads to the cancelled order', async ({ page, phone, view }) => {
  const order = (await signInNewcomer(phone))('上门增肌力量', 'paid', 6)
  await phone.open(`/subPackages/order/calloff?orderNumber=${order.number}&type=1`)
  await view.getByRole('radio', { name: '地址填写错误' }).click()
  await tap(view, '确认取消')
  await tap(page.getByRole('dialog'), '确认')
  await expect.poll(phone.stack).toEqual(['subPackages/order/doorDetail'])
  expect(order.stage).toBe('refunding')

  // A link that names no order has nothing to load again.
  await phone.follow('/subPackages/order/cancelOrder')
  await expect(view.getByText('没有找到要取消的订单')).toBeVisible()
})
