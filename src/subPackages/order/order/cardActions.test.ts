// @vitest-environment happy-dom
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { orderKind, siteKind, bookingMode, commentState, type OrderListItem } from '@/api/order'
import { cancelPattern } from '@/features/orders/cancel/cancelling'
import { actionLabels, actionsOf, canDelete, hasRefund, listed } from './cardActions'

type Fields = Partial<OrderListItem>
const order = (fields: Fields) =>
  listed({ isComment: commentState.none, ...fields } as OrderListItem)
const inMinutes = (minutes: number) => dayjs().add(minutes, 'minute').format('YYYY-MM-DD HH:mm:ss')

it.each<[Fields, string]>([
  [{ type: orderKind.door, status: 0 }, '取消订单 付款'],
  [{ type: orderKind.door, status: 9, startTime: inMinutes(5) }, '取消订单'],
  [{ type: orderKind.door, status: 1, startTime: inMinutes(31) }, '取消订单 开始上课'],
  [{ type: orderKind.door, status: 1, startTime: inMinutes(30) }, '开始上课'],
  [{ type: orderKind.door, status: 2 }, '查看健康筛查 确认下课'],
  [
    { type: orderKind.door, status: 3, isComment: commentState.due, showTrainButton: true },
    '更多 查看健康筛查 前往评价 训练记录',
  ],
  [{ type: orderKind.door, status: 16 }, '查看详情'],
  [{ type: orderKind.online, status: 20 }, '取消订单 查看详情 付款'],
  [{ type: orderKind.online, status: 24, startTime: inMinutes(30) }, '查看详情'],
  [{ type: orderKind.online, status: 27 }, '查看详情 去上课'],
  [
    { type: orderKind.online, status: 37, isComment: commentState.given, showTrainButton: true },
    '查看详情 查看评价',
  ],
  [{ type: orderKind.gym, status: 3, orderType: siteKind.freeCoach }, '取消订单 开始上课'],
  [
    { type: orderKind.gym, status: 3, orderType: siteKind.gym, startTime: inMinutes(10) },
    '开始上课',
  ],
  [
    { type: orderKind.gym, status: 2, orderType: siteKind.gym, startTime: inMinutes(10) },
    '取消订单',
  ],
  [{ type: orderKind.gym, status: 13 }, '更多 查看详情'],
  [{ type: orderKind.gym, status: 13, statusName: '退款中' }, '查看详情'],
  [{ type: orderKind.package, status: 0 }, '取消订单 付款'],
  [{ type: orderKind.package, status: 1 }, '更多 查看详情'],
])('offers on %j: %s', (fields, expected) => {
  const one = order(fields)
  const labels = actionsOf(one).map((action) => actionLabels[action])
  expect([...(canDelete(one) ? ['更多'] : []), ...labels].join(' ')).toBe(expected)
})

it('shows a refund only where something was paid', () => {
  const refunds = [1, 200].map((payType) =>
    hasRefund(order({ type: orderKind.door, status: 16, payType })),
  )
  expect(refunds).toEqual([true, false])
})

it.each<[Fields, number]>([
  [{ type: orderKind.door, orderMode: bookingMode.published }, 1],
  [{ type: orderKind.online, orderMode: bookingMode.chosen }, 2],
  [
    {
      type: orderKind.gym,
      orderMode: bookingMode.published,
      orderType: siteKind.gym,
      skOrderNumber: '9',
    },
    4,
  ],
  [{ type: orderKind.gym, orderMode: bookingMode.published, orderType: siteKind.gym }, 1],
  [{ type: orderKind.gym, orderMode: bookingMode.chosen, orderType: siteKind.gym }, 2],
  [{ type: orderKind.gym, orderMode: bookingMode.chosen, orderType: siteKind.freeCoach }, 3],
])('cancels %j by the rules of pattern %i', (fields, pattern) => {
  expect(cancelPattern(order(fields))).toBe(pattern)
})
