import type { ProjectType } from '../../../src/api/sport'
import { outdoorRun } from '../../../src/api/sports'
import { userWith } from '../../world/account/accounts'
import { effortOf } from '../../world/sport/efforts'
import { keepWorkout } from '../../world/sport/workouts'
import { now } from '../../world/state'
import { minutesAKm } from './openWorkout'

/** A finished workout that nobody had to run. */
export function addWorkout(
  { projectType = outdoorRun.projectType as ProjectType, km = 5, startedAt = now() } = {},
  phone?: string,
) {
  const effort = effortOf({ projectType, km, minutes: km * minutesAKm[projectType] })
  const finishedAt = startedAt + effort.seconds * 1000
  return keepWorkout({ ...effort, userId: userWith(phone).id, startedAt, finishedAt })!
}
