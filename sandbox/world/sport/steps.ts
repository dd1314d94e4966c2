/** The steps that phones have counted, by user and day. */
import dayjs from 'dayjs'
import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { reportTask } from '../rewards/reports'
import { stepsOfTask } from '../rewards/taskTable'
import { now, seeded } from '../state'
import { chance } from './chance'
import { dateOf, sumOf, workoutsOn } from './days'

/** The demo user's five weeks: everyday ways, and the workouts on top. Today is the phone's to tell. */
const earlierSteps = () =>
  Array.from({ length: 35 }, (_, day): [string, number] => {
    const date = dateOf(dayjs(now()).subtract(day + 1, 'day'))
    const everyday = Math.round(3800 + 3600 * chance(date))
    return [`${demoUser.id} ${date}`, everyday + sumOf(workoutsOn(demoUser.id, date)).steps]
  })

const counts = seeded(() => new Map(earlierSteps()))

export const stepsOn = (userId: string, date = dateOf()) => counts().get(`${userId} ${date}`) ?? 0

/** The dates on which the user's steps were counted. */
export const datesWithSteps = (userId: string) =>
  [...counts().keys()].filter((key) => key.startsWith(`${userId} `)).map((key) => key.slice(-10))

/** The day's highest count holds: a phone whose counter gives nothing reports 0. */
export function reportSteps(userId: string, steps: number) {
  if (!Number.isInteger(steps) || steps < 0 || steps > 300_000) refuse('步数无效')
  counts().set(`${userId} ${dateOf()}`, Math.max(steps, stepsOn(userId)))
  if (steps >= stepsOfTask) reportTask(userId, 'steps')
}
