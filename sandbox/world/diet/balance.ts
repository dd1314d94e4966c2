import type { Dayjs } from 'dayjs'
import { female } from '../../../src/api/model'
import type { Account } from '../account/accounts'
import { basalRate } from '../health/formulas'
import { consumptionOn } from '../sport/days'
import { adviceOn, dietDay, eatenKcal, entriesOn, kcalOf } from './diary'

/** What a day's eating is measured against. All in kcal. */

/** What somebody of thirty needs on a day without sport; 0 until height and weight are known. */
export function dailyNeed({ height, weight, sex }: Account) {
  if (!Number(height) || !Number(weight)) return 0
  const atRest = basalRate({
    sex: sex ?? female,
    age: 30,
    height: Number(height),
    weight: Number(weight),
  })
  return Math.max(Math.round(atRest * 1.35), 1000)
}

const usualNeed = 2000

/** What the coach's menu for today holds. Without one, the coach goes by the user's own need. */
export function advisedNeed(user: Account) {
  const [advice] = adviceOn(user.id, dietDay())
  return advice ? kcalOf(advice.entries) : dailyNeed(user) || usualNeed
}

/** `value` is what is left to eat, also below 0. */
export function balanceOf(user: Account, day = dietDay(), intake = dailyNeed(user)) {
  const diet = eatenKcal(user.id, day)
  const sport = consumptionOn(user.id, day)
  return { intake, diet, sport, value: intake - diet + sport }
}

export function dietWeekOf(user: Account, monday: Dayjs) {
  const days = Array.from({ length: 7 }, (_, day) =>
    entriesOn(user.id, monday.add(day, 'day').format('YYYY-MM-DD')),
  )
  const intakeKcal = kcalOf(days.flat())
  const recommendKcal = 7 * (dailyNeed(user) || usualNeed)
  return {
    foodDayCount: days.filter((eaten) => eaten.length).length,
    intakeKcal,
    recommendKcal,
    differenceKcal: recommendKcal - intakeKcal,
  }
}
