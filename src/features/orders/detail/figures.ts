import type { Numeric } from '@/api/model'
import { dayjs } from '@/common/beijing'

/** Ms from now to a time of the backend; negative once it has passed, 0 without one. */
export const msUntil = (time?: string | null) => (time && dayjs(time).diff()) || 0

export const minutesUntil = (time?: string | null) => Math.round(msUntil(time) / 60_000)

/** Ms that are left of a lesson that has begun. */
export const lessonLeft = (order: { realityStartTime: string | null; duration: number }) =>
  order.realityStartTime
    ? Math.max(msUntil(order.realityStartTime) + order.duration * 60_000, 0)
    : 0

/** What a coupon takes off: never more than the course costs. Undefined without a coupon. */
export function discountOf(coursePrice: Numeric, couponPrice?: Numeric | null) {
  if (!Number(couponPrice)) return undefined
  return Number(coursePrice) > Number(couponPrice) ? couponPrice! : coursePrice
}

/** The place itself, without the province and district before it. */
export const placeOf = (fullAddressName?: string) => fullAddressName?.split(' ').at(-1) ?? ''
