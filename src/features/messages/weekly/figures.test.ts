import { expect, it } from 'vitest'
import { comparison, intakePercent, orZero } from './figures'

it.each([
  [0, { words: '与上周持平' }],
  [12, { words: '比上周增加了', amount: 12 }],
  [-3.5, { words: '比上周减少了', amount: 3.5 }],
])('a change of %d', (change, line) => {
  expect(comparison(change)).toEqual(line)
})

it.each([
  [1500, 2000, 75],
  ['2500.9', '2000.9', 125],
  [1500, 0.9, 0],
  [1500, undefined, 0],
  [undefined, 2000, 0],
])('%s kcal of %s are %d%%', (intake, recommended, percent) => {
  expect(intakePercent(intake, recommended)).toBe(percent)
})

it('shows nothing done as 0.00, and other figures as they come', () => {
  expect([0, '', undefined, '5.20'].map(orZero)).toEqual(['0.00', '0.00', '0.00', '5.20'])
})
