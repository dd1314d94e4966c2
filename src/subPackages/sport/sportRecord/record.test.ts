// @vitest-environment phone
import { expect, it } from 'vitest'
import { formatDuration } from './record'

it.each([
  ['2026-01-31 09:30:05', '01:30:05'],
  ['2026-02-01 10:00:00', '26:00:00'],
  ['2026-02-04 12:00:00', '100:00:00'],
  ['2026-01-31 07:59:59', '00:00:00'],
  ['soon', '00:00:00'],
  [null, '00:00:00'],
])('a lesson from eight until %s lasted %s', (end, duration) => {
  expect(formatDuration('2026-01-31 08:00:00', end)).toBe(duration)
})

it('a lesson that never began lasted nothing', () => {
  expect(formatDuration(null, '2026-01-31 08:00:00')).toBe('00:00:00')
})
