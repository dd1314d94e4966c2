import { computed, shallowRef } from 'vue'
import type { DietEntry, MealType } from '@/api/food'

/** An entry of the diary in `<MyAddFoodModel v-bind="sheet">`; `reload` follows when it closes. */
export function useEntrySheet(reload: () => unknown) {
  const opened = shallowRef<{ type: MealType; addFood: DietEntry }>()

  function changeAdd() {
    opened.value = undefined
    reload()
  }

  return {
    changeADDFOOD: (entry: typeof opened.value) => void (opened.value = entry),
    sheet: computed(() => ({
      type: 1 as const,
      showAdd: Boolean(opened.value),
      foodObj: opened.value?.addFood,
      foodType: opened.value?.type,
      onChangeAdd: changeAdd,
    })),
  }
}
