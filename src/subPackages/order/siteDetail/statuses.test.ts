import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { bookingMode, siteKind, type SiteOrderDetail } from '@/api/order'
import { entries, viewOf } from '@/features/orders/detail/statuses'
import { SiteOrderStatus } from './statuses'

const inMinutes = (minutes: number) => dayjs().add(minutes, 'minute').format('YYYY-MM-DD HH:mm:ss')

function shown(order: Partial<SiteOrderDetail>) {
  const usual = {
    statusName: '后端的话',
    orderMode: bookingMode.chosen,
    orderType: siteKind.gym,
    startTime: inMinutes(31),
  }
  const view = viewOf(SiteOrderStatus, { ...usual, ...order } as SiteOrderDetail)
  return { ...view, menu: view.actions.map((action) => entries[action].text).join(' ') }
}

const beforeClass = '联系教练 电话联系 联系客服'

test.each<[number[], icon: string | undefined, menu: string, hint?: string]>([
  [[0], 'model/time.png', '', '请在倒计时内完成支付，超时预约将自动取消。'],
  [[1], 'order/ydd.png', `${beforeClass} 取消订单`, '若8分钟内教练未接单，订单将自动取消。'],
  [
    [2],
    'coach/people1.png',
    `${beforeClass} 取消订单`,
    '教练已经接单，将按时出发，请您耐心等待哦!',
  ],
  [[3], 'order/success.png', `${beforeClass} 取消订单`],
  [[10], 'order/success.png', beforeClass],
  [[4], 'model/time.png', '联系教练 联系客服 查看健康筛查 投诉举报 提前下课'],
  [[17], 'coach/people1.png', '联系客服 查看健康筛查 投诉举报'],
  [[5, 14], 'order/success.png', '联系客服 查看健康筛查 投诉举报 服务打赏'],
  [[6], 'order/success.png', '联系客服 投诉举报 服务打赏'],
  [[12, 13], 'order/success.png', '联系客服 投诉举报'],
  [[19], 'order/success.png', '联系客服 查看健康筛查'],
  [[20], 'order/cancel.png', '联系客服 查看健康筛查'],
  [[7, 8, 15], 'order/cancel.png', '联系客服 投诉举报'],
  [[9], 'model/time.png', '联系客服'],
  [[16, 18], undefined, '联系客服 投诉举报'],
  [[99], undefined, '联系客服'],
])('status %j shows %s and offers "%s"', (statuses, icon, menu, hint = undefined) => {
  for (const status of statuses) {
    const view = shown({ status })
    expect([view.banner?.icon, view.menu, view.hint]).toEqual([icon, menu, hint])
    if (icon) expect(view.banner?.text).toBe(status === 17 ? '上课中' : '后端的话')
  }
})

test.each([
  [1, 1, false],
  [3, 1, false],
  [2, 1, true],
  [1, 2, true],
  [3, 2, true],
] as const)(
  'half an hour before, status %i of type %i can be cancelled: %s',
  (status, orderType, can) => {
    expect(shown({ status, orderType, startTime: inMinutes(30) }).menu.includes('取消订单')).toBe(
      can,
    )
  },
)

test('an order is told in red until it is over, and by the backend’s word in any status', () => {
  const banners = Array.from({ length: 22 }, (_, status) => ({
    ...shown({ status }).banner,
    status,
  }))
  const red = banners.filter(({ isUnderWay }) => isUnderWay).map(({ status }) => status)
  expect(red).toEqual([0, 1, 2, 3, 4, 9, 10, 17])
  expect(banners.every(({ text }) => text)).toBe(true)
})

test('a published order threatens no cancellation, and a settled refund takes no complaint', () => {
  expect(shown({ status: 1, orderMode: bookingMode.published }).hint).toBeUndefined()
  expect(shown({ status: 13, afterSalesStatus: 3 }).menu).toBe('联系客服')
})
