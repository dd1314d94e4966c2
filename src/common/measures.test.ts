import { expect, test } from 'vitest'
import { inTenThousands } from './measures'

test.each([
  [0, '0.00'],
  [10_000, '10000.00'],
  [10_001, '1.0w'],
  [11_000, '1.1w'],
  [15_000, '1.5w'],
  [99_999, '9.9w'],
  [100_000, '10w'],
  [123_456, '12.3w'],
])('a total of %d reads %s', (total, text) => {
  expect(inTenThousands(total, (small) => small.toFixed(2))).toBe(text)
})
