import {
  foodcompareNew,
  foodInfoList,
  foodList,
  foodNewInfo,
  foodTypeList,
  foodUnitsList,
  foodUnitsList1,
  type ComparedNutrient,
} from '../../../src/api/food'
import { foodhotSearchList, foodSearchList, removeSearch } from '../../../src/api/search'
import { answer, refuse } from '../../answer'
import { forgetSearches, rememberSearch, searchesOf } from '../../world/community/searches'
import {
  byWeight,
  categories,
  findFood,
  foodNamed,
  foods,
  foodsFor,
  foodWithRow,
  rowOf,
  tenths,
  type Food,
} from '../../world/diet/foods'

/** Stands for an amount that can't be measured. */
const none = '一'

/** In 100 g, each with what an adult needs of it in a day. */
const nutrientsOf = ({ rows: [row], fibre, sodium }: Food) => [
  { name: '热量', value: row.caloricKcal, unit: '千卡', daily: 2000 },
  { name: '蛋白质', value: row.protein, unit: '克', daily: 60 },
  { name: '脂肪', value: row.fat, unit: '克', daily: 60 },
  { name: '碳水化合物', value: row.carbohydrate, unit: '克', daily: 300 },
  { name: '膳食纤维', value: fibre, unit: '克', daily: 25 },
  { name: '钠', value: sodium, unit: '毫克', daily: 2000 },
]

answer(foodTypeList, () => categories)

answer(foodList, ({ query, user }) => {
  if (!('name' in query))
    return foods.filter(({ category }) => category === query.type).map(({ rows }) => rows[0])
  const word = query.name.trim()
  if (word) rememberSearch(user.id, 'food', word)
  return foodsFor(word).map(({ rows }) => rows[0])
})

answer(foodUnitsList1, ({ query }) => findFood(query.name)?.rows ?? [])
answer(foodUnitsList, ({ query }) => findFood(query.name)?.rows.map(({ units }) => units) ?? [])

answer(foodNewInfo, ({ query }) => {
  const food = foodWithRow(query.id)
  const valueList = nutrientsOf(food).flatMap(({ name, value, unit }) =>
    value === null ? [] : { label: name, value, unit },
  )
  return { ...food.rows[0], unit: byWeight, valueList }
})

/** The page heads its table "in 100 g" under every unit: only the energy is a portion's, and says so. */
answer(foodInfoList, ({ query }) => {
  const food = foodNamed(query.name)
  const { caloricKcal, caloricKj, units } = rowOf(food, query.units)
  const [energy, ...others] = nutrientsOf(food)
  const share = (value: number | null, daily: number) => Math.round(((value ?? 0) / daily) * 100)
  const each = units === byWeight ? '' : `/${units}`
  const nrv = share(caloricKcal, energy.daily)
  const { id, name, img } = food.rows[0]
  const nutritionList = [
    { title: `热量（千卡${each}）`, nutrition: String(caloricKcal), nrv },
    { title: `能量（千焦${each}）`, nutrition: String(caloricKj), nrv },
    ...others.map(({ name: title, value, unit, daily }) => ({
      title,
      nutrition: value === null ? none : `${value}${unit}`,
      nrv: share(value, daily),
    })),
  ]
  return { id, name, img, nutritionList }
})

answer(foodcompareNew, ({ body: { names } }) => {
  if (!names.length || names.length > 6) refuse('请选择1至6种食物')
  const base = nutrientsOf(foodNamed(names[0]))
  return names.map((food) => ({
    name: food,
    list: nutrientsOf(foodNamed(food)).map(({ name, value, unit }, place): ComparedNutrient => {
      const inBase = base[place].value
      const more = value === null || inBase === null ? 0 : tenths(value - inBase)
      const type = more > 0 ? 1 : more < 0 ? -1 : 0
      return { name, value: value ?? none, unit, diff: type ? String(Math.abs(more)) : '', type }
    }),
  }))
})

answer(foodSearchList, ({ user }) =>
  searchesOf(user.id, 'food').map((historyKey) => ({ historyKey })),
)
answer(removeSearch, ({ user }) => forgetSearches(user.id, 'food'))
answer(foodhotSearchList, () => '鸡胸肉 米饭 苹果 牛奶 全麦面包 西兰花 豆腐 玉米 奶茶'.split(' '))
