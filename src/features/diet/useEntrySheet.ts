import { computed, shallowRef } from 'vue'
import type { DietEntry, MealType } from '@/api/food'
import { lastChange } from '@/config/request'

/** An entry of the diary in `<MyAddFoodModel v-bind="sheet">`; `reload` follows when it closes. */
export function useEntrySheet({ outdate }: { outdate: () => void }, reload: () => unknown) {
  const opened = shallowRef<{ type: MealType; addFood: DietEntry }>()
  let openedAt = 0

  function changeADDFOOD(entry: typeof opened.value) {
    openedAt = performance.now()
    opened.value = entry
  }
  function changeAdd() {
    opened.value = undefined
    if (lastChange() > openedAt) outdate()
    reload()
  }

  return {
    changeADDFOOD,
    sheet: computed(() => ({
      type: 1 as const,
      showAdd: Boolean(opened.value),
      foodObj: opened.value?.addFood,
      foodType: opened.value?.type,
      onChangeAdd: changeAdd,
    })),
  }
}
