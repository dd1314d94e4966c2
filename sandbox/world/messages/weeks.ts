import dayjs, { type Dayjs } from 'dayjs'
import { families } from '../../../src/api/sports'
import { refuse } from '../../answer'
import { inFamily, lessonsOn, sumOf, sumOfLessons, weekAround, workoutsOn } from '../sport/days'
import { rounded } from '../sport/figures'
import { stepsOn } from '../sport/steps'
import { now } from '../state'

/** A user's week from Monday to Sunday: their lessons, workouts and steps. */

export function mondayOf(date: string) {
  const day = dayjs(date)
  if (!/^\d{4}-\d\d-\d\d/.test(date) || !day.isValid() || day.isAfter(now()))
    refuse('这一周还没有周报')
  return dayjs(weekAround(day)[0])
}

export function weekOf(userId: string, monday: Dayjs) {
  const dates = weekAround(monday)
  const [workouts, lessons] = [workoutsOn(userId, ...dates), lessonsOn(userId, ...dates)]
  const [all, taught] = [sumOf(workouts), sumOfLessons(lessons)]
  const [runs, hikes, rides] = families.map(({ type }) => sumOf(inFamily(workouts, type)))
  return {
    steps: dates.reduce((sum, date) => sum + stepsOn(userId, date), 0),
    seconds: Math.round((all.minutes + taught.minutes) * 60),
    sport: {
      sportCount: workouts.length + lessons.length,
      sportMileage: all.km,
      sportKcal: all.kcal + taught.kcal,
      lessonCount: lessons.length,
      lessonKcal: taught.kcal,
      runMileage: runs.km,
      runKcal: runs.kcal,
      footMileage: hikes.km,
      footKcal: hikes.kcal,
      cyclingMileage: rides.km,
      cyclingKcal: rides.kcal,
    },
  }
}

export function changesOf(userId: string, monday: Dayjs) {
  const [week, before] = [monday, monday.subtract(1, 'week')].map(
    (day) => weekOf(userId, day).sport,
  )
  return {
    sportMileageWow: rounded(week.sportMileage - before.sportMileage, 2),
    sportKcalWow: week.sportKcal - before.sportKcal,
  }
}
