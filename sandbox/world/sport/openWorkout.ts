/** A user's one open workout: none → running ⇄ paused → finished, by the user or by itself. */
import type { ProjectType, WorkoutMusic } from '../../../src/api/sport'
import { sportOf } from '../../../src/api/sports'
import type { PointBatch } from '../../../src/api/track'
import { refuse } from '../../answer'
import { accountById } from '../account/accounts'
import { later, now, seeded } from '../state'
import type { Effort, TrackPoint } from './figures'
import { addPoints, ownTrack, serviceId, tidOf, type Track } from './trackService'
import { keepWorkout, type Workout } from './workouts'

export const longestPause = 60 * 60_000

/** What lies between two pauses: a track, or a part of it. Both times are the phone's. */
interface Stretch {
  trid: string
  track: Track
  from: number
  until: number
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
  /** When that report arrived. 0: a change has been told since. */
  heardAt?: number
  stepLog: NonNullable<Effort['stepLog']>
  music: WorkoutMusic
  callOffEnd?: () => void
  /** Once it has ended and was long enough. */
  record?: Workout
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

/** How old a start may be of which a phone tells only now. */
const longestUntold = 7 * 86_400_000
/** A phone's clock may be off by so many ms, and its reports on their way for as long. */
const lateness = 15_000

/** A phone without a network tells of a change later: what it recorded says when that was. */
function timeOf(at = Infinity, earliest = now() - longestUntold) {
  return at < earliest - lateness ? now() : Math.min(Math.max(at, earliest), now())
}

/** A day's, one a second, over all of its tracks. More would hold up everybody who looks at it. */
const mostPoints = 86_400

const pointsIn = ({ track, from, until }: Stretch) =>
  track.points.filter(({ at }) => at >= from && at <= until)

const trackOf = ({ stretches }: OpenWorkout): TrackPoint[] =>
  stretches
    .flatMap((stretch, pauseFlag) => pointsIn(stretch).map((point) => ({ ...point, pauseFlag })))
    .slice(0, mostPoints)

/** The points so far, with one `pauseFlag` a track. */
export const pointsSoFar = ({ stretches }: OpenWorkout) =>
  [...new Set(stretches.map(({ track }) => track))].flatMap(({ points }, pauseFlag) =>
    points.map(({ latitude, longitude }) => ({ latitude, longitude, pauseFlag })),
  )

/** Nobody takes more. */
const stepsASecond = 6

/** The time of the steps may still have to be told. */
export const stepsOf = (workout: OpenWorkout) =>
  Math.min(workout.steps, (secondsOf(workout) + lateness / 1000) * stepsASecond)

export function effortSoFar(workout: OpenWorkout): Effort {
  const { userId, projectType, stepLog } = workout
  const { weight, height } = accountById(userId) ?? {}
  const [seconds, track] = [secondsOf(workout), trackOf(workout)]
  return {
    projectType,
    seconds,
    steps: stepsOf(workout),
    stepLog,
    track,
    weight: Number(weight),
    height: Number(height),
  }
}

/**
 * A workout that is opened again goes on in the track in which it was paused. Another one doesn't:
 * a day's points could be recorded over and over.
 */
function trackFor(userId: string, trid = '', stretches: Stretch[]) {
  const track = ownTrack(userId, { sid: serviceId, tid: tidOf(userId), trid })
  track.workout ??= stretches
  if (track.workout !== stretches) refuse('这条轨迹属于另一次运动')
  return { trid, track }
}

function follow(stretches: Stretch[], { trid, track }: ReturnType<typeof trackFor>) {
  const before = stretches.findLast((stretch) => stretch.trid === trid)
  if (before) before.until = Math.min(before.until, lastIn(before))
  stretches.push({ trid, track, from: before ? before.until + 1 : 0, until: Infinity })
}

/** When the phone was last on a stretch, by its own clock. */
function lastIn(stretch: Stretch) {
  const { begunAt = 0, stoppedAt = 0 } = stretch.track
  const stopped = stoppedAt < stretch.from ? 0 : stoppedAt
  return Math.max(stopped, pointsIn(stretch).at(-1)?.at ?? 0) || begunAt
}

/** A time of the phone's, by the backend's clock. */
const byOwnClock = ({ behind }: Track, at?: number) =>
  at ? at + (Math.abs(behind) > lateness ? behind : 0) : undefined

/** Ends the one that is open, if there is one. */
export function start(
  userId: string,
  projectType: ProjectType,
  { trid, music = {} }: { trid?: string; music?: WorkoutMusic } = {},
) {
  const stretches: Stretch[] = []
  const way = sportOf(projectType).isOutdoors ? trackFor(userId, trid, stretches) : undefined
  if (way) follow(stretches, way)
  acknowledgeEnd(userId)
  if (openWorkoutOf(userId)) finish(userId)
  const startedAt = timeOf(way && byOwnClock(way.track, way.track.begunAt))
  const workout: OpenWorkout = {
    ...{ userId, projectType, stretches, music, listeners: new Set() },
    ...{ stage: 'running', startedAt, since: startedAt, ran: 0 },
    ...{ steps: 0, sumStep: 0, stepLog: [] },
  }
  open().set(userId, workout)
  return workout
}

/** When the phone was last on it, where that isn't just now. */
function lastSign({ stretches, readAt = 0, since }: OpenWorkout) {
  const stretch = stretches.at(-1)
  if (stretch) return byOwnClock(stretch.track, lastIn(stretch))
  // A page that was ended as soon as it had gone on says that it paused before the news of that.
  return readAt > since - lateness && now() - readAt > lateness ? readAt : undefined
}

export function pause(userId: string) {
  const workout = underWay(userId)
  workout.heardAt = 0
  if (workout.stage === 'paused') return
  const stretch = workout.stretches.at(-1)
  if (stretch) stretch.until = lastIn(stretch)
  enter(workout, 'paused', timeOf(lastSign(workout), workout.since))
  workout.callOffEnd = later(longestPause, () => endByItself(userId))
}

export function resume(userId: string, trid?: string) {
  const workout = underWay(userId)
  const { stretches, projectType, heardAt = 0 } = workout
  if (!sportOf(projectType).isOutdoors) {
    // Who tells it late reports just before. Without that it goes on now, and not since the last sign.
    const at = now() - heardAt < lateness ? lastSign(workout) : undefined
    return enter(workout, 'running', timeOf(at, workout.since))
  }
  const way = trackFor(userId, trid, stretches)
  const at = timeOf(byOwnClock(way.track, way.track.begunAt), workout.since)
  // The app was ended on the way, and nobody has been on it since.
  if (at - (lastSign(workout) ?? at) > longestPause) pause(userId)
  const goesOnUnbroken = workout.stage === 'running' && trid === stretches.at(-1)?.trid
  if (goesOnUnbroken) return
  follow(stretches, way)
  enter(workout, 'running', at)
}

/** `before`: the reading before it. The first may be older than the news of the workout, which began then. */
export function noteReading(workout: OpenWorkout, at: number, before = at) {
  const isFirst = workout.readAt === undefined && workout.ran === 0
  const isLate = now() - before > lateness && timeOf(before) === before
  if (isFirst && isLate) workout.startedAt = workout.since = before
  workout.readAt = at
  workout.heardAt = now()
}

/** A page that is opened again counts from 0: a sum that has fallen is all new. */
export function countSteps(workout: OpenWorkout, sumStep: number) {
  if (workout.stage === 'endedByItself') return
  workout.steps += sumStep < workout.sumStep ? sumStep : sumStep - workout.sumStep
  workout.sumStep = sumStep
  // One entry a second: anybody may report, however often.
  const second = secondsOf(workout)
  if (workout.stepLog.at(-1)?.second === second) workout.stepLog.pop()
  workout.stepLog.push({ second, steps: stepsOf(workout) })
}

/** Those that have ended, by their stretches, since a phone may tell later where it was. */
const ended = new WeakMap<object, OpenWorkout>()

function record(workout: OpenWorkout) {
  const { userId, startedAt, since: finishedAt, stretches } = workout
  const effort = { ...effortSoFar(workout), userId, startedAt, finishedAt }
  ended.set(stretches, workout)
  return (workout.record = keepWorkout(effort, workout.record))
}

/** Points that arrive after the end complete the record, or make it. */
export function takePoints(userId: string, { points, sentAt, ...ids }: PointBatch) {
  const { workout: stretches } = addPoints(userId, ids, points, sentAt)
  const workout = stretches && ended.get(stretches)
  if (workout) record(workout)
}

/**
 * Answers its record; one that was too short leaves none. Who ends it without a pause has left its
 * page before: it lasted as long as the phone recorded it.
 */
export function finish(userId: string) {
  const workout = underWay(userId)
  pause(userId)
  workout.callOffEnd?.()
  open().delete(userId)
  return record(workout)
}

export function endByItself(userId: string) {
  const workout = underWay(userId)
  enter(workout, 'endedByItself', workout.stage === 'paused' ? workout.since : now())
  record(workout)
  workout.listeners.forEach((tell) => tell())
}

export function acknowledgeEnd(userId: string) {
  if (openWorkoutOf(userId)?.stage === 'endedByItself') open().delete(userId)
}
