import { articleList } from '../../sandbox/world/safety/articles.ts'
import { sampleOrder } from '../orders/sampleOrder.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/securityCenter/article/details': () => ({ id: articleList()[0].id }),
  'subPackages/order/page110': (user) => ({
    orderNumber: sampleOrder(user.id, 'door', 'ready').number,
  }),
} satisfies Samples
