import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { bodyOf } from '../../sandbox/world/safety/coachRecords.ts'
import { earlierLessons } from '../../sandbox/world/safety/earlierLessons.ts'
import type { Samples } from '../samples.ts'

const lesson = (place: number) => ({ orderNumber: earlierLessons().at(place)!.number })

export default {
  'subPackages/order/evaluation': (user) => ({
    type: 1,
    orderNumber: ordersOf(user.id).find(({ stage }) => stage === 'ready')!.number,
  }),
  'subPackages/order/lookResult/evaluation': () => lesson(0),
  'subPackages/order/lookResult/evaluation1': () => lesson(1),
  'subPackages/order/suggestIndex': () => lesson(-1),
  'subPackages/order/bodyMsg': () => ({ orderNo: earlierLessons().find(bodyOf)!.number }),
  'subPackages/order/report': () => ({ ...lesson(-1), type: 1 }),
} satisfies Samples
