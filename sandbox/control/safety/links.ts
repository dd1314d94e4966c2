import { refuse } from '../../answer'
import { links } from '../../links'
import { ordersOf } from '../../world/orders/orders'
import { bodyOf } from '../../world/safety/coachRecords'

export const controls = [
  links({
    报警说明: 'subPackages/order/police',
    身体数据: [
      'subPackages/order/bodyMsg',
      ({ id }) => ({
        orderNo: ordersOf(id).find(bodyOf)?.number ?? refuse('教练还没有填写过身体数据'),
      }),
    ],
  }),
]
