import { expect, it } from 'vitest'
import { monthGrid } from './monthGrid'

it.each([
  ['2026-02-10', '2026-02-01', '2026-02-28'],
  ['2026-05-01', '2026-04-26', '2026-06-06'],
  ['2026-12-30', '2026-11-29', '2027-01-02'],
])('on %s runs from %s to %s, with one day marked as today', (today, first, last) => {
  const cells = monthGrid(today, [])
  expect([cells[0].day, cells.at(-1)!.day]).toEqual([first, last])
  expect(cells.filter(({ label }) => label === '今').map(({ day }) => day)).toEqual([today])
})
