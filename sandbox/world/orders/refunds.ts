import dayjs from 'dayjs'
import { later, now, seeded } from '../state'
import { happen, onStep, timeOf, type Order } from './orders'

/** In the order of the numbers that the app knows them by. */
export const refundStates = ['begun', 'underWay', 'done', 'failed'] as const
export type RefundState = (typeof refundStates)[number]

/** In yuan. */
export interface RefundPart {
  title: string
  value: number
}

interface Terms {
  /** What is paid back, where that is not all that was paid. */
  parts?: RefundPart[]
  reason?: string
}

export interface Refund extends Terms {
  parts: RefundPart[]
  state: RefundState
  /** When it came into each state. */
  times: Partial<Record<RefundState, number>>
}

const minute = 60_000
/** How long a refund stays in a state when nothing goes wrong. */
const lasts: Partial<Record<RefundState, number>> = { begun: minute, underWay: 2 * minute }

/** Both by the order's number. */
const refunds = seeded(() => new Map<string, Refund>())
const terms = seeded(() => new Map<string, Terms>())

export const amountOf = ({ parts }: Refund) => parts.reduce((sum, { value }) => sum + value, 0)

const allPaid = ({ price: { total, room, fare } }: Order): RefundPart[] =>
  [
    { title: '课程费', value: Number((total - room - fare).toFixed(2)) },
    { title: '场地费', value: room },
    { title: '教练车费', value: fare },
  ].filter(({ value }) => value > 0)

/** The refund of an order that came into the world cancelled. One of three days ago is stuck. */
function fromThePast(order: Order): Refund | undefined {
  const begun = timeOf(order, 'refunding') ?? timeOf(order, 'refunded')
  if (!begun || !order.price.total) return undefined
  const isStuck = dayjs(now()).diff(dayjs(begun).startOf('day'), 'day') >= 3
  const state = order.stage === 'refunded' ? 'done' : isStuck ? 'failed' : 'underWay'
  const after = (minutes: number) => Math.min(begun + minutes * minute, now())
  const times = { begun, underWay: after(1), ...(state !== 'underWay' && { [state]: after(3) }) }
  const refund: Refund = { parts: allPaid(order), state, times }
  refunds().set(order.number, refund)
  return refund
}

export const refundOf = (order: Order) => refunds().get(order.number) ?? fromThePast(order)

function enter(order: Order, refund: Refund, state: RefundState) {
  refund.state = state
  refund.times[state] = now()
  if (state === 'done') happen(order, 'refund', 'cashier')
  const time = lasts[state]
  if (time) later(time, () => refund.state === state && moveRefundOn(order))
}

/** One step on; a failed refund is settled by the customer service. */
export function moveRefundOn(order: Order) {
  const refund = refundOf(order)!
  enter(order, refund, refund.state === 'begun' ? 'underWay' : 'done')
}

export function failRefund(order: Order) {
  const refund = refundOf(order)!
  refund.times.underWay ??= now()
  enter(order, refund, 'failed')
}

/** The user cancels a paid order. */
export function cancelWithRefund(order: Order, agreed: Terms = {}) {
  terms().set(order.number, agreed)
  try {
    happen(order, 'cancel', 'user')
  } finally {
    terms().delete(order.number)
  }
}

onStep('cancel', (order, by) => {
  const { parts = allPaid(order), reason } = terms().get(order.number) ?? {}
  const why = by === 'clock' ? '教练未及时接单' : reason
  const refund: Refund = { parts, reason: why, state: 'begun', times: {} }
  if (amountOf(refund) <= 0) return
  refunds().set(order.number, refund)
  happen(order, 'beginRefund', 'cashier')
  enter(order, refund, 'begun')
})
