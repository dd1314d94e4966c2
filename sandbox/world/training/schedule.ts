import { ordersOf, timeOf } from '../orders/orders'
import type { Stage } from '../orders/stages'

/** Paid for and not called off. */
const standing: Stage[] = [
  'paid',
  'accepted',
  'ready',
  'running',
  'timeUp',
  'finished',
  'evaluated',
]

/** The user's lessons, held or to come, the earliest first. A package has no time of its own. */
export const scheduledLessons = (userId: string) =>
  ordersOf(userId)
    .filter(({ kind, stage }) => kind !== 4 && standing.includes(stage))
    .flatMap((order) => {
      const at = order.startsAt ?? timeOf(order, 'running')
      return at ? [{ order, at }] : []
    })
    .sort((one, other) => one.at - other.at)
