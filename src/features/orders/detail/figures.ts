import dayjs from 'dayjs'
import type { Numeric } from '@/api/model'

/** Ms from now to a time of the backend; negative once it has passed, 0 without one. */
export const msUntil = (time?: string | null) => (time && dayjs(time).diff()) || 0

export const minutesUntil = (time?: string | null) => Math.round(msUntil(time) / 60_000)

/** Ms that are left of a lesson that has begun. */
export const lessonLeft = (order: { realityStartTime: string | null; duration: number }) =>
  order.realityStartTime
    ? Math.max(msUntil(order.realityStartTime) + order.duration * 60_000, 0)
    : 0

const padZero = (figure: number) => String(figure).padStart(2, '0')

/** "07:05"; minutes go on beyond 59. */
export const minutesText = (seconds: number) =>
  `${padZero(Math.floor(seconds / 60))}:${padZero(Math.floor(seconds % 60))}`

/** "07:05", and "01:07:05" from an hour on. */
export function clockText(ms: number) {
  const hours = Math.floor(ms / 3_600_000)
  const rest = minutesText((ms % 3_600_000) / 1000)
  return hours ? `${padZero(hours)}:${rest}` : rest
}

/** What a coupon takes off: never more than the course costs. Undefined without a coupon. */
export function discountOf(coursePrice: Numeric, couponPrice?: Numeric | null) {
  if (!Number(couponPrice)) return undefined
  return Number(coursePrice) > Number(couponPrice) ? couponPrice! : coursePrice
}

/** The place itself, without the province and district before it. */
export const placeOf = (fullAddressName?: string) => fullAddressName?.split(' ').at(-1) ?? ''
