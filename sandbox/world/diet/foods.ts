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

export const findFood = (name: string) => foods.find((food) => food.name === name)

export const foodNamed = (name: string) => findFood(name) ?? refuse('食物不存在')

/** By the id of any of its rows. */
export const foodWithRow = (id: string) =>
  foods.find(({ rows }) => rows.some((row) => row.id === id)) ?? refuse('食物不存在')

export const rowOf = ({ rows }: Food, units: string) =>
  rows.find((row) => row.units === units) ?? refuse('该食物没有这个单位')
