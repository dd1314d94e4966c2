import { orderKind } from '../../../src/api/order'
import { demoUser } from '../account/accounts'
import { ordersOf, timeOf } from '../orders/orders'

/**
 * The lessons that the demo user took in person before the world began, the oldest first. The
 * machine's clock tells them from those that were played since.
 */
export const earlierLessons = () =>
  ordersOf(demoUser.id)
    .filter((order) => order.kind !== orderKind.online)
    .filter((order) => (timeOf(order, 'finished') ?? Infinity) < Date.now() - 86_400_000)
    .sort((a, b) => timeOf(a, 'finished')! - timeOf(b, 'finished')!)
