import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { articleList } from '../../sandbox/world/safety/articles.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/securityCenter/article/details': () => ({ id: articleList()[0].id }),
  'subPackages/order/page110': (user) => ({
    orderNumber: ordersOf(user.id).find(({ door, stage }) => door && stage === 'ready')!.number,
  }),
} satisfies Samples
