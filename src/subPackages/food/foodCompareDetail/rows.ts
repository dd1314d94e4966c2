import type { ComparedNutrient } from '@/api/food'

export const mostCompared = 6
export const addCell = '添加食物'

export interface ContrastRow {
  label: string
  /** Its slots are named after it: `discount_label`, `discount_value`. */
  key: string
  labelScopedSlots: boolean
  /** Cells aren't plain text: the header's come from its slot, all others are compared nutrients. */
  valueScopedSlots: boolean
  values: (string | ComparedNutrient)[]
}

const row = (label: string, values: ContrastRow['values']): ContrastRow => ({
  label,
  key: 'discount',
  labelScopedSlots: true,
  valueScopedSlots: true,
  values,
})

/** The header and a row for each nutrient. Until the foods have arrived there is no column. */
export function rowsOf(foods?: { name: string; list: ComparedNutrient[] }[]) {
  if (!foods) return [row('营养元素', [])]
  const hasRoom = foods.length < mostCompared
  const nutrients = (foods.at(0)?.list ?? []).map(({ name }, place) =>
    row(name, [...foods.map(({ list }) => list[place] ?? ''), ...(hasRoom ? [''] : [])]),
  )
  const names = foods.map(({ name }) => name)
  return [row('营养元素', hasRoom ? [...names, addCell] : names), ...nutrients]
}
