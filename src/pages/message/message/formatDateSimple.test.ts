import { afterAll, expect, it, vi } from 'vitest'
import { formatDateSimple } from './formatDateSimple'

vi.useFakeTimers({ now: new Date('2026-06-10T18:00+08:00') })
afterAll(() => vi.useRealTimers())

const morning = new Date('2026-06-10T09:05+08:00')

it.each([
  [morning, '09:05'],
  [morning.getTime(), '09:05'],
  [morning.getTime() / 1000, '09:05'],
  [` ${morning.getTime() / 1000} `, '09:05'],
  ['2026-06-10 09:05:00', '09:05'],
  [morning.toISOString(), '09:05'],
  ['2026-03-05', '3月5日'],
  ['2025-06-10 09:05:00', '6月10日'],
  ...['', '刚刚', 0, -5, NaN, null, undefined, {}].map((value) => [value, '']),
])('%j reads "%s"', (value, text) => {
  expect(formatDateSimple(value)).toBe(text)
})
