import { expect, it } from 'vitest'
import { comparison, orZero } from './figures'

it.each([
  [0, { words: '与上周持平' }],
  [12, { words: '比上周增加了', amount: 12 }],
  [-3.5, { words: '比上周减少了', amount: 3.5 }],
])('a change of %d', (change, line) => {
  expect(comparison(change)).toEqual(line)
})

it('shows nothing done as 0.00, and other figures as they come', () => {
  expect([0, '', undefined, '5.20'].map(orZero)).toEqual(['0.00', '0.00', '0.00', '5.20'])
})
