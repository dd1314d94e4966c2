import { orderKind } from '../../../src/api/order'
import { choice } from '../../controls'
import * as orders from '../../world/orders/orders'
import { canHappen, limitOf } from '../../world/orders/stages'
import { now } from '../../world/state'
import { act, noneFits } from './coach'

// Pages count by the phone's clock, which stays where it is when the world's is advanced.
// These hands move an order instead.

/** The lesson is booked for so many minutes from now; negative ones are past. */
export const startsIn = (minutes: number) =>
  act(
    ({ startsAt, stage }) => !!startsAt && ['paid', 'accepted', 'ready'].includes(stage),
    (order) => orders.reschedule(order, now() + minutes * 60_000),
  )

/** The order has been unpaid, waiting for a coach or in class for so many minutes. */
export const hasLasted = (minutes: number) =>
  act(
    ({ kind, stage }) =>
      stage === 'unpaid' || (kind !== orderKind.package && ['paid', 'running'].includes(stage)),
    (order) => orders.backdate(order, now() - minutes * 60_000),
  )

/** The backend doesn't cancel the order when its time is up, or does so again. */
export const hold = (isHeld = true) =>
  act(
    (order) => canHappen(order, 'pay', 'user') || (order.stage === 'paid' && !!limitOf(order)),
    (order) => orders.hold(order, isHeld),
  )

const offer = <Value>(
  label: string,
  options: Record<string, Value>,
  hand: (value: Value) => ReturnType<typeof act>,
) =>
  choice(label, options, ({ user }, value) => hand(value)(undefined, user.id) ?? noneFits(user.id))

export const controls = [
  offer('距离上课', { '4小时': 240, '2小时': 120, '20分钟': 20, 已过2小时: -120 }, startsIn),
  offer(
    '待付款、待接单或上课已持续',
    { '4分45秒': 4.75, '7分45秒': 7.75, '29分钟': 29, '59分钟': 59 },
    hasLasted,
  ),
  offer('超时自动取消', { 暂停: true, 恢复: false }, hold),
]
