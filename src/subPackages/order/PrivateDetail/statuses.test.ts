import { expect, test } from 'vitest'
import type { PackageOrderDetail } from '@/api/order'
import { viewOf } from '@/features/orders/detail/statuses'
import { PackageOrderStatus } from './statuses'

test.each([
  [0, 'model/time.png', true],
  [1, 'order/ydd.png', false],
  [2, 'order/cancel.png', false],
  [8, 'order/success.png', false],
  [3, undefined, false],
])('status %i shows %s, and can be paid: %s', (status, icon, canPay) => {
  const { banner, phase } = viewOf(PackageOrderStatus, { status } as PackageOrderDetail)
  expect([banner?.icon, phase === 'pay']).toEqual([icon, canPay])
})
