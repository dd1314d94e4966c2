/** A user's one open workout: none → running ⇄ paused → finished, by the user or by itself. */
import type { ProjectType, WorkoutMusic } from '../../../src/api/sport'
import { sportOf } from '../../../src/api/sports'
import type { GatheredPoint } from '../../../src/api/track'
import { refuse } from '../../answer'
import { accountById } from '../account/accounts'
import { later, now, seeded } from '../state'
import type { Effort, TrackPoint } from './figures'
import { ownTrack, serviceId, tidOf } from './trackService'
import { keepWorkout } from './workouts'

export const longestPause = 60 * 60_000

/** What lies between two pauses: the points of a track from the one at `from` on. */
interface Stretch {
  trid: string
  points: GatheredPoint[]
  from: number
  /** How many there were at the pause. */
  end?: number
}

export interface OpenWorkout {
  userId: string
  projectType: ProjectType
  /** `endedByItself`: its record is made, and the user has yet to be told. */
  stage: 'running' | 'paused' | 'endedByItself'
  startedAt: number
  /** When it entered its stage, and how many ms it had run before. */
  since: number
  ran: number
  stretches: Stretch[]
  steps: number
  /** The sum that the phone reported last. */
  sumStep: number
  /** When the phone read its steps, as it reported last. On a treadmill no points tell the time. */
  readAt?: number
  stepLog: NonNullable<Effort['stepLog']>
  music: WorkoutMusic
  callOffEnd?: () => void
  /** Told when it ends by itself. */
  listeners: Set<() => void>
}

const open = seeded(() => new Map<string, OpenWorkout>())

/** Also one that has ended by itself, until the user has been told. */
export const openWorkoutOf = (userId: string) => open().get(userId)

export function underWay(userId: string) {
  const workout = openWorkoutOf(userId)
  return workout && workout.stage !== 'endedByItself' ? workout : refuse('没有进行中的运动')
}

const msRun = ({ stage, ran, since }: OpenWorkout) =>
  ran + (stage === 'running' ? now() - since : 0)
export const secondsOf = (workout: OpenWorkout) => Math.floor(msRun(workout) / 1000)

function enter(workout: OpenWorkout, stage: OpenWorkout['stage'], at = now()) {
  workout.callOffEnd?.()
  const ran = msRun(workout) - (workout.stage === 'running' ? now() - at : 0)
  Object.assign(workout, { ran, since: at, stage })
}

/** A phone's clock may be off by so many ms, and its points on their way for as long. */
const lateness = 15_000

/** A phone without a network tells of a start or a pause later: its points say when it was. */
function timeOf(at = Infinity, earliest = now() - 86_400_000) {
  return at >= earliest && now() - at > lateness ? at : now()
}

function trackOf({ stretches }: OpenWorkout): TrackPoint[] {
  return stretches.flatMap(({ trid, points, from }, pauseFlag) => {
    const end = stretches.slice(pauseFlag + 1).find((next) => next.trid === trid)?.from
    return points.slice(from, end).map((point) => ({ ...point, pauseFlag }))
  })
}

/** The points so far, with one `pauseFlag` a track. */
export const pointsSoFar = ({ stretches }: OpenWorkout) =>
  [...new Set(stretches.map(({ points }) => points))].flatMap((points, pauseFlag) =>
    points.map(({ latitude, longitude }) => ({ latitude, longitude, pauseFlag })),
  )

export function effortSoFar(workout: OpenWorkout): Effort {
  const { userId, projectType, steps, stepLog } = workout
  const { weight, height } = accountById(userId) ?? {}
  const [seconds, track] = [secondsOf(workout), trackOf(workout)]
  return {
    projectType,
    seconds,
    steps,
    stepLog,
    track,
    weight: Number(weight),
    height: Number(height),
  }
}

