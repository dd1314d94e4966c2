import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import type { Samples } from '../samples.ts'

const finished = (userId: string, ofKind: number) => ({
  orderNumber: ordersOf(userId).find(({ kind, stage }) => kind === ofKind && stage === 'finished')!
    .number,
})

export default {
  'subPackages/order/doorDetail': (user) => finished(user.id, 1),
  'subPackages/order/onlineDetail': (user) => finished(user.id, 2),
} satisfies Samples
