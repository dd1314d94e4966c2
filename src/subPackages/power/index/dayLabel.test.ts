import { afterAll, expect, it, vi } from 'vitest'
import { dayLabel } from './dayLabel'

vi.useFakeTimers({ now: new Date('2026-12-31T23:59+08:00') })
afterAll(() => vi.useRealTimers())

it.each([
  ['2026-12-31', true, '已签'],
  ['2026-12-31', false, '今日'],
  ['2027-01-01', false, '明日'],
  ['2027-01-02', false, '01.02'],
])('late on the last day of the year, %s (signed: %s) reads %s', (day, isSign, label) => {
  expect(dayLabel({ day, isSign, energy: 10 })).toBe(label)
})
