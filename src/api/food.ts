/** The diet diary and the library of foods. */
import { get, post, postOnce } from './endpoint'
import type { Numeric, PageQuery, PageResult } from './model'

export const mealType = { breakfast: 0, lunch: 1, dinner: 2, extra: 3 } as const
export type MealType = (typeof mealType)[keyof typeof mealType]

/** A food in one of its units. */
export interface FoodItem {
  /** Of the food in this unit. */
  id: string
  name: string
  img: string
  /** "100克" or a portion. */
  units: string
  /** All five for 100 g, or for one portion. The last three in grams. */
  caloricKcal: Numeric
  caloricKj: Numeric
  carbohydrate: Numeric
  protein: Numeric
  fat: Numeric
}

/** A food that was eaten. */
export interface DietEntry {
  id: string
  name: string
  img: string
  units: string
  /** Grams, or a number of portions. */
  quantity: Numeric
  caloricKcalTotal: Numeric
}

export interface DietMeal {
  item: DietEntry[]
  caloricKcalTotal: Numeric
}

/** What was eaten on a day. */
export interface DietDay {
  breakfast: DietMeal
  lunch: DietMeal
  dinner: DietMeal
  extraMeal: DietMeal
}

/** A day's balance: energy in kcal, the rest in grams. */
export interface DietSummary {
  /** Recommended. */
  intake: Numeric
  /** Eaten. */
  diet: Numeric
  /** Burnt by sport. */
  sport: Numeric
  /** Still allowed. */
  value: Numeric
  totalCarbohydrate?: Numeric
  totalProtein?: Numeric
  totalFat?: Numeric
  /** The user has a coach, who may advise. */
  isCoach: boolean
}

/** The nutrients of a food that a search has found. */
export interface FoodNutritionDetail extends Partial<FoodItem> {
  name: string
  /** The amount that the values are for. */
  unit: string
  valueList: { label: string; value: Numeric; unit: string }[]
}

/** The nutrients of a food in one of its units. */
export interface FoodNutrition {
  id: string
  name: string
  img: string
  /** `nrv`: the share of a day's need in percent. */
  nutritionList: { title: string; nutrition: string; nrv: Numeric }[]
}

/** A nutrient of a compared food. */
export interface ComparedNutrient {
  name: string
  value: Numeric
  unit: string
  /** To the first food. */
  diff: string
  /** 1 more than in the first food, -1 less, 0 no mark. */
  type: 1 | 0 | -1
}

/** What was eaten on a day. `toUserId`: the user's own id. */
export const foodRecipelistInfo = get<{ addTime: string; toUserId: string }, DietDay>(
  '/qen-health/v2/api/food/advise',
)

/** Adds foods to a meal. */
export const foodRecipeSave = postOnce<
  {
    addTime: string
    dietaryType: MealType
    foods: { foodId: string; quantity: Numeric; units: string }[]
  },
  void
>('/qen-health/v2/api/food/advise')

/** Changes how much of a food was eaten. */
export const foodRecipechangFoodNum = post<{ id: string; quantity: Numeric; units: string }, void>(
  '/qen-health/v2/api/food/advise/item/upd',
)

/** Takes a food out of the diary. */
export const foodRecipeDelete = postOnce<{ id: string }, void>(
  '/qen-health/v2/api/food/advise/item/del',
)

/** A day's balance by the user's own recommendation (1). */
export const listInfoByUserIdAndNowTime = get<{ date: string; tag: 1 }, DietSummary>(
  '/qen-health/v2/api/food/diet/equation/date',
)

/** What the user's coaches advise to eat on a day. */
export const studentGetCoachSuggestM = get<
  { addTime: string },
  (DietDay & { fromUserName: string })[] | null
>('/qen-health/v2/api/food/coach/advise')

/** The days of the diary that aren't empty, "yyyy-mm-dd". */
export const dateList = get<object, string[]>('/qen-health/v2/api/food/advise/day/list')

/** The foods that the user eats most. */
export const listInfoAllByUserId = get<PageQuery, PageResult<FoodItem>>(
  '/qen-health/api/foodRecipe/listInfoAllByUserId',
)

/** The categories of the library. */
export const foodTypeList = get<object, string[]>('/qen-health/v2/api/food/type/list')

/** The foods of a category, or those that a text finds. */
export const foodList = get<{ type: string } | { name: string }, FoodItem[]>(
  '/qen-health/v2/api/food/standard/list',
)

/** The nutrients of a food that a search has found. */
export const foodNewInfo = get<{ id: string }, FoodNutritionDetail>('/qen-health/api/food/new-info')

/** The units in which a food is measured. */
export const foodUnitsList = get<{ name: string }, string[]>('/qen-health/v2/api/food/units/list')

/** A food once for each of its units, the base unit first. */
export const foodUnitsList1 = get<{ name: string }, FoodItem[]>('/qen-health/v2/api/food/list')

/** The nutrients of a food in one of its units. */
export const foodInfoList = get<{ name: string; units: string }, FoodNutrition>(
  '/qen-health/v2/api/food/nutrition/info',
)

/** Compares up to 6 foods with the first of them, nutrient by nutrient in one order. */
export const foodcompareNew = post<
  { names: string[] },
  { name: string; list: ComparedNutrient[] }[]
>('/qen-health/v2/api/food/compare', { reads: true })

/** Compares foods by an older way. */
export const foodCompare = post<object, void>('/qen-health/api/food/compare')
