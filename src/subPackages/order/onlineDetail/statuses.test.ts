import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { viewOf } from '@/features/orders/detail/statuses'
import { OnlineOrderStatus, type OnlineOrder } from './statuses'

const shown = (status: number, minutesToGo = 31) =>
  viewOf(OnlineOrderStatus, {
    status,
    startTime: dayjs().add(minutesToGo, 'minute').format(),
  } as OnlineOrder)

it.each<[statuses: number[], icon: string | undefined, bar: string]>([
  [[20], 'model/time.png', ''],
  [[21], 'model/time.png', 'toService toCancel'],
  [[24], 'coach/time2.png', 'toIM toPhone toService toCancel'],
  [[26, 27], 'model/time.png', 'toIM toPhone toService toClassroom'],
  [[25, 33, 37], 'order/success.png', 'toService toReport toReward'],
  [[34, 35], 'order/success.png', 'toService toReport'],
  [[29], 'order/success.png', 'toService'],
  [[31, 38], 'order/cancel.png', 'toService toReport'],
  [[30, 32], 'order/cancel.png', 'toService'],
  [[99], undefined, 'toService'],
])('shows the statuses %j with %s and "%s"', (statuses, icon, bar) => {
  for (const { banner, actions } of statuses.map((status) => shown(status)))
    expect([banner?.icon, actions.join(' ')]).toEqual([icon, bar])
})

it('lets only an order without a coach be cancelled in its last half hour', () => {
  expect(shown(21, 30).actions).toContain('toCancel')
  expect(shown(24, 30).actions).not.toContain('toCancel')
})
