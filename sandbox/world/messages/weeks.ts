import dayjs, { type Dayjs } from 'dayjs'
import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { ordersOf, timeOf } from '../orders/orders'
import { now } from '../state'

/** A user's week from Monday to Sunday: the lessons of their orders, and seeded sport. */

export function mondayOf(date: string) {
  const day = dayjs(date)
  if (!/^\d{4}-\d\d-\d\d/.test(date) || !day.isValid() || day.isAfter(now()))
    refuse('这一周还没有周报')
  return day.startOf('day').subtract((day.day() + 6) % 7, 'day')
}

/** The demo user's weeks, in turn. Nobody else has recorded anything. */
const recorded = [
  { workouts: 4, run: 12.6, foot: 5.2, cycling: 18.4, steps: 68_420 },
  { workouts: 3, run: 8.3, foot: 0, cycling: 21.5, steps: 54_310 },
  { workouts: 5, run: 15.1, foot: 7.8, cycling: 12, steps: 79_655 },
]
const idle = { workouts: 0, run: 0, foot: 0, cycling: 0, steps: 0 }

const hundredths = (figure: number) => Math.round(figure * 100) / 100

export function weekOf(userId: string, monday: Dayjs) {
  const turn = Math.abs(monday.diff('2024-01-01', 'week')) % recorded.length
  const { workouts, run, foot, cycling, ...rest } = userId === demoUser.id ? recorded[turn] : idle
  const lessons = ordersOf(userId).filter((order) => {
    const end = timeOf(order, 'finished') ?? 0
    return end >= monday.valueOf() && end < monday.add(1, 'week').valueOf()
  })
  const lessonMinutes = lessons.reduce((sum, { minutes }) => sum + minutes, 0)
  const kcal = {
    lessonKcal: lessonMinutes * 6,
    runKcal: Math.round(run * 62),
    footKcal: Math.round(foot * 55),
    cyclingKcal: Math.round(cycling * 24),
  }
  return {
    ...rest,
    minutes: Math.round(lessonMinutes + run * 6.5 + foot * 13 + cycling * 3.2),
    sport: {
      ...kcal,
      sportCount: workouts + lessons.length,
      sportMileage: hundredths(run + foot + cycling),
      sportKcal: Object.values(kcal).reduce((sum, part) => sum + part),
      lessonCount: lessons.length,
      runMileage: run,
      footMileage: foot,
      cyclingMileage: cycling,
    },
  }
}

export function changesOf(userId: string, monday: Dayjs) {
  const [week, before] = [monday, monday.subtract(1, 'week')].map(
    (day) => weekOf(userId, day).sport,
  )
  return {
    sportMileageWow: hundredths(week.sportMileage - before.sportMileage),
    sportKcalWow: week.sportKcal - before.sportKcal,
  }
}
