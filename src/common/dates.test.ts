import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import * as dates from './dates'

const at = (text: string) => Date.parse(`${text}+08:00`)

beforeEach(() => vi.useFakeTimers({ now: at('2026-03-01T08:00:00') }))
afterEach(() => vi.useRealTimers())

it.each([
  [0, ''],
  [1, '一'],
  [10, '十'],
  ['12', '十二'],
  [20, '二十'],
  [100, '百'],
  [105, '百零五'],
  [110, '百一十'],
  [205, '二百零五'],
  [999, '九百九十九'],
])('writes %s as "%s"', (number, text) => {
  expect(dates.numberfilter(number)).toBe(text)
})

it.each([
  ['isToday', '2026-03-01T00:00:00', true],
  ['isToday', '2026-02-28T23:59:59', false],
  ['isYesterday', '2026-02-28T23:59:59.999', true],
  ['isYesterday', '2026-03-01T00:00:00', false],
  ['isYesterday', '2026-02-27T23:59:59.999', false],
  ['isThisYear', '2026-12-31T23:00:00', true],
  ['isLastYear', '2024-05-01T00:00:00', true],
  ['isLastYear', '2026-01-01T00:00:00', false],
  ['isWithinLast5Minutes', '2026-03-01T07:55:00', false],
  ['isWithinLast5Minutes', '2026-03-01T07:55:01', true],
  ['isWithinLast5Minutes', '2026-03-01T08:00:01', false],
] as const)('%s of %s is %s', (rule, time, expected) => {
  expect(dates[rule](at(time))).toBe(expected)
})

it('refuses a time that is none', () => {
  expect(() => dates.isThisYear('gestern')).toThrow('无效的日期格式')
})
