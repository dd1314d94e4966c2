import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/order/classroom': (user) => ({
    orderNumber: ordersOf(user.id).find(({ kind, stage }) => kind === 2 && stage === 'running')!
      .number,
  }),
} satisfies Samples
