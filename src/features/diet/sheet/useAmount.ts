import { computed, ref, watch } from 'vue'
import { foodUnitsList1, type FoodItem } from '@/api/food'
import type { Numeric } from '@/api/model'
import { useReply } from '@/composables/useReply'
import { figuresOf, quantityIn, usualQuantity } from '../amounts'

/** A food of the library, or an entry of the diary. */
export interface SheetFood extends Partial<FoodItem> {
  id: string
  name: string
  quantity?: Numeric
}

/** How much of a food, and in which of its units. */
export function useAmount() {
  const addFood = ref<SheetFood>()
  const typed = ref('')
  const quantity = computed(() => quantityIn(typed.value))

  const rows = useReply(() => foodUnitsList1({ params: { name: addFood.value!.name } }))
  const unitsList = computed(() => rows.reply.value ?? [])
  const unitsIndex = computed(() =>
    unitsList.value.findLastIndex(({ units }) => units === addFood.value?.units),
  )

  /** While the field is emptied for another number, the last figures stay. */
  const counted = ref(0)
  watch(quantity, (amount) => amount && (counted.value = amount))
  const currentUnit = computed(() => {
    const baseUnit: FoodItem | undefined = unitsList.value[unitsIndex.value]
    return baseUnit && figuresOf(baseUnit, counted.value)
  })

  function tabsUnit(index: number) {
    const row = unitsList.value[index]
    addFood.value = { ...addFood.value, ...row }
    typed.value = String(usualQuantity(row.units))
  }

  async function loadUnits() {
    await rows.ask()
    if (unitsList.value.length && unitsIndex.value < 0) tabsUnit(0)
  }

  function take(food: SheetFood) {
    addFood.value = { ...food }
    typed.value = String(Number(food.quantity) || usualQuantity(food.units))
    rows.reply.value = undefined
    return loadUnits()
  }

  const { failed } = rows
  return {
    addFood,
    typed,
    quantity,
    unitsList,
    unitsIndex,
    currentUnit,
    failed,
    tabsUnit,
    loadUnits,
    take,
  }
}
