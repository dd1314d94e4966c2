import { dateOf, lessonsOn, workoutsOn } from '../sport/days'
import { stepsOn } from '../sport/steps'

/** Of a lesson or a workout. */
export const energyPerMinute = 10
const stepsPerEnergy = 10
const dailyEnergy = 1000

/** How much of today's energy the user has earned, from 0 to 1. */
export function energyProgress(userId: string) {
  const minutes = [
    ...lessonsOn(userId, dateOf()).map((lesson) => lesson.minutes),
    ...workoutsOn(userId, dateOf()).map(({ seconds }) => seconds / 60),
  ].reduce((sum, part) => sum + part, 0)
  const earned = Math.floor(minutes * energyPerMinute + stepsOn(userId) / stepsPerEnergy)
  return Math.min(earned / dailyEnergy, 1)
}
