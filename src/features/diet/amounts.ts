import type { DietEntry, FoodItem } from '@/api/food'
import type { Numeric } from '@/api/model'

/** The unit whose figures are for 100 g and whose quantity is in grams. All others count portions. */
const byWeight = '100克'

export const usualQuantity = (units?: string) => (units === byWeight ? 100 : 1)

/** The whole number at the start of what was typed, else 0. */
export const quantityIn = (text: string) => Number(/^\d+/.exec(text)?.[0] ?? 0)

export const amountText = (
  { units, quantity }: Pick<DietEntry, 'units' | 'quantity'>,
  grams = '克',
) => (units === byWeight ? `${quantity}${grams}` : `${units} ×${quantity}`)

/** Halves go up, also those that binary fractions hold as a hair less. */
function rounded(figure: number, decimals = 0) {
  const shift = 10 ** decimals
  return Math.round(Number((figure * shift).toPrecision(12))) / shift
}

const inQuantity = (figure: number, units: string, quantity: number) =>
  (figure * quantity) / usualQuantity(units)

/** What so much of a food holds, as it is shown. A figure that the row lacks is undefined. */
export function figuresOf(row: FoodItem, quantity: number) {
  const text = (value: Numeric, decimals: number) => {
    const figure = inQuantity(parseFloat(String(value)), row.units, quantity)
    return Number.isNaN(figure) ? undefined : rounded(figure, decimals).toFixed(decimals)
  }
  return {
    caloricKcal: text(row.caloricKcal, 0),
    caloricKj: text(row.caloricKj, 2),
    carbohydrate: text(row.carbohydrate, 1),
    protein: text(row.protein, 1),
    fat: text(row.fat, 1),
  }
}

type Helping = Pick<FoodItem, 'caloricKcal' | 'units'> & { quantity: number }

/** The kcal of a meal that is being put together. Unlike `figuresOf` it goes by whole kcal a unit. */
export const getAll = (foods: Helping[]) =>
  foods.reduce((sum, { caloricKcal, units, quantity }) => {
    const kcal = Math.trunc(Number(caloricKcal))
    return kcal > 0 ? sum + rounded(inQuantity(kcal, units, quantity)) : sum
  }, 0)

/** Of whole kilocalories. It may exceed 100. */
export function intakePercent(intake?: Numeric, recommended?: Numeric) {
  const [eaten, goal] = [intake, recommended].map((kcal) => Math.trunc(Number(kcal)) || 0)
  return goal ? Math.round((eaten / goal) * 100) : 0
}
