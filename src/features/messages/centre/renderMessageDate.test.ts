import { afterAll, expect, it, vi } from 'vitest'
import { renderMessageDate } from './renderMessageDate'

vi.useFakeTimers({ now: new Date('2026-06-10T18:00+08:00') })
afterAll(() => vi.useRealTimers())

it.each([
  ['2026-06-10 00:05:00', '00:05'],
  ['2026-06-09 23:59:59', '06-09'],
  ['2025-06-10 09:05:00', '2025-06-10'],
  ['', ''],
])('"%s" reads "%s"', (time, text) => {
  expect(renderMessageDate(time)).toBe(text)
})
