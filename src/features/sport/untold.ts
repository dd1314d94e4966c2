/** What the phone alone knows of a workout. It outlives the app, but not the sign-out. */
import type { SportTrackStart } from '@/api/sport'
import type { GatheredPoint, TrackIds } from '@/api/track'
import { metresBetween } from '@/host/geometry'
import { getStored, removeStored, setStored, type Stored } from '@/host/storage'
import type { Untold } from './treadmill'

declare module '@/host/storage' {
  interface Stored {
    /** What the backend doesn't know yet, the earliest first. */
    unsentPoints: Stretch[]
  }
}

export type WorkoutStart = Omit<SportTrackStart, keyof TrackIds>
export type Cut = Pick<Stored['runningWorkout'], 'at' | 'place'>

/** What lies between two pauses. It has a track of its own, once the service can be reached. */
export interface Stretch extends Partial<TrackIds> {
  begunAt?: number
  points: GatheredPoint[]
  /** Still to be told: that a workout starts with it, or goes on. */
  begins?: WorkoutStart | 'again'
  /** The start was sent, and may have arrived. */
  isTried?: true
  /** It goes on with a way on which the app was ended. Nobody has told of a rest since. */
  cut?: Cut
  /** When the phone was last on it. Missing once that is told: then only points are left. */
  until?: number
  /** Its workout is over for this phone. */
  hasEnded?: true
  /** Still to be told: that the workout pauses then. */
  pauses?: boolean
  /** The workout's steps so far. The page tells them itself while it is open. */
  sumStep?: number
  treadmill?: Untold
}

/** Ms after which nobody will take the points of a workout any more. */
const longestKept = 7 * 86_400_000

export const untold = () => getStored('unsentPoints') || []

export function store(stretches: readonly Stretch[]) {
  const oldest = Date.now() - longestKept
  const left = stretches.filter(
    ({ begunAt = 0, until, points, treadmill }) =>
      until || treadmill || (points.length && begunAt > oldest),
  )
  // Nobody's way stays on the phone after their sign-out.
  if (left.length && getStored('token')) setStored('unsentPoints', left)
  else removeStored('unsentPoints')
}

type Which = Pick<Stretch, 'begunAt'>

/** Puts others in the place of a stretch, or none. */
export function replace({ begunAt }: Which, by: (now: Stretch) => Stretch[]) {
  store(untold().flatMap((one) => (one.begunAt === begunAt ? by(one) : [one])))
}

export const change = (which: Which, to: (now: Stretch) => Partial<Stretch>) =>
  replace(which, (now) => [{ ...now, ...to(now) }])

/** What is left of a stretch that can't be changed any more: its way, if it is part of a workout. */
export const wayOf = ({ begunAt, points, begins, sid, tid, trid }: Stretch): Stretch[] =>
  begins || !trid ? [] : [{ begunAt, points, sid, tid, trid, hasEnded: true }]

export const isWayLeft = () => untold().some(({ points }) => points.length)

/** Km of the open workout that the backend doesn't know yet. */
export function kmLeft() {
  const legs = untold()
    .filter(({ hasEnded }) => !hasEnded)
    .flatMap(({ points }) => points.slice(1).map((to, index) => metresBetween(points[index], to)))
  return legs.reduce((sum, metres) => sum + metres, 0) / 1000
}

/** How much is still to be told of a workout that rests. It changes with what the backend has heard. */
export const toTell = () =>
  untold()
    .flatMap(({ trid, begins, cut, until, points, treadmill }) => [
      ...[trid, !begins, !cut, until, points.length],
      ...[!treadmill?.begins, treadmill?.changes.length],
    ])
    .join()

/** Whether a workout goes on of which the backend thinks that it rests. */
export const hasGoneOn = () =>
  untold().some(
    ({ begins, treadmill }) => begins === 'again' || treadmill?.changes.some((it) => it.status),
  )

/** Whether the workout of a page, opened `since` then, is known to this phone alone. */
export const isUnheard = (since: number) =>
  untold().some(
    ({ begunAt = 0, begins, isTried }) =>
      begunAt >= since && typeof begins === 'object' && !isTried,
  )
