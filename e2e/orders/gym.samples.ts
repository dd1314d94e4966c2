import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { lessonsLeft, packagesOf } from '../../sandbox/world/orders/packages.ts'
import { voucherOf } from '../../sandbox/world/orders/vouchers.ts'
import { colors } from '../../src/styles/tokens.ts'
import type { Samples } from '../samples.ts'

const atGym = (userId: string) => ({ orderNumber: ordersOf(userId).find(voucherOf)!.number })

export default {
  'subPackages/order/siteDetail': (user) => atGym(user.id),
  'subPackages/order/vouchers': (user) => ({
    ...atGym(user.id),
    codeTxt: '未生效',
    codebacg: colors.ink,
  }),
  'subPackages/order/PrivateDetail': (user) => ({ orderNumber: packagesOf(user.id)[0].number }),
  'subPackages/Private/Records': (user) => {
    const [pack] = packagesOf(user.id)
    return {
      id: pack.number,
      name: pack.course.name,
      rema: lessonsLeft(pack),
      num: pack.price.lessons,
      status: 1,
      sourceType: 1,
    }
  },
} satisfies Samples
