import type { FoodItem } from '@/api/food'
import { below } from '@/host/pages'

/** How a found food joins the comparison below, by the mode of the search. */
export function useComparison() {
  const picker = below('subPackages/food/foodCompare')
  const table = below('subPackages/food/foodCompareDetail')

  const isInSlot = (id: string) => picker?.food2.some((slot) => slot.id === id)

  return {
    3({ id, name }: FoodItem) {
      if (isInSlot(id)) picker?.showTag()
      else if (picker) picker.foodObj = { id, name }
    },
    4({ id, name }: FoodItem) {
      if (isInSlot(id) || picker?.foodObj?.id === id) return picker?.showTag()
      const free = picker?.food2.find((slot) => !slot.name)
      if (free) Object.assign(free, { id, name })
    },
    5({ name }: FoodItem) {
      if (!table || table.ids.includes(name)) return table?.showTag()
      table.ids = [...table.ids, name]
      table.getfoodCompare()
    },
  }
}
