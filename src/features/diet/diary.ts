import {
  foodRecipeDelete,
  foodRecipelistInfo,
  foodRecipeSave,
  type DietEntry,
  type MealType,
} from '@/api/food'
import { userId } from '@/common/profile'
import { answered } from '@/host/failure'
import { eatenMeals } from './meals'

async function entriesOn(addTime: string): Promise<DietEntry[]> {
  const day = await foodRecipelistInfo({ params: { addTime, toUserId: userId() } }).then(answered)
  return eatenMeals(day).flatMap(({ item }) => item)
}

/** Adds foods to a meal of a day. */
export async function recordMeal(
  addTime: string,
  dietaryType: MealType,
  foods: Parameters<typeof foodRecipeSave>[0]['foods'],
) {
  const before = (await entriesOn(addTime)).length
  await foodRecipeSave(
    { addTime, dietaryType, foods },
    { whatBecame: async () => (await entriesOn(addTime)).length > before },
  )
}

/** Takes an entry out of the day that it stands under. */
export const removeEntry = (day: string, id: string) =>
  foodRecipeDelete(
    { id },
    { whatBecame: async () => (await entriesOn(day)).every((entry) => entry.id !== id) },
  )
