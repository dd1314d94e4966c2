import { computed, ref, shallowRef } from 'vue'
import type { FoodItem } from '@/api/food'
import { getAll } from '@/features/diet/amounts'
import type { ChosenFood } from '@/features/diet/pages'
import { alreadyChosen } from '@/features/diet/words'
import { toast } from '@/host/overlays'

/** The foods of a meal that is being put together: at most one of a name. */
export function useChosenFoods() {
  const addFoodList = ref<ChosenFood[]>([])
  /** The food in the sheet. */
  const addFood = shallowRef<FoodItem>()

  const placeOf = (name: string) => addFoodList.value.findIndex((food) => food.name === name)
  const del = (place: number) => void addFoodList.value.splice(place, 1)
  const addFoodBtnChage = (food: FoodItem) => void (addFood.value = { ...food })

  function selectFood(food: FoodItem) {
    const place = placeOf(food.name)
    if (place < 0) addFoodBtnChage(food)
    else del(place)
  }

  /** From the sheet, which may change a chosen food, or from the search, which may not. */
  function changeAdd(food: ChosenFood | false) {
    const addType = addFood.value ? 'change' : 'new'
    addFood.value = undefined
    if (!food) return
    const place = placeOf(food.name)
    if (place < 0) addFoodList.value.push(food)
    else if (addType === 'change') addFoodList.value[place] = food
    else toast(alreadyChosen)
  }

  return {
    addFoodList,
    addFood,
    /** The names that are ticked. */
    foodSelect: computed(() => [...addFoodList.value, addFood.value].map((food) => food?.name)),
    total: computed(() => getAll(addFoodList.value)),
    selectFood,
    addFoodBtnChage,
    changeAdd,
    del,
  }
}
