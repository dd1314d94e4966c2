/** The finished workouts: the one list behind every record, total, ranking and post. */
import { randomInt } from 'node:crypto'
import { refuse } from '../../answer'
import { exists } from '../community/people'
import { reportTask } from '../rewards/reports'
import { taskOfWorkout } from '../rewards/taskTable'
import { seeded } from '../state'
import { figuresOf, type Effort, type Figures } from './figures'
import { earlierWorkouts } from './seeds'
import { fastest } from './trackService'

export interface FinishedEffort extends Effort {
  userId: string
  startedAt: number
  finishedAt: number
}

export interface Workout extends FinishedEffort, Figures {
  id: string
}

const workouts = seeded(earlierWorkouts)

/** The newest first. */
export const allWorkouts = () =>
  workouts()
    .filter(({ userId }) => exists(userId))
    .sort((a, b) => b.startedAt - a.startedAt)

/** The newest first. */
export const workoutsOf = (userId: string) =>
  allWorkouts().filter((workout) => workout.userId === userId)

/** Whoever knows a record's id may see it. */
export const workoutWith = (id: string) =>
  allWorkouts().find((workout) => workout.id === id) ?? refuse('运动记录不存在', 404)

export function ownWorkout(userId: string, id: string) {
  const workout = workoutWith(id)
  return workout.userId === userId ? workout : refuse('只能分享自己的运动记录')
}

/** The id is all that guards a record, so it tells nothing about any other. */
const secretId = () => `${randomInt(1e9, 9e9)}${String(randomInt(1e9)).padStart(9, '0')}`

/**
 * Stores a workout that has ended. Below 0.10 km or a minute it leaves no record, nor when its tracks
 * add up to more than anybody can cover. An `earlier` record of the same workout is completed.
 */
export function keepWorkout(effort: FinishedEffort, earlier?: Workout): Workout | undefined {
  const workout = { ...effort, ...figuresOf(effort), id: earlier?.id ?? secretId() }
  const { km, seconds } = workout
  if (km < 0.1 || seconds < 60 || km * 1000 > seconds * fastest) return earlier
  if (earlier) return Object.assign(earlier, workout)
  workouts().push(workout)
  reportTask(workout.userId, taskOfWorkout(workout))
  return workout
}
