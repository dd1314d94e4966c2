import { sampleOrder } from '../orders/sampleOrder.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/order/classroom': (user) => ({
    orderNumber: sampleOrder(user.id, 'online', 'running').number,
  }),
} satisfies Samples
