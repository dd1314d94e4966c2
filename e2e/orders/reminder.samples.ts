import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/order/tipShowView': (user) => ({
    type: 1000,
    route: 'doorDetail',
    orderNumber: ordersOf(user.id).find(({ kind }) => kind === 1)!.number,
  }),
} satisfies Samples
