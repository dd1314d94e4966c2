import { expect, it, vi } from 'vitest'
import { clockText, minutesText } from '@/common/durations'
import { discountOf, lessonLeft } from './figures'

it.each([
  [0, '00:00', '00:00'],
  [75.9, '01:15', '01:15'],
  [3599, '59:59', '59:59'],
  [3600, '01:00:00', '60:00'],
])('writes %d s as a wait of %s, and as %s of a lesson', (seconds, wait, lesson) => {
  expect([clockText(seconds * 1000), minutesText(seconds)]).toEqual([wait, lesson])
})

it.each([
  ['268', '50', '50'],
  ['99', '100', '99'],
  ['268', '0.00', undefined],
  ['268', 'free', undefined],
  ['268', null, undefined],
])('takes off ¥%s with a coupon of %j: %j', (price, coupon, discount) => {
  expect(discountOf(price, coupon)).toBe(discount)
})

it.each([
  ['2026-01-31 08:30:00', 45],
  ['2026-01-31 07:00:00', 0],
  [null, 0],
])('at nine, a lesson of 75 minutes begun at %s has %d left', (realityStartTime, minutes) => {
  vi.setSystemTime(new Date('2026-01-31T09:00+08:00'))
  expect(lessonLeft({ realityStartTime, duration: 75 })).toBe(minutes * 60_000)
  vi.useRealTimers()
})
