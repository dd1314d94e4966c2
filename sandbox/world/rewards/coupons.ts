import dayjs from 'dayjs'
import type { CouponInfo } from '../../../src/api/coupon'
import { demoUser } from '../account/accounts'
import { priceOf, type Coach } from '../booking/coaches'
import type { Course, CourseWay } from '../booking/courses'
import { inSameCity } from '../shell/regions'
import { newId, now, seeded } from '../state'

export interface CouponKind {
  /** 1 an amount off, 2 a discount, 3 a trial price. */
  type: 1 | 2 | 3
  value: number
  minPrice?: number
  title: string
  ways: CourseWay[]
  /** Where alone it is good. */
  city?: { code: string; name: string }
}

const kinds = {
  doorOff: { type: 1, value: 50, minPrice: 199, title: '到家私教立减券', ways: ['door'] },
  discount: { type: 2, value: 8.5, title: '私教课折扣券', ways: ['free', 'online'] },
  doorTrial: {
    type: 3,
    value: 129,
    title: '新人首次上门体验课，专业教练一对一指导',
    ways: ['door'],
  },
  /** Dearer than the cheapest courses. */
  freeTrial: { type: 3, value: 99, title: '自由教练体验券', ways: ['free'] },
  freeOff: { type: 1, value: 30, title: '自由教练无门槛券', ways: ['free'] },
  packageOff: { type: 1, value: 200, minPrice: 1500, title: '课包满减券', ways: ['package'] },
  shanghai: {
    type: 2,
    value: 9,
    title: '上海站周年庆折扣券',
    ways: ['door', 'package'],
    city: { code: '310100', name: '上海市' },
  },
} satisfies Record<string, CouponKind>
export { kinds as couponKinds }

const labels = { 1: '满减券', 2: '折扣券', 3: '体验券' }
const terms = '每次预约限用一张，不与次卡及其他优惠同享；取消预约后退回账户，过期作废'

interface Coupon extends CouponKind {
  id: string
  validFrom?: number
  validUntil: number
}

const make = (kind: CouponKind): Coupon => ({
  ...kind,
  id: newId(),
  validUntil: now() + 30 * 86_400_000,
})

const date = (at: number) => dayjs(at).format('YYYY.MM.DD')
const validity = ({ validFrom = 0, validUntil }: Pick<Coupon, 'validFrom' | 'validUntil'>) =>
  validFrom > now() ? `${date(validFrom)}起可用` : `有效期至${date(validUntil)}`

const hasLapsed = ({ validUntil }: Coupon) => validUntil <= now()
export const isValid = (coupon: Coupon) => (coupon.validFrom ?? 0) <= now() && !hasLapsed(coupon)

/** As the app shows it. */
export const couponInfo = ({ id, type, value, minPrice = 0, title, city, ...coupon }: Coupon) => ({
  id,
  basicCouponType: type,
  couponPrice: value,
  useMinPrice: minPrice,
  moneyDescription: minPrice ? `满${minPrice}元可用` : '无门槛',
  couponTitle: title,
  couponDescription: terms,
  dateDescription: validity(coupon),
  cityName: city?.name ?? '',
  couponTypeTrans: labels[type],
})

/** It made the demo user's first online lesson cheaper. */
export const demoUsedCoupon = { ...kinds.discount, id: '1871500000000000001' }

function demoCoupons(): Coupon[] {
  const day = (from: number) => dayjs(now()).add(from, 'day').startOf('day').valueOf()
  return [
    ...Object.values(kinds).map(make),
    { ...make(kinds.doorOff), title: '会员日到家私教券', validFrom: day(12) },
    { ...make(kinds.freeOff), validUntil: day(-22) },
    { ...make(kinds.doorOff), validUntil: day(-38) },
    { ...demoUsedCoupon, validUntil: day(-55) },
  ]
}

/** By their owner. */
const owned = seeded(() => new Map([[demoUser.id, demoCoupons()]]))
/** Those that their owner hasn't been told about. */
const waiting = seeded(() => new Map<string, Coupon[]>())
/** Owner and coupon. */
const spent = seeded(() => new Set([`${demoUser.id} ${demoUsedCoupon.id}`]))

/** What users get by and by. */
const gifts = [kinds.doorOff, kinds.discount, kinds.doorTrial]

export function issueCoupons(userId: string, count: number) {
  const coupons = Array.from({ length: count }, (_, index) => make(gifts[index % gifts.length]))
  waiting().set(userId, [...(waiting().get(userId) ?? []), ...coupons])
}

/** The user has it at once, and is not told. */
export function giveCoupon(userId: string, kind: keyof typeof kinds) {
  const coupon = make(kinds[kind])
  owned().set(userId, [coupon, ...(owned().get(userId) ?? [])])
  return coupon
}

/** Hands over what waits, once. */
export function receiveCoupons(userId: string): CouponInfo[] {
  const coupons = waiting().get(userId) ?? []
  waiting().delete(userId)
  owned().set(userId, [...coupons, ...(owned().get(userId) ?? [])])
  return coupons.map(couponInfo)
}

const isSpent = (userId: string, { id }: Coupon) => spent().has(`${userId} ${id}`)
export const spendCoupon = (userId: string, id: string) => spent().add(`${userId} ${id}`)
export const returnCoupon = (userId: string, id: string) => spent().delete(`${userId} ${id}`)

/** A user's coupons by what became of them. */
export function couponsOf(userId: string) {
  const all = owned().get(userId) ?? []
  const unused = all.filter((coupon) => !isSpent(userId, coupon))
  return {
    held: unused.filter((coupon) => !hasLapsed(coupon)),
    used: all.filter((coupon) => isSpent(userId, coupon)),
    lapsed: unused.filter(hasLapsed),
  }
}

/** What a course costs a user who tries it for the first time. */
export function trialOf(userId: string, course: Course): Coupon | undefined {
  if (course.trialPrice === undefined) return undefined
  const trial: Coupon = {
    type: 3,
    value: course.trialPrice,
    title: `${course.name}首次体验`,
    ways: [course.way],
    id: `${course.id}0`,
    validUntil: dayjs(now()).endOf('year').valueOf(),
  }
  return isSpent(userId, trial) ? undefined : trial
}

/** The user's coupons that an order for this course may use; the trial price comes first. */
export function couponsFor(userId: string, course: Course, cityCode: string, coach?: Coach) {
  if (course.noCoupons) return []
  const price = priceOf(course, coach) * (course.lessons ?? 1)
  const trial = trialOf(userId, course)
  const others = (owned().get(userId) ?? []).filter(
    (coupon) =>
      coupon.ways.includes(course.way) &&
      (coupon.minPrice ?? 0) <= price &&
      (!coupon.city || inSameCity(coupon.city.code, cityCode)) &&
      isValid(coupon) &&
      !isSpent(userId, coupon),
  )
  return trial ? [trial, ...others] : others
}
