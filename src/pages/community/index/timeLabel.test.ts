import { afterEach, expect, it, vi } from 'vitest'
import { getDateTimeFormat } from './timeLabel'

const published = '2026-03-01 08:00:00'

afterEach(() => vi.useRealTimers())

it.each([
  [-30, '刚刚发布'],
  [59, '刚刚发布'],
  [60, '1分钟前发布'],
  [3599, '59分钟前发布'],
  [3600, '1小时前发布'],
  [86_399, '23小时前发布'],
  [86_400, published],
])('%i s after publishing says %s', (seconds, label) => {
  vi.setSystemTime(Date.parse('2026-03-01T08:00+08:00') + seconds * 1000)
  expect(getDateTimeFormat(published)).toBe(label)
})
