/** What a lesson order costs: the same sums for the order pages and whoever chooses a coupon. */
import { courseKind, type CourseKind } from '@/api/booking'
import type { CouponInfo } from '@/api/coupon'
import type { Numeric } from '@/api/model'

/** The part of an order that its price depends on. All in yuan; empty counts as nothing. */
export interface PricedOrder {
  /** Of one lesson. */
  coursePrice: Numeric
  courseCount: Numeric
  farePrice: Numeric
  couponId: string
  /** What the applied coupon saves. */
  couponPrice: Numeric
  /**
   * Of a coupon chosen by hand: its kind, its own value, and the price that it was chosen for.
   * They stay when it is dropped.
   */
  basicCouponType?: Numeric
  oldcouponPrice?: number
  orderPrice?: number
}

/** What choosing a coupon leaves in the order page. */
export interface CouponChoice {
  /** The applied coupon, and its place in the course's list; without an id for none. */
  coupon: Partial<CouponInfo>
  couponIndex: number | null
  form: Omit<PricedOrder, 'coursePrice' | 'courseCount' | 'farePrice'>
}

type Discount = Pick<CouponInfo, 'basicCouponType' | 'couponPrice'>

const yuan = (amount: Numeric | undefined) => Number(amount) || 0

/** Of the lessons alone. */
export const basePrice = (
  { coursePrice, courseCount }: Pick<PricedOrder, 'coursePrice' | 'courseCount'>,
  kind: CourseKind,
) => (kind === courseKind.package ? yuan(coursePrice) * yuan(courseCount) : yuan(coursePrice))

/** Less than nothing for a trial price above the course's own. */
function savingOf({ basicCouponType, couponPrice }: Discount, price: number) {
  const value = yuan(couponPrice)
  const savings: Record<string, number> = {
    1: value,
    2: price * ((10 - value) / 10),
    3: price - value,
  }
  return savings[basicCouponType] ?? 0
}

/** The coupon that saves most, the first of equal ones; none that saves nothing. */
export function bestCoupon(coupons: Discount[], price: number) {
  const savings = coupons.map((coupon) => savingOf(coupon, price))
  const saving = Math.max(...savings)
  return saving > 0 ? { index: savings.indexOf(saving), couponPrice: saving.toFixed(2) } : undefined
}

/** What a coupon that the user chose changes in the order. */
export function chosenCoupon(
  coupon: Discount & Pick<CouponInfo, 'id'>,
  price: number,
): CouponChoice['form'] {
  return {
    couponId: coupon.id,
    couponPrice: Math.abs(savingOf(coupon, price)).toFixed(2),
    orderPrice: price,
    oldcouponPrice: yuan(coupon.couponPrice),
    basicCouponType: coupon.basicCouponType,
  }
}

export const noCoupon: CouponChoice['form'] = { couponId: '', couponPrice: 0 }

/** A count card pays the lesson, not the coach's way. */
export function totalPrice(
  order: PricedOrder,
  kind: CourseKind,
  { hasCard = false, roomPrice = 0 as Numeric } = {},
) {
  const price = basePrice(order, kind)
  const saving = yuan(order.couponPrice)
  const { basicCouponType, oldcouponPrice = 0, orderPrice = 0 } = order
  // The user pays a trial price as it is, also where the lesson itself is cheaper.
  const isTrialAbove = Number(basicCouponType) === 3 && oldcouponPrice > orderPrice
  const lessons = isTrialAbove ? price + saving : Math.max(price - saving, 0)
  return ((hasCard ? 0 : lessons) + yuan(order.farePrice) + yuan(roomPrice)).toFixed(2)
}

/** What stands beside the total: never more than the lessons cost. */
export const shownSaving = (order: PricedOrder, kind: CourseKind) =>
  Math.min(yuan(order.couponPrice), basePrice(order, kind)).toFixed(2)
