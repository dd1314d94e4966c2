/** Once a day a user may sign in for energy. */
import dayjs from 'dayjs'
import { demoUser } from '../account/accounts'
import { dateOf } from '../sport/days'
import { now, seeded } from '../state'

/** From Sunday on. */
const energyByWeekday = [30, 10, 10, 20, 10, 10, 30]
export const energyOfSignIn = (day: dayjs.ConfigType) => energyByWeekday[dayjs(day).day()]
/** For a month without a gap. */
export const fullSignEnergy = 500

/** The demo user has missed a few days, and has still to sign in today. */
const demoSignIns = () =>
  Array.from({ length: 60 }, (_, index) => 60 - index)
    .filter((daysAgo) => daysAgo % 9 !== 6)
    .map((daysAgo) => ({
      userId: demoUser.id,
      at: dayjs(now())
        .subtract(daysAgo, 'day')
        .hour(8)
        .minute((daysAgo * 17) % 60)
        .second((daysAgo * 23) % 60)
        .valueOf(),
    }))

const signIns = seeded(demoSignIns)
const signInsOf = (userId: string) => signIns().filter((one) => one.userId === userId)

export const signedDates = (userId: string) =>
  new Set(signInsOf(userId).map(({ at }) => dateOf(at)))

export const hasSignedToday = (userId: string) => signedDates(userId).has(dateOf())

export function signForToday(userId: string) {
  if (!hasSignedToday(userId)) signIns().push({ userId, at: now() })
}

/** Its energy goes with it. */
export function undoTodaysSignIn(userId: string) {
  const today = signInsOf(userId).find(({ at }) => dateOf(at) === dateOf())
  if (today) signIns().splice(signIns().indexOf(today), 1)
}

export const signedDaysInMonth = (userId: string, month: dayjs.ConfigType = now()) =>
  signInsOf(userId).filter(({ at }) => dayjs(at).isSame(month, 'month')).length

/** What the user's sign-ins have earned, as lines of the energy ledger. */
export const earnedBySignIns = (userId: string) =>
  signInsOf(userId).flatMap(({ at }) => {
    const line = { at, reason: '每日签到', change: energyOfSignIn(at) }
    const days = dayjs(at).daysInMonth()
    const fillsMonth = dayjs(at).date() === days && signedDaysInMonth(userId, at) === days
    return fillsMonth ? [line, { at, reason: '月度全勤签到', change: fullSignEnergy }] : [line]
  })