/** A workout that is opened again goes on in the track in which it was paused. */
function stretchIn(userId: string, trid = '', before: Stretch[] = []): Stretch {
  const points = ownTrack(userId, { sid: serviceId, tid: tidOf(userId), trid })
  const known = before.findLast((stretch) => stretch.trid === trid)
  return { trid, points, from: known ? (known.end ?? points.length) : 0 }
}

const firstOf = ({ points, from }: Stretch) => points.at(from)

/** Ends the one that is open, if there is one. */
export function start(
  userId: string,
  projectType: ProjectType,
  { trid, music = {} }: { trid?: string; music?: WorkoutMusic } = {},
) {
  const stretches = sportOf(projectType).isOutdoors ? [stretchIn(userId, trid)] : []
  acknowledgeEnd(userId)
  if (openWorkoutOf(userId)) finish(userId)
  const [way] = stretches
  const startedAt = way ? timeOf(firstOf(way)?.at) : now()
  const workout: OpenWorkout = {
    ...{ userId, projectType, stretches, music, listeners: new Set() },
    ...{ stage: 'running', startedAt, since: startedAt, ran: 0 },
    ...{ steps: 0, sumStep: 0, stepLog: [] },
  }
  open().set(userId, workout)
  return workout
}

export function pause(userId: string) {
  const workout = underWay(userId)
  if (workout.stage === 'paused') return
  const stretch = workout.stretches.at(-1)
  if (stretch) stretch.end = stretch.points.length
  enter(
    workout,
    'paused',
    timeOf(stretch ? stretch.points.at(-1)?.at : workout.readAt, workout.since),
  )
  workout.callOffEnd = later(longestPause, () => endByItself(userId))
}

export function resume(userId: string, trid?: string) {
  const workout = underWay(userId)
  const { stretches, stage, projectType } = workout
  const goesOnUnbroken = stage === 'running' && trid === stretches.at(-1)?.trid
  if (!sportOf(projectType).isOutdoors)
    return enter(workout, 'running', timeOf(workout.readAt, workout.since))
  if (goesOnUnbroken) return enter(workout, 'running')
  const stretch = stretchIn(userId, trid, stretches)
  stretches.push(stretch)
  enter(workout, 'running', timeOf(firstOf(stretch)?.at, workout.since))
}

/** `before`: the reading before it. The first may be older than the news of the workout, which began then. */
export function noteReading(workout: OpenWorkout, at: number, before = at) {
  const isFirst = workout.readAt === undefined && workout.ran === 0
  if (isFirst && timeOf(before) === before) workout.startedAt = workout.since = before
  workout.readAt = at
}

/** Nobody takes more. */
const stepsASecond = 6

/** A page that is opened again counts from 0: a sum that has fallen is all new. */
export function countSteps(workout: OpenWorkout, sumStep: number) {
  if (workout.stage === 'endedByItself') return
  const more = sumStep < workout.sumStep ? sumStep : sumStep - workout.sumStep
  const most = (secondsOf(workout) + lateness / 1000) * stepsASecond
  workout.steps = Math.min(workout.steps + more, Math.max(most, workout.steps))
  workout.sumStep = sumStep
  // One entry a second: anybody may report, however often.
  const second = secondsOf(workout)
  if (workout.stepLog.at(-1)?.second === second) workout.stepLog.pop()
  workout.stepLog.push({ second, steps: workout.steps })
}

function record(workout: OpenWorkout) {
  const { userId, startedAt, stage, since } = workout
  const finishedAt = stage === 'paused' ? since : now()
  return keepWorkout({ ...effortSoFar(workout), userId, startedAt, finishedAt })
}

/** Answers its record; one that was too short leaves none. */
export function finish(userId: string) {
  const workout = underWay(userId)
  workout.callOffEnd?.()
  open().delete(userId)
  return record(workout)
}

export function endByItself(userId: string) {
  const workout = underWay(userId)
  record(workout)
  enter(workout, 'endedByItself')
  workout.listeners.forEach((tell) => tell())
}

export function acknowledgeEnd(userId: string) {
  if (openWorkoutOf(userId)?.stage === 'endedByItself') open().delete(userId)
}
