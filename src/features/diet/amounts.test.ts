import { expect, it } from 'vitest'
import type { FoodItem } from '@/api/food'
import { figuresOf, getAll, intakePercent, quantityIn } from './amounts'

const apple: FoodItem = {
  id: '1',
  name: '苹果',
  img: '',
  units: '100克',
  caloricKcal: 52,
  caloricKj: 217.6,
  carbohydrate: 13.8,
  protein: 0.2,
  fat: 0.2,
}

it.each([
  // What differs from the apple, the quantity, the sheet's figures, the meal's total.
  [{}, 150, '78 326.40 20.7 0.3 0.3', 78],
  [{ caloricKcal: '52.9' }, 150, '79 326.40 20.7 0.3 0.3', 78],
  [{ caloricKcal: 85, units: '个' }, 2, '170 435.20 27.6 0.4 0.4', 170],
  [{ caloricKcal: 0.9, units: '片' }, 3, '3 652.80 41.4 0.6 0.6', 0],
  [{ caloricKcal: 53, caloricKj: 2.01, protein: 0.7, fat: 0 }, 50, '27 1.01 6.9 0.4 0.0', 27],
  [{ caloricKcal: '', fat: '' }, 100, '-- 217.60 13.8 0.2 --', 0],
])('%o × %d holds %s, and adds %d kcal to a meal', (changes, quantity, figures, total) => {
  const food = { ...apple, ...changes, quantity }
  const shown = Object.values(figuresOf(food, quantity)).map((figure) => figure ?? '--')
  expect(shown.join(' ')).toBe(figures)
  expect(getAll([food, food])).toBe(2 * total)
})

it('reads the whole number at the start of what was typed', () => {
  expect(['2.7', '007', '12g', '-3', '.5', ''].map(quantityIn)).toEqual([2, 7, 12, 0, 0, 0])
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
