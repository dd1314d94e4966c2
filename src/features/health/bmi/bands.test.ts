import { describe, expect, test } from 'vitest'
import { bmiIn, placeAmongFive, placeAmongFour } from './bands'
import { bmiSegments, bmiText, findSegmentIndex, markerLeftOf } from './bar'

test.each([
  [0, 0, '-16%'],
  [18.5, 0, '84%'],
  [18.6, 1, '-14.46%'],
  [22, 1, '37.85%'],
  [25, 1, '84%'],
  [30, 2, '84%'],
  [40, 3, '84%'],
  [40.1, 4, '30%'],
  [60, 4, '30%'],
])('the BMI page puts %d into band %d at %s', (bmi, state, left) => {
  expect(placeAmongFive(bmi)).toEqual({ state, left })
})

test.each([
  [0, 0, '-7%'],
  [18.49, 0, '92.95%'],
  [18.5, 1, '-7%'],
  [21.75, 1, '52.09%'],
  [24, 1, '93%'],
  [24.01, 2, '-6.71%'],
  [27.5, 2, '93%'],
  [27.51, 3, '-6.78%'],
  [32, 3, '93%'],
  [40, 3, '93%'],
])('the body profile puts %d into band %d at %s', (bmi, state, left) => {
  expect(placeAmongFour(bmi)).toEqual({ state, left })
})

test('only a number from 0 on is a BMI', () => {
  expect(['22.50', 0].map(bmiIn)).toEqual([22.5, 0])
  for (const none of [null, undefined, '', '未知', -1]) expect(bmiIn(none)).toBeUndefined()
})

describe('the report’s bar', () => {
  const measures = { barWidth: 300, gap: 8, markerSize: 17 }

  test.each([
    [-5, '偏瘦', 0],
    [0, '偏瘦', 0],
    [10, '偏瘦', 28.797],
    [18.5, '正常', 68.5],
    [21.75, '正常', 109.273],
    [24, '超重', 145.5],
    [27.5, '肥胖', 222.5],
    [30, '肥胖', 260.833],
    [32, '肥胖', 283],
    [40, '肥胖', 283],
  ])('calls %d %s, with the marker at %d px', (value, text, left) => {
    expect(bmiSegments[findSegmentIndex(value, bmiSegments)].text).toBe(text)
    expect(markerLeftOf(value, bmiSegments, measures)).toBeCloseTo(left, 3)
  })

  test('shares its width by flex, and gives a hole to the last band', () => {
    const segments = [
      { min: 0, max: 10, color: '', text: '', flex: 3 },
      { min: 20, max: 30, color: '', text: '', flex: 0 },
    ]
    expect(markerLeftOf(5, segments, measures)).toBe(101)
    expect(markerLeftOf(15, segments, measures)).toBe(218.5)
  })

  test('writes one decimal, and rounds halves up', () => {
    const texts = [21.75, 0.25, 22.45, 22.46, 20, NaN].map(bmiText)
    expect(texts).toEqual(['21.8', '0.3', '22.5', '22.5', '20.0', '--'])
  })
})
