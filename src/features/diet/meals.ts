import { mealType, type DietDay, type MealType } from '@/api/food'

/** In the order of `MealType`. */
export const meals = [
  { type: mealType.breakfast, field: 'breakfast', name: '早餐', usage: 'diet_record_breakfast' },
  { type: mealType.lunch, field: 'lunch', name: '午餐', usage: 'diet_record_lunch' },
  { type: mealType.dinner, field: 'dinner', name: '晚餐', usage: 'diet_record_dinner' },
  { type: mealType.extra, field: 'extraMeal', name: '加餐', usage: 'diet_record_extra' },
] as const satisfies { type: MealType; field: keyof DietDay; name: string; usage: string }[]

export const mealTypes = meals.map(({ type }) => type)

export const mealIcon = (type: MealType) => `3.6.5/indexIcon${type + 1}.png`

/** The meals of a day that hold something. */
export const eatenMeals = (day: Partial<DietDay>) =>
  meals.flatMap(({ type, field, name }) => {
    const meal = day[field]
    return meal?.item?.length ? { type, name, ...meal } : []
  })
