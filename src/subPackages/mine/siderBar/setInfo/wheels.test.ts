import { expect, test } from 'vitest'
import { heightPlace, weightPlace } from './wheels'

test.each([
  [175, 175],
  ['172.5', 173],
  ['229', 229],
  [230, 120],
  [null, 120],
])('a height of %s opens its wheel at %s', (height, place) => {
  expect(heightPlace(height)).toEqual([place])
})

test.each([
  ['65.5', '65.5'],
  [65, '65.0'],
  ['65.', '65.0'],
  ['55.08', '55.0'],
  ['.5', '1.5'],
  [180, '149.0'],
  [null, '60.0'],
])('a weight of %s, left as the wheels open, is saved as %s', (weight, saved) => {
  expect(weightPlace(weight).join('')).toBe(saved)
})
