import type { Samples } from '../samples.ts'
import { sampleOrder } from './sampleOrder.ts'

export default {
  'subPackages/order/tipShowView': (user) => ({
    type: 1000,
    route: 'doorDetail',
    orderNumber: sampleOrder(user.id, 'door', 'ready').number,
  }),
} satisfies Samples
