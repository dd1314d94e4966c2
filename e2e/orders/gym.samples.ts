import { lessonsLeft } from '../../sandbox/world/orders/packages.ts'
import { colors } from '../../src/styles/tokens.ts'
import type { Samples } from '../samples.ts'
import { sampleOrder } from './sampleOrder.ts'

const atGym = (userId: string) => ({ orderNumber: sampleOrder(userId, 'gym', 'accepted').number })

export default {
  'subPackages/order/siteDetail': (user) => atGym(user.id),
  'subPackages/order/vouchers': (user) => ({
    ...atGym(user.id),
    codeTxt: '未生效',
    codebacg: colors.ink,
  }),
  'subPackages/order/PrivateDetail': (user) => ({
    orderNumber: sampleOrder(user.id, 'package', 'paid').number,
  }),
  'subPackages/Private/Records': (user) => {
    const pack = sampleOrder(user.id, 'package', 'paid')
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
