import type { DietDay, MealType } from '@/api/food'

/** In the order of `MealType`. */
export const meals = [
  { type: 0, field: 'breakfast', name: '早餐', usage: 'diet_record_breakfast' },
  { type: 1, field: 'lunch', name: '午餐', usage: 'diet_record_lunch' },
  { type: 2, field: 'dinner', name: '晚餐', usage: 'diet_record_dinner' },
  { type: 3, field: 'extraMeal', name: '加餐', usage: 'diet_record_extra' },
] as const satisfies { type: MealType; field: keyof DietDay; name: string; usage: string }[]

export const mealTypes = meals.map(({ type }) => type)

export const mealIcon = (type: MealType) => `3.6.5/indexIcon${type + 1}.png`

/** The meals of a day that hold something. */
export const eatenMeals = (day: Partial<DietDay>) =>
  meals.flatMap(({ type, field, name }) => {
    const meal = day[field]
    return meal?.item?.length ? { type, name, ...meal } : []
  })
