/**
 * What the backend has to hear of an outdoor workout: its way, its steps, and when it starts, pauses
 * and goes on. What can't be told yet is kept in order, also over the end of the app; the points,
 * which go first, say when it was. A page of the treadmill leaves here what it couldn't tell.
 */
import { addMotionstate, addTrajectory, getGauldFalcon, type SportTrackStart } from '@/api/sport'
import * as service from '@/api/track'
import type { GatheredPoint, TrackIds } from '@/api/track'
import { userId } from '@/common/profile'
import { directRequest } from '@/config/request'
import {
  answered,
  asksForPatience,
  Failure,
  ignoreFailure,
  isFinalRefusal,
  onFailure,
} from '@/host/failure'
import { metresBetween } from '@/host/geometry'
import { followLine, isOnline, nextTry } from '@/host/line'
import { getStored, removeStored, setStored } from '@/host/storage'
import { report, tellUntold, type Untold } from './treadmill'

declare module '@/host/storage' {
  interface Stored {
    /** What the backend doesn't know yet, the earliest first. */
    unsentPoints: Stretch[]
    /** The steps of the outdoor workout that is open, so far. */
    workoutSteps: number
  }
}

export type WorkoutStart = Omit<SportTrackStart, keyof TrackIds>

/** What lies between two pauses. It has a track of its own, once the service can be reached. */
interface Stretch extends Partial<TrackIds> {
  begunAt?: number
  points: GatheredPoint[]
  /** Still to be told: that a workout starts with it, or goes on. */
  begins?: WorkoutStart | 'again'
  /** The start was sent, and may have arrived. */
  isTried?: true
  /** It goes on with a way on which the app was ended about then. Nobody has told of a rest since. */
  cutAt?: number
  /** Still to be told: that it is over. */
  pauses?: boolean
  /** The workout's steps so far. The page tells them itself while it is open. */
  sumStep?: number
  treadmill?: Untold
}

/** Ms between two tries. */
const retryAfter = 5000
const mostInABatch = 500

/** A new track of the user's terminal, which is made at the first need. */
async function openTrack(): Promise<TrackIds> {
  const { sid } = await getGauldFalcon().then(answered)
  const terminal = { sid, name: userId() }
  const known = await service.queryTerminal({ params: terminal }).then(answered)
  const tid = known.tid && known.tid !== -1 ? known.tid : (await service.addTerminal(terminal)).tid
  const { trid } = await service.addTrack({ sid, tid })
  return { sid, tid, trid }
}

const untold = () => getStored('unsentPoints') || []

function store(stretches: readonly Stretch[]) {
  // Nobody's way stays on the phone after their sign-out.
  if (stretches.length && getStored('token')) setStored('unsentPoints', stretches)
  else removeStored('unsentPoints')
}

/** The stretch that is being gathered, which waits while it isn't known whether it may go on. */
let live: { begunAt: number; waits: boolean } | undefined
/** Who wants to know the track of a stretch, once the backend has the workout running there. */
const waiting = new Map<number | undefined, (ids?: TrackIds) => void>()

function change({ begunAt }: Pick<Stretch, 'begunAt'>, to: (now: Stretch) => Partial<Stretch>) {
  store(untold().map((now) => (now.begunAt === begunAt ? { ...now, ...to(now) } : now)))
}

const drop = (begunAt?: number) => store(untold().filter((one) => one.begunAt !== begunAt))

async function upload(batch: TrackIds & { points: GatheredPoint[] }) {
  const { path } = service.uploadPoints
  const data = { ...batch, sentAt: Date.now() }
  const { statusCode, data: reply } = await directRequest('POST', path, { data })
  // A refusal is final too: kept, that batch would hold up all later ones.
  const isFinal = statusCode < 500 && reply?.code && !asksForPatience({ message: reply.msg ?? '' })
  if (!isFinal) throw new Failure('noAnswer', path)
}

const runsIn = async (trid: string) => (await getGauldFalcon().then(answered)).trid === trid

async function tellBegin({ begunAt, begins, isTried }: Stretch, ids: TrackIds) {
  if (begins === 'again') return addMotionstate({ status: 1, trid: ids.trid, userId: userId() })
  if (!begins || (isTried && (await runsIn(ids.trid)))) return
  change({ begunAt }, () => ({ isTried: true }))
  // Without a network the next try asks.
  const whatBecame = () => runsIn(ids.trid).then((runs) => runs || undefined, ignoreFailure)
  await addTrajectory({ ...begins, ...ids }, { whatBecame })
}

