import dayjs from 'dayjs'
import { beforeEach, expect, it } from 'vitest'
import { dishes } from '../../../artwork/world/food'
import { mealType } from '../../../src/api/food'
import { demoUser, register, userWith } from '../account/accounts'
import { resetWorld } from '../state'
import { balanceOf, dietWeekOf } from './balance'
import { changeEntry, dietDay, entriesOn, record, recordedDays, removeEntry } from './diary'
import { foodNamed, foods, foodsFor } from './foods'

beforeEach(resetWorld)

const helping = (name: string, quantity: number | string, units = '100克') => ({
  foodId: foodNamed(name).rows[0].id,
  quantity,
  units,
})
const newcomer = () => Object.assign(register('13900001111').account, { height: 160, weight: 50 })

it('knows each food once, with a picture that is meant and figures that add up', () => {
  expect(new Set(foods.map(({ name }) => name)).size).toBe(foods.length)
  const odd = foods.filter(({ rows: [{ img, caloricKcal, carbohydrate, protein, fat }] }) => {
    const isDrawn = dishes.some((dish) => new RegExp(`/${dish}(-\\d)?\\.png`).test(img))
    const gap = Math.abs(4 * (carbohydrate + protein) + 9 * fat - caloricKcal)
    return !isDrawn || gap > 8 + caloricKcal * 0.1
  })
  expect(odd.map(({ name }) => name)).toEqual([])
})

it.each([
  ['西红柿', ['番茄', '番茄炒蛋', '番茄意面']],
  ['鸡蛋', ['煎蛋', '水煮蛋', '蒸蛋羹', '番茄炒蛋']],
  ['', []],
])('a search for "%s" finds %j', (word, names) =>
  expect(foodsFor(word).map(({ name }) => name)).toEqual(names),
)

it.each([
  ['2026-02-30', helping('米饭', 100)],
  ['2026-03-01', helping('米饭', 0)],
  ['2026-03-01', helping('米饭', '1.5')],
  ['2026-03-01', helping('米饭', 1, '根')],
  ['2026-03-01', { ...helping('米饭', 1), foodId: '7' }],
])('records nothing of a meal on %s with %o', (day, wrong) => {
  const { id } = newcomer()
  expect(() => record(id, day, mealType.breakfast, [helping('苹果', 100), wrong])).toThrow()
  expect(recordedDays(id)).toEqual([])
})

it('lets nobody change or delete an entry of somebody else', () => {
  const [entry] = entriesOn(demoUser.id, dietDay(1))
  expect(() => changeEntry(newcomer().id, entry.id, helping('米饭', 5))).toThrow('记录不存在')
  expect(() => removeEntry(newcomer().id, entry.id)).toThrow('记录不存在')
})

it('goes below 0 on a day of plenty, and counts a week from Monday to Sunday', () => {
  const user = newcomer()
  for (const day of ['2026-03-01', '2026-03-02', '2026-03-08', '2026-03-09'])
    record(user.id, day, mealType.dinner, [helping('红烧肉', 500)])
  expect(balanceOf(user, '2026-03-02')).toEqual({ intake: 1605, diet: 2160, sport: 0, value: -555 })
  expect(dietWeekOf(user, dayjs('2026-03-02'))).toMatchObject({ foodDayCount: 2, intakeKcal: 4320 })
})

it('has a whole week of the demo user’s meals for the latest report', () => {
  const lastMonday = dayjs().subtract((dayjs().day() || 7) + 6, 'day')
  expect(dietWeekOf(userWith(), lastMonday).foodDayCount).toBe(7)
})
