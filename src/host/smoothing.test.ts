import { expect, it } from 'vitest'
import { calculateLineDistance, pathOptimize } from './smoothing'

const metre = 1 / 111_195
const at = (north: number, east: number) => ({ latitude: north * metre, longitude: east * metre })

it('straightens a zigzag, and still leads from the first fix to the last', () => {
  const fixes = Array.from({ length: 101 }, (_, index) => at(index * 6, index % 2 ? 2 : -2))
  const line = pathOptimize(fixes)
  expect(calculateLineDistance(fixes)).toBeGreaterThan(700)
  expect(calculateLineDistance(line)).toBeLessThan(615)
  expect([line[0], line.at(-1)]).toEqual([fixes[0], fixes.at(-1)])
})

it('does not grow while the phone rests', () => {
  expect(pathOptimize([at(0, 0), at(1, 0), at(0, 1), at(-1, 1)])).toHaveLength(1)
})
