import { links } from '../../links'

export const controls = [
  links({
    上门下单: 'subPackages/order/orders/door',
    线上下单: 'subPackages/order/orders/online',
  }),
]
