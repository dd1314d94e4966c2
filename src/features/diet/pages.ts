import type { FoodItem, MealType } from '@/api/food'

/** A food with its amount: grams, or a number of portions. */
export interface ChosenFood extends FoodItem {
  quantity: number
}

export type ComparedFood = Pick<FoodItem, 'id' | 'name'>

/**
 * What a food is searched for: 2 to look it up, 3 as the base of a comparison, 4 beside that base,
 * 5 as a further column, 6 for a meal, 7 to read it in the library.
 */
export type FoodSearchMode = 2 | 3 | 4 | 5 | 6 | 7

declare module '@/host/pages' {
  interface Queries {
    /** Without a day it is today's. `type` 1 opens the coach's advice. */
    'subPackages/food/detail': { dateTime?: string; type?: number }
    /** Without a meal it is the library. */
    'subPackages/food/addFood': { type?: MealType; dateTime?: string }
    'subPackages/food/foodDetail': { name: string }
    'subPackages/food/searchFoodDetail': { foodId: string }
    /** The base, if one is known already. */
    'subPackages/food/foodCompare': { name?: string; id?: string }
    /** The names of the foods, the base first. */
    'subPackages/food/foodCompareDetail': { ids: string[] }
    'components/my-search/my-search': {
      /** 1 foods, 2 actions. */
      searchType: 1 | 2
      type?: FoodSearchMode
      /** Searched at once. */
      searchKey?: string
      dateTime?: string
      foodType?: MealType
      /** The action is for the picker below. */
      isCj?: 1
    }
  }
  interface Published {
    'subPackages/food/addFood': {
      readonly addFoodList: ChosenFood[]
      readonly changeAdd: (food: ChosenFood | false) => void
    }
    'subPackages/food/foodCompare': {
      foodObj: ComparedFood | undefined
      /** A slot stays where it is when its food is removed. */
      readonly food2: Partial<ComparedFood>[]
      readonly showTag: () => void
    }
    'subPackages/food/foodCompareDetail': {
      ids: string[]
      readonly getfoodCompare: () => void
      readonly showTag: () => void
    }
  }
}
