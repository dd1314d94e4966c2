import {
  foodRecipeDelete,
  foodRecipelistInfo,
  foodRecipeSave,
  type DietEntry,
  type MealType,
} from '@/api/food'
import { userId } from '@/common/profile'
import { noteRecords } from '@/common/records'
import { useNoted } from '@/composables/useNoted'
import { answered } from '@/host/failure'
import { eatenMeals } from './meals'

async function entriesOn(addTime: string): Promise<DietEntry[]> {
  const day = await foodRecipelistInfo({ params: { addTime, toUserId: userId() } }).then(answered)
  return eatenMeals(day).flatMap(({ item }) => item)
}

/** Adds foods to a meal of the chosen day. `isOpen`: the sheet that does so. */
export function useRecordMeal(day: () => string, isOpen = () => true) {
  const sendNoted = useNoted(
    (addTime) =>
      noteRecords(
        async () => ({ records: await entriesOn(addTime) }),
        ({ id }) => id,
      ),
    () => isOpen() && day(),
  )
  return (dietaryType: MealType, foods: Parameters<typeof foodRecipeSave>[0]['foods']) => {
    const meal = { addTime: day(), dietaryType, foods }
    return sendNoted(({ once }) => foodRecipeSave(meal, once))
  }
}

/** Takes an entry out of the day that it stands under. */
export const removeEntry = (day: string, id: string) =>
  foodRecipeDelete(
    { id },
    { whatBecame: async () => (await entriesOn(day)).every((entry) => entry.id !== id) },
  )
