import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import type { DoorOrderDetail } from '@/api/order'
import { entries, viewOf } from '@/features/orders/detail/statuses'
import { DoorOrderStatus } from './statuses'

const inMinutes = (minutes: number) => dayjs().add(minutes, 'minute').format()

function shown(order: Partial<DoorOrderDetail>) {
  const usual = { statusName: '后端的话', startTime: inMinutes(31) }
  const view = viewOf(DoorOrderStatus, { ...usual, ...order } as DoorOrderDetail)
  return { ...view, bar: view.actions.map((action) => entries[action].text).join(' ') }
}

const beforeClass = '紧急求助 联系教练 电话联系 联系客服'
const inClass = '紧急求助 联系客服 查看健康筛查 投诉举报'

it.each<[statuses: number[], icon: string | undefined, bar: string, hint?: string]>([
  [[0], 'model/time.png', '', '请在倒计时内完成支付，超时预约将自动取消。'],
  [
    [9],
    'model/time.png',
    '联系教练 电话联系 联系客服 取消订单',
    '8分钟内教练未接单，订单将自动取消。',
  ],
  [[10], 'coach/people1.png', `${beforeClass} 取消订单`, '教练已经接单，请您耐心等待哦!'],
  [[15], undefined, beforeClass],
  [[1], 'order/ydd.png', `${beforeClass} 取消订单`],
  [[2], 'model/time.png', `${inClass} 提前下课`],
  [[21], 'model/time.png', inClass],
  [[3, 4, 19], 'order/success.png', '联系客服 查看健康筛查 投诉举报 服务打赏'],
  [[16, 8], 'order/success.png', '联系客服 投诉举报'],
  [[20], 'order/cancel.png', '联系客服 查看健康筛查'],
  [[5, 6, 7], 'order/cancel.png', '联系客服 投诉举报'],
  [[18], undefined, '联系客服 投诉举报'],
  [[99], undefined, '联系客服'],
])('shows the statuses %j with %s and "%s"', (statuses, icon, bar, hint = undefined) => {
  for (const status of statuses) {
    const view = shown({ status })
    expect([view.banner?.icon, view.bar, view.hint]).toEqual([icon, bar, hint])
    if (icon) expect(view.banner?.text).toBe(status === 21 ? '上课中' : '后端的话')
  }
})

it.each<[Partial<DoorOrderDetail>, string, boolean]>([
  [{ status: 10, startTime: inMinutes(30) }, '取消订单', false],
  [{ status: 1, startTime: inMinutes(30) }, '取消订单', false],
  [{ status: 9, startTime: inMinutes(-5) }, '取消订单', true],
  [{ status: 8, afterSalesStatus: 3 }, '投诉举报', false],
  [{ status: 16, afterSalesStatus: 3 }, '投诉举报', true],
  [{ status: 99, showTrainButton: true }, '查看训练记录', true],
])('with %j, "%s" is offered: %s', (order, entry, isOffered) => {
  expect(shown(order).bar.includes(entry)).toBe(isOffered)
})
