import {
  cancelNewDoor,
  cancelOnline,
  cancelPrivate,
  cancelSites,
  orderKind,
  bookingMode,
  siteKind,
} from '@/api/order'
import type { Cancellation, CancelPattern, OrderKind, OrderListItem } from '@/api/order'
import { standsIn } from '../tabs'

const endpoints = { 1: cancelNewDoor, 2: cancelOnline, 7: cancelSites, 4: cancelPrivate }

/** How a cancellation without a reply is found out about. */
export const untilCancelled = ({ orderNumber }: Cancellation) => ({
  whatBecame: async () => (await standsIn('cancelled', orderNumber)) && {},
})

/** Gives up an unpaid order, or cancels a paid one. */
export const cancelOrder = (type: OrderKind, order: Cancellation) =>
  endpoints[type](order, untilCancelled(order))

/** Which reasons and rules hold for cancelling an order. */
export function cancelPattern({
  type,
  orderMode,
  orderType,
  skOrderNumber,
}: Pick<OrderListItem, 'type' | 'orderMode' | 'orderType' | 'skOrderNumber'>): CancelPattern {
  if (type === orderKind.gym && skOrderNumber) return 4
  if (orderMode === bookingMode.published) return 1
  return type !== orderKind.gym || orderType === siteKind.gym ? 2 : 3
}

/** Asked when the backend wants a cancellation confirmed. */
export const lateQuestion = '当前已超过5分钟,确认是否取消?'
