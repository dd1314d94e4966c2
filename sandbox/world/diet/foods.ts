import type { FoodItem } from '../../../src/api/food'
import { refuse } from '../../answer'
import { foodTable } from './foodTable'

/** The library of foods. It is the same for everybody and never changes. */

export const byWeight = '100克'

export const tenths = (figure: number) => Math.round(figure * 10) / 10

/** A food in one of its units. */
export interface UnitRow extends FoodItem {
  caloricKcal: number
  caloricKj: number
  carbohydrate: number
  protein: number
  fat: number
}

export interface Food {
  name: string
  category: string
  /** Both in 100 g: grams, and milligrams. */
  fibre: number | null
  sodium: number
  /** The row by weight comes first and stands for the food in lists. */
  rows: UnitRow[]
}

export const categories = Object.keys(foodTable)

export const foods: Food[] = Object.entries(foodTable)
  .flatMap(([category, lines]) => lines.map((line) => ({ category, line })))
  .map(({ category, line }, place) => {
    const [name, picture, kcal, protein, fat, carbohydrate, fibre, sodium, portions] = line
    const rows = Object.entries({ [byWeight]: 100, ...portions }).map(([units, grams], unit) => {
      const inUnit = (figure: number) => tenths((figure * grams) / 100)
      return {
        id: `187200000000000${String(place).padStart(3, '0')}${unit}`,
        name,
        img: `/files/world/food/${picture}.png`,
        units,
        caloricKcal: inUnit(kcal),
        caloricKj: inUnit(kcal * 4.184),
        carbohydrate: inUnit(carbohydrate),
        protein: inUnit(protein),
        fat: inUnit(fat),
      }
    })
    return { name, category, fibre, sodium, rows }
  })

/** What people type, and the parts of names that the library has for it. */
const alsoMeant = new Map(
  Object.entries({
    鸡蛋: ['煮蛋', '煎蛋', '蒸蛋', '炒蛋'],
    鸡肉: ['鸡'],
    猪肉: ['猪', '红烧肉', '肉丝', '里脊'],
    牛肉: ['牛排'],
    鱼肉: ['鲈鱼', '三文鱼'],
    西红柿: ['番茄'],
    马铃薯: ['土豆'],
    地瓜: ['红薯'],
    青菜: ['小白菜', '时蔬'],
    饺子: ['水饺'],
    包子: ['肉包', '小笼包'],
    面条: ['牛肉面', '意面'],
    稀饭: ['粥'],
    咖啡: ['拿铁'],
    橙子: ['橙汁', '橘子'],
  }),
)

/** What a search finds, the shortest name first. */
export function foodsFor(word: string) {
  const parts = word ? [word, ...(alsoMeant.get(word) ?? [])] : []
  return foods
    .filter(({ name }) => parts.some((part) => name.includes(part)))
    .sort((a, b) => a.name.length - b.name.length)
}

export const findFood = (name: string) => foods.find((food) => food.name === name)

export const foodNamed = (name: string) => findFood(name) ?? refuse('食物不存在')

/** By the id of any of its rows. */
export const foodWithRow = (id: string) =>
  foods.find(({ rows }) => rows.some((row) => row.id === id)) ?? refuse('食物不存在')

export const rowOf = ({ rows }: Food, units: string) =>
  rows.find((row) => row.units === units) ?? refuse('该食物没有这个单位')