/** Metres a second of a run, a hike and a ride. Who came less far without the app has also rested. */
const slowest = [1.2, 0.5, 2]

/** Goes on in the track of the open workout, after a pause as long as nobody can have been on the way. */
async function joinCut({ begunAt = 0, cutAt = 0, points: [here] }: Stretch) {
  const state = await getGauldFalcon().then(answered)
  const { sid, tid, trid, projectType = 0, trackList } = state
  change({ begunAt }, () => ({ cutAt: undefined }))
  const last = trackList?.at(-1)
  if (!tid || !trid || !last) return
  change({ begunAt }, () => ({ sid, tid, trid }))
  const from = { latitude: Number(last.latitude), longitude: Number(last.longitude) }
  const at = cutAt + Math.round((metresBetween(from, here) / slowest[projectType]) * 1000)
  if (at >= begunAt) return
  const rest = { ...{ sid, tid, trid, begunAt: at }, points: [{ ...here, at }], pauses: true }
  store(untold().flatMap((one) => (one.begunAt === begunAt ? [rest, one] : [one])))
}

/** Since when the page that is open tells its steps itself. */
let pageSince: number | undefined

const hasSteps = ({ begunAt = 0, sumStep }: Stretch) =>
  Boolean(sumStep) && !(pageSince !== undefined && begunAt >= pageSince)

/** Those whose points can't be uploaded just now: what else there is to tell isn't held up by them. */
const stuck = new Set<number | undefined>()

/**
 * Tells one thing. The points go first, since they say when the rest was. Answers false when there
 * is nothing more to tell yet.
 */
async function tellNext(stretch: Stretch): Promise<boolean> {
  const { begunAt, sid, tid, trid, begins, pauses, sumStep, treadmill } = stretch
  const isLive = live !== undefined && begunAt === live.begunAt
  const points = stuck.has(begunAt) ? [] : stretch.points.slice(0, mostInABatch)
  if (treadmill) {
    if (begunAt === onTreadmill) return false
    await tellUntold(treadmill, (left) =>
      left ? change(stretch, () => ({ treadmill: left })) : drop(begunAt),
    )
  } else if (isLive && live?.waits) {
    return false
  } else if (stretch.cutAt && stretch.points.length) {
    await joinCut(stretch)
  } else if (stretch.cutAt && isLive) {
    return false
  } else if (!sid || !tid || !trid) {
    const track = await openTrack()
    change(stretch, () => track)
  } else if (points.length) {
    await upload({ sid, tid, trid, points })
    change(stretch, (now) => ({ points: now.points.slice(points.length) }))
  } else if (begins) {
    await tellBegin(stretch, { sid, tid, trid })
    change(stretch, () => ({ begins: undefined }))
    waiting.get(begunAt)?.({ sid, tid, trid })
  } else if (hasSteps(stretch)) {
    const steps = { sumStep: sumStep!, step: 0 }
    await report({ type: 'reportStep', data: { sid, tid, trid, userId: userId(), ...steps } })
    change(stretch, () => ({ sumStep: undefined }))
  } else if (pauses) {
    await addMotionstate({ status: 0, trid, userId: userId() })
    change(stretch, () => ({ pauses: undefined }))
  } else if (isLive) {
    return false
  } else {
    drop(begunAt)
  }
  return true
}

const mostTries = 5
/** Uploads that have failed one after the other. */
let failures = 0

async function tellAll() {
  stuck.clear()
  const isDue = (stretch: Stretch) =>
    !stuck.has(stretch.begunAt) || stretch.begins || stretch.pauses || hasSteps(stretch)
  for (let next = untold().find(isDue); next; next = untold().find(isDue)) {
    const { begunAt, trid, points } = next
    const isUpload = Boolean(trid && points.length) && !stuck.has(begunAt)
    try {
      if (!(await tellNext(next))) return
      if (isUpload) failures = 0
    } catch (error) {
      if (isFinalRefusal(error)) {
        // The user has read why. What was refused would hold up all that comes later.
        drop(begunAt)
        waiting.get(begunAt)?.(undefined)
      } else if (isUpload && isOnline.value && ++failures >= mostTries) {
        // Where the backend took nothing at all and is only just back, it takes the points as well.
        await getGauldFalcon()
        await tellNext(next).catch(onFailure(() => stuck.add(begunAt)))
      } else {
        // A backend that takes nothing at all may take the points too, once it is back.
        if (!isUpload) failures = 0
        throw error
      }
    }
  }
}

