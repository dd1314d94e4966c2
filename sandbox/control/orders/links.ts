import { orderKind } from '../../../src/api/order'
import { refuse } from '../../answer'
import { links } from '../../links'
import { ordersOf } from '../../world/orders/orders'
import type { Stage } from '../../world/orders/stages'

function doorOrder(userId: string, stage: Stage, lacking: string) {
  const order = ordersOf(userId).find((one) => one.kind === orderKind.door && one.stage === stage)
  return { orderNumber: order?.number ?? refuse(lacking), type: 1 as const }
}

export const controls = [
  links({
    旧版取消订单: [
      'subPackages/order/calloff',
      ({ id }) => doorOrder(id, 'ready', '没有待上课的上门订单'),
    ],
    查看评价: [
      'subPackages/order/viewEvaluate',
      ({ id }) => doorOrder(id, 'evaluated', '没有已评价的上门订单'),
    ],
  }),
]
