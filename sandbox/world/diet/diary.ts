import dayjs from 'dayjs'
import { mealType, type MealType } from '../../../src/api/food'
import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { coachNamed } from '../booking/coaches'
import { bondsOf } from '../booking/students'
import { reportTask } from '../rewards/reports'
import { checkedDate, dateOf } from '../sport/days'
import { newId, now, seeded } from '../state'
import { byWeight, foodNamed, foodWithRow, rowOf, tenths, type UnitRow } from './foods'
import { advisedMenus, eatenMenus, type Menu } from './menus'

/** What users have eaten, and what their coaches advise them to eat. A day is "2026-01-31". */

export interface Entry {
  id: string
  userId: string
  day: string
  meal: MealType
  food: UnitRow
  /** Grams, or a number of portions. */
  quantity: number
}

interface Advice {
  userId: string
  coachId: string
  day: string
  entries: Entry[]
}

export const dietDay = (daysAgo = 0) => dateOf(dayjs(now()).subtract(daysAgo, 'day'))

const served = (menu: Menu, userId: string, day: string) =>
  menu.flatMap((helpings, meal) =>
    helpings.map(([name, quantity, units = byWeight]): Entry => ({
      id: newId(),
      userId,
      day,
      meal: meal as MealType,
      food: rowOf(foodNamed(name), units),
      quantity,
    })),
  )

/** From which hour a meal of today is in the demo user's diary. */
const eatenBy = [7, 13, 19, 16]

/** Two weeks, so that last week's report is whole on any day. */
const entries = seeded(() =>
  Array.from({ length: 14 }, (_, daysAgo) =>
    served(eatenMenus[daysAgo % eatenMenus.length], demoUser.id, dietDay(daysAgo)).filter(
      ({ meal }) => daysAgo || eatenBy[meal] <= dayjs(now()).hour(),
    ),
  ).flat(),
)

/** For whoever needs her breakfast of today in the diary at any hour. */
export function haveBreakfast() {
  if (entriesOn(demoUser.id, dietDay()).length) return
  entries().push(
    ...served(eatenMenus[0], demoUser.id, dietDay()).filter(
      ({ meal }) => meal === mealType.breakfast,
    ),
  )
}

const advice = seeded((): Advice[] =>
  [-1, 0, 1, 2, 3].map((daysAgo) => {
    const menu = daysAgo % 2 ? advisedMenus.均衡餐 : advisedMenus.减脂餐
    const [userId, day] = [demoUser.id, dietDay(daysAgo)]
    return { userId, coachId: coachNamed('林知远').id, day, entries: served(menu, userId, day) }
  }),
)

export const entriesOn = (userId: string, day: string) =>
  entries().filter((entry) => entry.userId === userId && entry.day === day)

/** The days that hold an entry, the earliest first. */
export const recordedDays = (userId: string) =>
  [...new Set(entries().flatMap((entry) => (entry.userId === userId ? entry.day : [])))].sort()

/** Those that have come: a meal that is written down ahead counts on its day. */
export const daysKept = (userId: string) => recordedDays(userId).filter((day) => day <= dietDay())

const share = ({ food, quantity }: Entry) => (food.units === byWeight ? quantity / 100 : quantity)

/** Each entry is rounded by itself, so that the rows of a page add up to its totals. */
export const kcalOf = (eaten: Entry[]) =>
  eaten.reduce((sum, entry) => sum + Math.round(entry.food.caloricKcal * share(entry)), 0)

export const gramsOf = (eaten: Entry[], nutrient: 'carbohydrate' | 'protein' | 'fat') =>
  tenths(eaten.reduce((sum, entry) => sum + entry.food[nutrient] * share(entry), 0))

export const eatenKcal = (userId: string, day = dietDay()) => kcalOf(entriesOn(userId, day))

interface Amount {
  quantity: number | string
  units: string
}

function checkedQuantity({ quantity }: Amount) {
  const amount = Number(quantity)
  return Number.isInteger(amount) && amount > 0 && amount < 10_000 ? amount : refuse('数量不正确')
}

/** All of the foods or, when one is wrong, none. */
export function record(
  userId: string,
  day: string,
  meal: MealType,
  eaten: (Amount & { foodId: string })[],
) {
  if (!eaten.length) refuse('您还未选择要添加的食物')
  const added = eaten.map((amount) => ({
    id: newId(),
    userId,
    day: checkedDate(day),
    meal,
    food: rowOf(foodWithRow(amount.foodId), amount.units),
    quantity: checkedQuantity(amount),
  }))
  entries().push(...added)
  reportTask(userId, 'diet')
}

const ownEntry = (userId: string, id: string) =>
  entries().find((entry) => entry.id === id && entry.userId === userId) ?? refuse('记录不存在')

export function changeEntry(userId: string, id: string, amount: Amount) {
  const entry = ownEntry(userId, id)
  const food = rowOf(foodNamed(entry.food.name), amount.units)
  Object.assign(entry, { food, quantity: checkedQuantity(amount) })
}

export const removeEntry = (userId: string, id: string) =>
  void entries().splice(entries().indexOf(ownEntry(userId, id)), 1)

/** The latest of each coach who is still the user's. */
export const adviceOn = (userId: string, day: string) =>
  bondsOf(userId).flatMap(
    ({ coachId }) =>
      advice().findLast(
        (given) => given.userId === userId && given.coachId === coachId && given.day === day,
      ) ?? [],
  )

export const giveAdvice = (coachId: string, userId: string, day: string, menu: Menu) =>
  void advice().push({ userId, coachId, day, entries: served(menu, userId, day) })