let telling: Promise<void> | undefined
let retry: ReturnType<typeof setTimeout>

const tell = () => (telling ??= tellAll().finally(() => (telling = undefined)))

/**
 * Comes before a finish: settles when the backend knows of every start and pause, and of the way
 * unless that alone can't be uploaded. A bad line gets some tries; without one it fails.
 */
export async function sendGathered() {
  failures = 0
  for (let tries = 1; ; tries++) {
    try {
      return await tell()
    } catch (error) {
      if (tries === mostTries || !isOnline.value) throw error
      await nextTry(1000)
    }
  }
}

/** The workout that is open, once the backend has heard what the phone alone knows. */
export async function askForOpen() {
  await tell().catch(ignoreFailure)
  return getGauldFalcon()
}

function trySending() {
  clearTimeout(retry)
  const isLeft = tell().then(
    () => stuck.size > 0,
    onFailure(() => true),
  )
  void isLeft.then((is) => {
    if (is && !live && getStored('token')) retry = setTimeout(trySending, retryAfter)
  })
}

followLine(trySending)

/** Whether the workout of a page, opened `since` then, is known to this phone alone. */
export const isUnheard = (since: number) =>
  untold().some(
    ({ begunAt = 0, begins, isTried }) =>
      begunAt >= since && typeof begins === 'object' && !isTried,
  )

/** For a workout that has ended: nothing of it, or of its page `since` then, is left to be told. */
export function forgetGathered(since = 0) {
  waiting.forEach((tell) => tell())
  waiting.clear()
  store(untold().filter(({ begunAt = 0 }) => begunAt < since))
  if (!since) removeStored('workoutSteps')
}

/** The page of the treadmill that still means to tell all by itself. */
let onTreadmill: number | undefined

export function keepTreadmill(treadmill: Untold) {
  const { begunAt } = treadmill
  onTreadmill = begunAt
  const others = untold().filter((one) => one.begunAt !== begunAt)
  store([...others, { begunAt, points: [], treadmill }])
}

/** There is nothing left to be told of it. */
export const forgetTreadmill = drop

/** The page has closed. */
export function leaveTreadmill() {
  onTreadmill = undefined
  trySending()
}

/**
 * A stretch of the phone's way that begins now. `began` answers its track once the backend has the
 * workout running, and undefined if that was refused.
 */
export function openStretch(
  begins?: WorkoutStart | 'again',
  { waits = false, cutAt }: { waits?: boolean; cutAt?: number } = {},
) {
  const begunAt = Date.now()
  const began = new Promise<TrackIds | undefined>((tell) => waiting.set(begunAt, tell))
  live = { begunAt, waits }
  store([...untold(), { begunAt, begins, cutAt, points: [] }])
  trySending()

  function add(fresh: GatheredPoint[], more: Partial<Stretch> = {}) {
    if (fresh.length || more.pauses)
      change({ begunAt }, (now) => ({ ...more, points: [...now.points, ...fresh] }))
    trySending()
  }
  return {
    ...{ begunAt, began },
    add: (points: GatheredPoint[]) => add(points),
    /** `pauses`: the workout stays open, and its time stands still. */
    end(points: GatheredPoint[], pauses: boolean) {
      live = undefined
      add(points, pauses ? { pauses } : {})
    },
  }
}

/** The workout is open again, and the way that waits goes on in this track. */
export function goOnIn(ids: TrackIds) {
  if (!live?.waits) return
  live.waits = false
  change(live, () => ids)
  trySending()
}

export const stepsSoFar = () => getStored('workoutSteps') || 0

/** They are kept before a page, opened `since` then, tells them: it may end at any moment. */
export function keepSteps(sumStep: number, since: number) {
  pageSince = since
  if (getStored('token')) setStored('workoutSteps', sumStep)
  // Only the latest sum counts: an older one after it would look like that of another phone.
  const stretches = untold()
  const last = stretches.at(-1)
  const isOfPage = ({ begunAt = 0 }: Stretch) => begunAt >= since
  store(
    stretches.map((one) =>
      isOfPage(one) ? { ...one, sumStep: one === last ? sumStep : undefined } : one,
    ),
  )
}

/** The page has closed. */
export function leaveOutdoors() {
  pageSince = undefined
  trySending()
}
