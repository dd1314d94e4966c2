import { orderKind } from '../../../src/api/order'
import { refuse } from '../../answer'
import { keep, ordersOf, timeOf, type Order } from './orders'
import { lessonFrom } from './past'
import { cancelWithRefund } from './refunds'
import type { Stage } from './stages'

// A package is its order, once paid. What is left of it follows from the lessons booked from it,
// so a lesson that is cancelled is back in it.

export const packagesOf = (userId: string) =>
  ordersOf(userId).filter((order) => order.kind === orderKind.package && timeOf(order, 'paid'))

export const packageOf = (userId: string, number: string) =>
  packagesOf(userId).find((pack) => pack.number === number) ?? refuse('课包不存在')

/** The latest first, the cancelled ones too. */
export const lessonsOf = (pack: Order) =>
  ordersOf(pack.userId).filter(({ packageNumber }) => packageNumber === pack.number)

export const isRefunded = ({ stage }: Order) => stage !== 'paid'

export const isGift = ({ price }: Order) => !price.total

export const lessonsLeft = (pack: Order) =>
  isRefunded(pack)
    ? 0
    : pack.price.lessons - lessonsOf(pack).filter((lesson) => !timeOf(lesson, 'cancelled')).length

/** The coach books the next lesson, at the gym nearest to them. */
export function bookLesson(pack: Order) {
  if (!lessonsLeft(pack)) refuse('课包没有剩余课时')
  return keep(lessonFrom(pack, 'accepted'))
}

const open: Stage[] = ['paid', 'accepted', 'ready', 'running', 'timeUp']

/** Pays back the share of the lessons left. False, and nothing has changed: a lesson is open. */
export function refundPackage(pack: Order) {
  if (isRefunded(pack)) refuse('该课包已退款')
  if (isGift(pack)) refuse('赠送的课包不支持退款')
  if (lessonsOf(pack).some(({ stage }) => open.includes(stage))) return false
  const left = lessonsLeft(pack) || refuse('课时已用完，没有可退的费用')
  const { total, lessons } = pack.price
  const value = Number(((total * left) / lessons).toFixed(2))
  // A coupon that has paid for lessons taken doesn't come back.
  if (left < lessons) delete pack.couponId
  cancelWithRefund(pack, { reason: '课包退款', parts: [{ title: `剩余${left}节课时费`, value }] })
  return true
}
