import { dietDay, haveBreakfast } from '../../sandbox/world/diet/diary.ts'
import { foodNamed } from '../../sandbox/world/diet/foods.ts'
import { mealType } from '../../src/api/food.ts'
import type { Samples } from '../samples.ts'

const idOf = (name: string) => foodNamed(name).rows[0].id

export default {
  'subPackages/food/detail': () => {
    haveBreakfast()
    return {}
  },
  'subPackages/food/addFood': () => ({ type: mealType.lunch, dateTime: dietDay() }),
  'subPackages/food/foodDetail': () => ({ name: '番茄炒蛋' }),
  'subPackages/food/searchFoodDetail': () => ({ foodId: idOf('三文鱼') }),
  'subPackages/food/foodCompare': () => ({ name: '米饭', id: idOf('米饭') }),
  'subPackages/food/foodCompareDetail': () => ({ ids: ['米饭', '全麦面包', '鸡胸肉'] }),
  'components/my-search/my-search': () => ({ searchType: 1, type: 4, searchKey: '牛' }),
} satisfies Samples
