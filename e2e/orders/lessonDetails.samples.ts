import type { Samples } from '../samples.ts'
import { sampleOrder } from './sampleOrder.ts'

export default {
  'subPackages/order/doorDetail': (user) => ({
    orderNumber: sampleOrder(user.id, 'door', 'finished').number,
  }),
  'subPackages/order/onlineDetail': (user) => ({
    orderNumber: sampleOrder(user.id, 'online', 'finished').number,
  }),
} satisfies Samples
