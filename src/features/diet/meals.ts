import { mealType, type DietDay, type MealType } from '@/api/food'

/** In the order of `MealType`. */
export const meals = [
  { type: mealType.breakfast, field: 'breakfast', name: '早餐', usage: 'diet_record_breakfast' },
  { type: mealType.lunch, field: 'lunch', name: '午餐', usage: 'diet_record_lunch' },
  { type: mealType.dinner, field: 'dinner', name: '晚餐', usage: 'diet_record_dinner' },
  { type: mealType.extra, field: 'extraMeal', name: '加餐', usage: 'diet_record_extra' },
] as const satisfies { type: MealType; field: keyof DietDay; name: string; usage: string }[]

export const mealTypes = meals.map(({ type }) => type)

const icons = [
  '3.6.5/indexIcon1.png',
  '3.6.5/indexIcon2.png',
  '3.6.5/indexIcon3.png',
  '3.6.5/indexIcon4.png',
]
export const mealIcon = (type: MealType) => icons[type]

/** The meals of a day that hold something. */
export const eatenMeals = (day: Partial<DietDay>) =>
  meals.flatMap(({ type, field, name }) => {
    const meal = day[field]
    return meal?.item?.length ? { type, name, ...meal } : []
  })
