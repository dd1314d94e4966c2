import { hike, sportOf } from '../../../src/api/sports'
import type { SportLiveStats } from '../../../src/api/track'
import { onFrame, type Line } from '../../frames'
import { figuresOf } from '../../world/sport/figures'
import {
  countSteps,
  effortSoFar,
  openWorkoutOf,
  stepsOf,
  type OpenWorkout,
} from '../../world/sport/openWorkout'
import { tidOf } from '../../world/sport/trackService'

/** Never positions: the socket has no login. */
function statsOf(workout: OpenWorkout): SportLiveStats {
  const { km, kcal, speed } = figuresOf(effortSoFar(workout))
  const average = km ? speed : undefined
  return {
    distance: km,
    avgSpeed: workout.projectType === hike.projectType ? stepsOf(workout) : average,
    expendHeat: kcal,
    autoFinishFlag: workout.stage === 'endedByItself' ? 1 : 0,
  }
}

const tell = (line: Line, workout: OpenWorkout) => line.send('sportStats', statsOf(workout))

const followed = new WeakMap<Line, OpenWorkout>()

/** The workout that a frame speaks of, if it may. From then on the line hears of its end. */
function workoutIn({ userId, tid }: Record<string, unknown>, line: Line, isOutdoors: boolean) {
  const workout = typeof userId === 'string' ? openWorkoutOf(userId) : undefined
  if (!workout || sportOf(workout.projectType).isOutdoors !== isOutdoors) return undefined
  if (!tid || tid !== tidOf(workout.userId)) return undefined
  if (followed.get(line) !== workout) {
    const tellEnd = () => tell(line, workout)
    followed.set(line, workout)
    workout.listeners.add(tellEnd)
    line.onClose(() => workout.listeners.delete(tellEnd))
  }
  return workout
}

// Answered too, so that a workout that is opened again shows its figures at once.
onFrame('track', (data, line) => {
  const workout = workoutIn(data, line, true)
  if (workout) tell(line, workout)
})

const mostSteps = 1_000_000

/**
 * The line on which a workout was reported last. What still comes on an earlier one was long on its
 * way: its steps are known, and would look like those of a page that counts from 0 again.
 */
const latest = new WeakMap<OpenWorkout, number>()

const takeSteps = (isOutdoors: boolean) => (data: Record<string, unknown>, line: Line) => {
  const workout = workoutIn(data, line, isOutdoors)
  if (!workout || line.number < (latest.get(workout) ?? 0)) return
  latest.set(workout, line.number)
  const { sumStep, startTime } = data
  if (typeof startTime === 'number') workout.readAt = startTime
  const isCount = typeof sumStep === 'number' && sumStep >= 0 && sumStep <= mostSteps
  if (isCount) countSteps(workout, Math.floor(sumStep))
  tell(line, workout)
}

onFrame('reportStep', takeSteps(true))
onFrame('runningMachine', takeSteps(false))
