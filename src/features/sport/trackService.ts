/**
 * The phone's end of an outdoor workout. It gathers fixes, uploads them, and tells the backend when
 * the workout starts, pauses and goes on. What it can't tell yet it keeps in order, also over the
 * end of the app; the points, which go first, say when it was. A page of the treadmill leaves here
 * what it couldn't tell.
 */
import { watch } from 'vue'
import { addMotionstate, addTrajectory, getGauldFalcon, type SportTrackStart } from '@/api/sport'
import * as service from '@/api/track'
import type { GatheredPoint, TrackIds } from '@/api/track'
import { userId } from '@/common/profile'
import { directRequest } from '@/config/request'
import { answered, Failure, failureOf, ignoreFailure, isRefusal, onFailure } from '@/host/failure'
import { metresBetween } from '@/host/geometry'
import { isPrecise, watchFixes, type Fix } from '@/host/liveLocation'
import { isOnline } from '@/host/network'
import { getStored, removeStored, setStored } from '@/host/storage'
import { tellUntold, type Untold } from './treadmill'

declare module '@/host/storage' {
  interface Stored {
    /** What the backend doesn't know yet, the earliest first. */
    unsentPoints: Stretch[]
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
  /** Still to be told: that it is over. */
  pauses?: true
  treadmill?: Untold
}

const [gatherEvery, uploadEvery] = [1000, 5000]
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
  const { statusCode, data } = await directRequest('POST', path, { data: batch })
  // A refusal is final too: kept, that batch would hold up all later ones.
  if (statusCode >= 500 || !data?.code) throw new Failure('noAnswer', path)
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

/** Those whose points can't be uploaded just now: what comes later isn't held up by them. */
const stuck = new Map<number | undefined, Failure>()

/** Answers false when there is nothing more to tell yet. */
async function tellNext(stretch: Stretch): Promise<boolean> {
  const { begunAt, sid, tid, trid, begins, pauses, treadmill } = stretch
  if (treadmill) {
    if (begunAt === onTreadmill) return false
    await tellUntold(treadmill, (left) =>
      left ? change(stretch, () => ({ treadmill: left })) : drop(begunAt),
    )
    return true
  }
  const isLive = live !== undefined && begunAt === live.begunAt
  if (isLive && live?.waits) return false
  if (!sid || !tid || !trid) {
    const track = await openTrack()
    change(stretch, () => track)
    return true
  }
  const ids = { sid, tid, trid }
  const points = stretch.points.slice(0, mostInABatch)
  if (points.length) {
    const send = () => upload({ ...ids, points })
    // Where the line is back meanwhile, they still come before the pause and say when it was.
    await send()
      .catch(onFailure(send))
      .then(
        () => change(stretch, (now) => ({ points: now.points.slice(points.length) })),
        (error) => stuck.set(begunAt, failureOf(error)),
      )
    if (!stuck.has(begunAt) && stretch.points.length > points.length) return true
  }
  if (begins) {
    await tellBegin(stretch, ids)
    change(stretch, () => ({ begins: undefined }))
    waiting.get(begunAt)?.(ids)
  }
  if (pauses) {
    await addMotionstate({ status: 0, trid, userId: userId() })
    change(stretch, () => ({ pauses: undefined }))
  }
  if (stuck.has(begunAt)) return true
  const now = untold().find((one) => one.begunAt === begunAt)
  if (now?.points.length || now?.pauses) return true
  if (isLive && live?.begunAt === begunAt) return false
  waiting.delete(begunAt)
  drop(begunAt)
  return true
}

async function tellAll() {
  stuck.clear()
  const next = () => untold().find(({ begunAt }) => !stuck.has(begunAt))
  for (let first = next(); first; first = next()) {
    try {
      if (!(await tellNext(first))) break
    } catch (error) {
      if (!isRefusal(error)) throw error
      // The user has read why. What was refused would hold up all that comes later.
      const { begunAt } = first
      drop(begunAt)
      waiting.get(begunAt)?.(undefined)
    }
  }
  const [failure] = stuck.values()
  if (failure) throw failure
}

let telling: Promise<void> | undefined
let retry: ReturnType<typeof setTimeout>

/** Settles when the backend knows all; fails without a network. It comes before a finish. */
export const sendGathered = () => (telling ??= tellAll().finally(() => (telling = undefined)))

/** The workout that is open, once the backend has heard what the phone alone knows. */
export async function askForOpen() {
  await sendGathered().catch(ignoreFailure)
  return getGauldFalcon()
}

function trySending() {
  clearTimeout(retry)
  void sendGathered().catch((error) => {
    ignoreFailure(error)
    if (!live && getStored('token')) retry = setTimeout(trySending, uploadEvery)
  })
}

watch(isOnline, (online) => online && trySending())

/** For a workout that has ended: nothing of it is left to be told. */
export function forgetGathered() {
  waiting.clear()
  store([])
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

let stop: ((pauses: boolean) => void) | undefined
let latest: Fix | undefined

/** Of the track that is being gathered. */
export const queryLatestPoint = () => latest

/**
 * Records the phone's way from now on. Answers its track once the backend has the workout running,
 * and undefined if that was refused. `waits`: until `goOnIn` names the track.
 */
export function startGather(begins?: WorkoutStart | 'again', { waits = false } = {}) {
  stopGather()
  const begunAt = Date.now()
  const began = new Promise<TrackIds | undefined>((tell) => waiting.set(begunAt, tell))
  live = { begunAt, waits }
  store([...untold(), { begunAt, begins, points: [] }])
  const points: GatheredPoint[] = []
  let taken: Fix | undefined
  latest = undefined

  function take(fix: Fix) {
    const { latitude, longitude, altitude, at } = (taken = fix)
    points.push({ latitude, longitude, altitude, at })
  }
  function keep(more: Partial<Stretch> = {}) {
    const fresh = points.splice(0)
    if (fresh.length || more.pauses)
      change({ begunAt }, (now) => ({ ...more, points: [...now.points, ...fresh] }))
    trySending()
  }

  const stopWatching = watchFixes(gatherEvery, (fix) => {
    if (!isPrecise(fix)) return
    latest = fix
    // A phone that rests wanders within its accuracy: that is no distance.
    if (!taken || metresBetween(taken, fix) >= Math.max(fix.accuracy, 5)) take(fix)
  })
  const timer = setInterval(() => keep(), uploadEvery)
  stop = (pauses) => {
    stopWatching()
    clearInterval(timer)
    // The last point tells when the pause began.
    if (latest) take({ ...latest, at: Date.now() })
    live = undefined
    keep(pauses ? { pauses: true } : {})
  }
  trySending()
  return began
}

/** The workout is open again, and its way goes on in this track. */
export function goOnIn(ids: TrackIds) {
  if (!live) return
  live.waits = false
  change(live, () => ids)
  trySending()
}

/** `pauses`: the workout stays open, and its time stands still. */
export function stopGather({ pauses = false } = {}) {
  stop?.(pauses)
  stop = undefined
}
