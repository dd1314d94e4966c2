import { orderKind } from '../../../src/api/order'
import { refuse } from '../../answer'
import { seeded } from '../state'
import { ordersOf, type Order } from './orders'
import type { Stage } from './stages'

/** The numbers of the orders that their users took off the list. */
const hidden = seeded(() => new Set<string>())

const tabs = { toPay: 1, toCome: 2, inClass: 3, finished: 4, cancelled: 5 }

const tabOfStage: Record<Stage, number> = {
  unpaid: tabs.toPay,
  paid: tabs.toCome,
  accepted: tabs.toCome,
  ready: tabs.toCome,
  running: tabs.inClass,
  paused: tabs.inClass,
  timeUp: tabs.inClass,
  finished: tabs.finished,
  evaluated: tabs.finished,
  givenUp: tabs.cancelled,
  cancelled: tabs.cancelled,
  refunding: tabs.cancelled,
  refunded: tabs.cancelled,
}

/** With its payment a package's order is complete. */
const tabOf = ({ kind, stage }: Order) =>
  kind === orderKind.package && stage === 'paid' ? tabs.finished : tabOfStage[stage]

/** The user's orders in a tab, the latest first; tab 0 has all. */
export const listedOrders = (userId: string, tab: number) =>
  ordersOf(userId).filter((order) => !hidden().has(order.number) && (!tab || tabOf(order) === tab))

export function hide(order: Order) {
  if (tabOf(order) < tabs.finished) refuse('订单尚未结束，无法删除')
  if (order.stage === 'refunding') refuse('退款完成后才能删除订单')
  hidden().add(order.number)
}
