import type { Numeric } from '@/api/model'

/** Whole numbers as the options of a wheel. */
const range = (first: number, last: number, unit = '') =>
  Array.from({ length: last - first + 1 }, (_, index) => ({
    value: first + index,
    text: `${first + index}${unit}`,
  }))

export const sexes = [
  { value: 1, text: '男' },
  { value: 2, text: '女' },
]
export const heights = range(120, 229, 'cm')
export const weights: { value: Numeric; text: string }[][] = [
  range(1, 149),
  [{ value: '.', text: '.' }],
  range(0, 9, 'kg'),
]

/** Where the wheel opens: at its top for a height that it doesn't have. */
export function heightPlace(height: Numeric | null) {
  const whole = Math.round(Number(height))
  return [(heights.find(({ value }) => value === whole) ?? heights[0]).value]
}

/** Where the wheels open; joined, their values are the weight again. */
export function weightPlace(weight: Numeric | null) {
  const [whole, decimals] = String(Number(weight) || 60).split('.')
  return [Math.min(Math.max(Number(whole), 1), 149), '.', Number(decimals?.[0] ?? 0)]
}
