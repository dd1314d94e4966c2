import { courseKind, type CourseKind } from '@/api/booking'
import { expect, it } from 'vitest'
import {
  basePrice,
  bestCoupon,
  chosenCoupon,
  noCoupon,
  shownSaving,
  totalPrice,
} from './orderPrice'

const amountOff = (couponPrice: number) => ({ basicCouponType: 1, couponPrice })
const discount = (couponPrice: number) => ({ basicCouponType: '2', couponPrice })
const trial = (couponPrice: number | string) => ({ basicCouponType: 3, couponPrice })
const other = { basicCouponType: 9, couponPrice: 30 }

const order = (coursePrice: number | string, courseCount = 1, farePrice: number | string = 0) => ({
  coursePrice,
  courseCount,
  farePrice,
  ...noCoupon,
})

type Coupon = Parameters<typeof bestCoupon>[0][number]
type Applied = [index: number, saving: string] | undefined

it.each<[string, CourseKind, ReturnType<typeof order>, Coupon[], Applied, total: string]>([
  [
    'the largest saving',
    courseKind.door,
    order(100),
    [amountOff(10), discount(8), trial(85)],
    [1, '20.00'],
    '80.00',
  ],
  [
    'the first of equal ones',
    courseKind.online,
    order('200.00'),
    [discount(9), amountOff(20)],
    [0, '20.00'],
    '180.00',
  ],
  [
    'a trial price and the fare',
    courseKind.door,
    order(199, 1, '15'),
    [trial('49.00')],
    [0, '150.00'],
    '64.00',
  ],
  [
    'no trial price above the price',
    courseKind.gym,
    order(68),
    [trial(99), other],
    undefined,
    '68.00',
  ],
  ['a trial for nothing', courseKind.gym, order(99), [trial(0)], [0, '99.00'], '0.00'],
  [
    'all lessons of a package',
    courseKind.package,
    order(100, 10),
    [discount(9)],
    [0, '100.00'],
    '900.00',
  ],
  [
    'an amount off a package once',
    courseKind.package,
    order(100, 10),
    [amountOff(20)],
    [0, '20.00'],
    '980.00',
  ],
  [
    'the fare alone below the amount off',
    courseKind.door,
    order(40, 1, 6),
    [amountOff(50)],
    [0, '50.00'],
    '6.00',
  ],
])('applies %s by itself', (_, kind, wanted, coupons, applied, total) => {
  const best = bestCoupon(coupons, basePrice(wanted, kind))
  expect(best && [best.index, best.couponPrice]).toEqual(applied)
  expect(totalPrice({ ...wanted, ...best }, kind)).toBe(total)
})

it.each<[string, CourseKind, ReturnType<typeof order>, Coupon, [string, string, string]]>([
  ['tenths of a price', courseKind.door, order(99), discount(8.8), ['11.88', '11.88', '87.12']],
  ['a tie of half a cent', courseKind.online, order(1.25), discount(9), ['0.13', '0.13', '1.12']],
  ['a trial price', courseKind.online, order(100), trial(9.9), ['90.10', '90.10', '9.90']],
  [
    'a trial price above the lesson',
    courseKind.door,
    order(50, 1, 6),
    trial(80),
    ['30.00', '30.00', '86.00'],
  ],
  [
    'a trial price above a package',
    courseKind.package,
    order(10, 2),
    trial(25),
    ['5.00', '5.00', '25.00'],
  ],
  [
    'more than the lesson costs',
    courseKind.online,
    order(40),
    amountOff(50),
    ['50.00', '40.00', '0.00'],
  ],
  ['an unknown kind', courseKind.door, order(100), other, ['0.00', '0.00', '100.00']],
])('takes a chosen coupon: %s', (_, kind, wanted, coupon, sums) => {
  const priced = { ...wanted, ...chosenCoupon({ id: '7', ...coupon }, basePrice(wanted, kind)) }
  expect([priced.couponPrice, shownSaving(priced, kind), totalPrice(priced, kind)]).toEqual(sums)
  // Dropped, it leaves nothing behind.
  expect(totalPrice({ ...priced, ...noCoupon }, kind)).toBe(totalPrice(wanted, kind))
})

it('lets a count card pay the lesson, and a room cost extra', () => {
  expect(totalPrice(order('492.00', 1, 6), courseKind.door, { hasCard: true })).toBe('6.00')
  expect(totalPrice(order(338, 1, 6), courseKind.gym, { roomPrice: '60.00' })).toBe('404.00')
  // Nothing is due before the price is accepted.
  expect(totalPrice(order(''), courseKind.gym)).toBe('0.00')
})
