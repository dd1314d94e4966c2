import { expect, it } from 'vitest'
import { weeksOf } from './periods'

it.each([
  ['2027-02-14', '2027-02-01', '2027-02-28', 4],
  ['2026-12-31', '2026-11-30', '2027-01-03', 5],
  ['2026-03-01', '2026-02-23', '2026-04-05', 6],
  ['2028-02-29', '2028-01-31', '2028-03-05', 5],
])('the month of %s is shown from Monday %s to Sunday %s, in %i weeks', (day, from, to, rows) => {
  const weeks = weeksOf(day)
  expect([weeks[0][0], weeks.at(-1)!.at(-1), weeks.length]).toEqual([from, to, rows])
  expect(new Set(weeks.flat()).size).toBe(rows * 7)
})
