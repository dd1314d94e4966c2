import type { Stage } from '../../sandbox/world/orders/stages.ts'
import type { Samples } from '../samples.ts'
import { sampleOrder } from './sampleOrder.ts'

const doorOrder = (userId: string, stage: Stage) => sampleOrder(userId, 'door', stage)

const about = (userId: string, stage: Stage) => ({
  orderNumber: doorOrder(userId, stage).number,
  type: 1 as const,
})

export default {
  'subPackages/order/cancelOrder': (user) => ({ ...about(user.id, 'ready'), pattern: 2 }),
  'subPackages/order/calloff': (user) => about(user.id, 'ready'),
  'subPackages/order/refundDetail': (user) => about(user.id, 'refunding'),
  'subPackages/order/progressDetail': () => ({
    info: {
      refundStatus: 0,
      cancelList: [
        { remark: '发起退款', detailRemark: '退款申请已提交', date: '2026-01-31 08:30:00' },
        { remark: '退款到账', detailRemark: '168.00元退回你的微信账户' },
      ],
      price: '168.00',
      priceDetail: [],
      platform: '微信',
    },
  }),
  'subPackages/order/evaluate': (user) => about(user.id, 'finished'),
  'subPackages/order/viewEvaluate': (user) => about(user.id, 'evaluated'),
  'subPackages/order/reward': (user) => ({
    ...about(user.id, 'finished'),
    coachId: doorOrder(user.id, 'finished').coach!.id,
  }),
} satisfies Samples
