import { expect, test } from 'vitest'
import { getTrend, riskOf, safeText } from './metrics'

test.each([
  ['正常', 'normal', 2],
  ['正常偏高', 'normal', 2],
  ['', 'normal', 2],
  ['低风险', 'down', 1],
  ['健身水平', 'down', 1],
  ['中高风险', 'up', 3],
  ['高风险', 'up', 4],
  ['超重', 'up', 4],
  ['肥胖', 'up', 4],
])('"%s" points %s, on dial %d', (status, trend, dial) => {
  expect(getTrend(status)).toBe(trend)
  expect(riskOf(status).picture).toBe(`3.8.7/circle${dial}.png`)
})

test('0 is a figure, and what is missing is none', () => {
  expect([0, '', null, undefined].map(safeText)).toEqual(['0', '--', '--', '--'])
})
