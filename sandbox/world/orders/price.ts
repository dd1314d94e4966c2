import { distance, type Point } from '../shell/regions'

interface Discount {
  /** 1 an amount off, 2 a discount in tenths, 3 a trial price. */
  type: 1 | 2 | 3
  value: number
}

export interface Price {
  /** Of one lesson. All in yuan. */
  lesson: number
  lessons: number
  room: number
  fare: number
  /** What a coupon saves. A trial price above the lesson's saves less than nothing. */
  saving: number
  total: number
}

const cents = (yuan: number) => Number(yuan.toFixed(2))

export function savingOf({ type, value }: Discount, price: number) {
  const savings = { 1: value, 2: price * ((10 - value) / 10), 3: price - value }
  return cents(savings[type])
}

/** What an order costs. A count card pays for all but the coach's way. */
export function totalPrice({
  lesson,
  lessons = 1,
  room = 0,
  fare = 0,
  coupon,
  hasCard = false,
}: {
  lesson: number
  lessons?: number
  room?: number
  fare?: number
  coupon?: Discount
  hasCard?: boolean
}): Price {
  const price = lesson * lessons
  const saving = coupon ? savingOf(coupon, price) : 0
  const course = hasCard ? 0 : Math.max(price - saving, 0)
  return { lesson, lessons, room, fare, saving, total: cents(course + fare + room) }
}

const freeKm = 3
const yuanPerKm = 2.5

/** What a coach takes for the way to a lesson. */
export function fareBetween(coach: Point, place: Point) {
  const km = distance(coach, place) / 1000
  if (km <= freeKm) return { price: 0, remark: `距教练${km.toFixed(1)}公里，${freeKm}公里内免车费` }
  const price = Math.ceil((km - freeKm) * yuanPerKm)
  return { price, remark: `距教练${km.toFixed(1)}公里，往返车费全额支付给教练` }
}
