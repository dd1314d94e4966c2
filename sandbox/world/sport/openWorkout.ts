/** A user's one open workout: none → running ⇄ paused → finished, by the user or by itself. */
import type { Happened, ProjectType, WorkoutMusic } from '../../../src/api/sport'
import { sportOf } from '../../../src/api/sports'
import type { PointBatch } from '../../../src/api/track'
import { refuse } from '../../answer'
import { accountById } from '../account/accounts'
import { later, now, seeded } from '../state'
import type { Effort, TrackPoint } from './figures'
import { addPoints, ownTrack, serviceId, tidOf, type Track } from './trackService'
import { keepWorkout, type Workout } from './workouts'

export const longestPause = 60 * 60_000

/** What lies between two pauses: a track, or a part of it. */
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
  /** By the phone's clock, as all times of the workout and of its points are. */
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
  /** When somebody asked to end it, as it seemed, before it went on. */
  refusedEnd?: number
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

/** A phone's clock may be off by so many ms, and its reports on their way for as long. */
const lateness = 15_000

/** Ms by which the phone's clock is behind. It is known outdoors only. */
function behind({ stretches }: Pick<OpenWorkout, 'stretches'>) {
  const least = Math.min(...stretches.map(({ track }) => track.behind))
  return Number.isFinite(least) && Math.abs(least) > lateness ? least : 0
}
const clockOf = (workout: Pick<OpenWorkout, 'stretches'>) => now() - behind(workout)

const msRun = (workout: OpenWorkout, until = clockOf(workout)) =>
  workout.ran + (workout.stage === 'running' ? Math.max(until - workout.since, 0) : 0)
export const secondsOf = (workout: OpenWorkout) => Math.floor(msRun(workout) / 1000)

function enter(workout: OpenWorkout, stage: OpenWorkout['stage'], at = clockOf(workout)) {
  workout.callOffEnd?.()
  Object.assign(workout, { ran: msRun(workout, at), since: at, stage })
}

/** How old a start may be of which a phone tells only now. */
const longestUntold = 7 * 86_400_000

/** A phone without a network tells of a change later: what it recorded says when that was. */
function timeOf(at?: number, latest = now(), earliest = latest - longestUntold) {
  if (at === undefined || at < earliest - lateness) return latest
  return Math.min(Math.max(at, earliest), latest + lateness)
}

/** A day's, one a second, over all of its tracks. More would hold up everybody who looks at it. */
const mostPoints = 86_400

const pointsIn = ({ track, from, until }: Stretch) =>
  track.points.filter(({ at }) => at >= from && at <= until)

const trackOf = ({ stretches }: OpenWorkout): TrackPoint[] =>
  stretches
    .flatMap((stretch, pauseFlag) =>
      // Copies of a day's points would take longer than all that is worked out from them.
      pointsIn(stretch).map((point) => Object.assign(point, { pauseFlag })),
    )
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

interface News extends Happened {
  trid?: string
}

const latestOn = (stretches: Stretch[], trid?: string) =>
  stretches.findLast((stretch) => stretch.trid === trid)

function follow(stretches: Stretch[], { trid, track }: ReturnType<typeof trackFor>) {
  const before = latestOn(stretches, trid)
  stretches.push({ trid, track, from: before ? before.until + 1 : 0, until: Infinity })
}

const lastIn = (stretch: Stretch) => pointsIn(stretch).at(-1)?.at

/** Ends the one that is open, if there is one. */
export function start(
  userId: string,
  projectType: ProjectType,
  { trid, at, music = {} }: News & { music?: WorkoutMusic } = {},
) {
  const stretches: Stretch[] = []
  if (sportOf(projectType).isOutdoors) follow(stretches, trackFor(userId, trid, stretches))
  acknowledgeEnd(userId)
  if (openWorkoutOf(userId)) finish(userId)
  const startedAt = timeOf(at, clockOf({ stretches }))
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
  if (stretch) return lastIn(stretch) ?? since
  // A page that was ended as soon as it had gone on says that it paused before the news of that.
  return readAt > since - lateness && now() - readAt > lateness ? readAt : undefined
}

export function pause(userId: string, { trid, at }: News = {}) {
  // Told again, once it has ended by itself: it rests already.
  if (openWorkoutOf(userId)?.stage === 'endedByItself') return
  const workout = underWay(userId)
  if (workout.stage === 'paused') return
  const stretch = workout.stretches.at(-1)
  // News that was long on its way may be of an earlier stretch.
  const earliest = Math.max(stretch?.from ?? 0, workout.since - lateness)
  if (stretch && at && (stretch.trid !== trid || at < earliest)) return
  if (stretch) stretch.until = at ?? lastIn(stretch) ?? stretch.from
  enter(workout, 'paused', timeOf(at ?? lastSign(workout), clockOf(workout), workout.since))
  workout.callOffEnd = later(longestPause, () => endByItself(userId))
}

/** Who ran on while their app was ended says that they rested for no longer. */
const shortestRest = 2

/** One that has ended by itself did so only as the phone couldn't tell that it went on since. */
function resumable(userId: string, at = 0) {
  const workout = openWorkoutOf(userId)
  return workout && at > workout.since ? workout : underWay(userId)
}

export function resume(userId: string, { trid, at }: News = {}) {
  const workout = resumable(userId, at)
  const begunAt = at ?? clockOf(workout)
  const { stretches, projectType } = workout
  if (!sportOf(projectType).isOutdoors) {
    // Told again: it has gone on since then, and may have paused before now.
    if (workout.stage === 'running') return
    enter(workout, 'running', timeOf(at, now(), workout.since))
    return
  }
  const way = trackFor(userId, trid, stretches)
  // The app was ended on the way, and nobody has been on it since.
  if (begunAt - (lastSign(workout) ?? begunAt) > longestPause) pause(userId)
  const before = latestOn(stretches, trid)
  const rest = begunAt - (before?.until ?? 0)
  // It goes on there already, or has done so: this news was long on its way.
  if (rest < 0) return
  if (before && rest < shortestRest) before.until = Infinity
  else follow(stretches, way)
  enter(workout, 'running', timeOf(begunAt, clockOf(workout), workout.since))
}

/** A page that is opened again counts from 0: a sum that has fallen is all new. */
export function countSteps(workout: OpenWorkout, sumStep: number) {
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
  const { userId, stretches } = workout
  const startedAt = workout.startedAt + behind(workout)
  const finishedAt = workout.since + behind(workout)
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
 * page before: it lasted as long as the phone recorded it. News that was long on its way doesn't end
 * what has gone on since. Who then asks anew means it: their clock was set back, or is another phone's.
 */
export function finish(userId: string, at = Infinity) {
  const workout = underWay(userId)
  if (at < workout.since && at <= (workout.refusedEnd ?? at)) {
    workout.refusedEnd = at
    refuse('运动仍在继续，请稍后重试')
  }
  pause(userId)
  workout.callOffEnd?.()
  open().delete(userId)
  return record(workout)
}

export function endByItself(userId: string) {
  const workout = underWay(userId)
  enter(workout, 'endedByItself', workout.stage === 'paused' ? workout.since : undefined)
  record(workout)
  workout.listeners.forEach((tell) => tell())
}

export function acknowledgeEnd(userId: string) {
  if (openWorkoutOf(userId)?.stage === 'endedByItself') open().delete(userId)
}
