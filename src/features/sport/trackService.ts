/**
 * What the backend has to hear of an outdoor workout: when it starts, pauses and goes on, its steps and
 * its way. A page of the treadmill leaves here what it couldn't tell.
 *
 * Nothing that was run is lost, and no point holds a run open: whatever begins or ends is told in its
 * order and with its own time; a point stays on the phone until the service has it, also after the end
 * of the workout.
 */
import { addMotionstate, addTrajectory, getGauldFalcon, type SportTrackState } from '@/api/sport'
import type { GatheredPoint, TrackIds } from '@/api/track'
import { oneAtATime } from '@/common/oneAtATime'
import { userId } from '@/common/profile'
import { answered, Failure, ignoreFailure, isFinalRefusal } from '@/host/failure'
import { metresBetween } from '@/host/geometry'
import { followLine, isOnline, nextTry } from '@/host/line'
import { toast } from '@/host/overlays'
import { getStored, removeStored, setStored } from '@/host/storage'
import { alone, heldNames, hold, untilFree } from '@/host/tabs'
import { wait } from '@/host/wait'
import { report, tellUntold, type Untold } from './treadmill'
import { change, hasGoneOn, isWayLeft, replace, store, untold, wayOf } from './untold'
import type { Cut, Stretch, WorkoutStart } from './untold'
import { openTrack, uploadWay } from './way'

declare module '@/host/storage' {
  interface Stored {
    /** The steps of the outdoor workout that is open, so far. */
    workoutSteps: number
  }
}

/** Ms between two tries to tell of a change, and to upload what the service didn't take. */
const retryAfter = 5000
const uploadAfter = 60_000

/** The stretch that is being gathered, which waits while it isn't known whether it may go on. */
let live: { begunAt: number; waits: boolean } | undefined
/** Who wants to know the track of a stretch, once the backend has the workout running there. */
const waiting = new Map<number | undefined, (ids?: TrackIds) => void>()

const runsIn = async (trid: string) => (await getGauldFalcon().then(answered)).trid === trid

async function tellBegin({ begunAt, begins, isTried }: Stretch, ids: TrackIds) {
  const { trid } = ids
  if (begins === 'again') return addMotionstate({ status: 1, trid, userId: userId(), at: begunAt })
  if (!begins || (isTried && (await runsIn(trid)))) return
  change({ begunAt }, () => ({ isTried: true }))
  // Without a network the next try asks.
  const whatBecame = () => runsIn(trid).then((runs) => runs || undefined, ignoreFailure)
  const key = String(begunAt)
  await addTrajectory({ ...begins, ...ids, at: begunAt }, { whatBecame, key })
}

/** It only tells of a pause. A stretch is known by its beginning, and one may have been cut as it began. */
const restAfter = (at: number, ids: Partial<TrackIds>): Stretch => ({
  ...{ ...ids, points: [], pauses: true },
  ...{ begunAt: at + 1, until: at + 1 },
})

/** Metres a second of a run, a hike and a ride. Who came less far without the app has also rested. */
const slowest = [1.2, 0.5, 2]
/** Ms without the app after which nobody is on the way any more, or goes on unasked. */
export const longestCut = 3_600_000

/** Goes on in the track of the open workout, after a pause as long as nobody can have been on the way. */
async function joinCut({ begunAt = 0, cut, points: [here] }: Stretch) {
  const { sid, tid, trid, projectType = 0 } = await getGauldFalcon().then(answered)
  const ids = tid && trid ? { sid, tid, trid } : {}
  change({ begunAt }, () => ({ ...ids, cut: undefined }))
  if (!trid || !cut) return
  const metres = cut.place ? metresBetween(cut.place, here) : Infinity
  const isOnWay = begunAt - cut.at < longestCut
  const ranOn = isOnWay ? Math.round((metres / slowest[projectType]) * 1000) : 0
  // Who ran on all the way has rested for a moment: so the backend knows that they did.
  const rest = restAfter(Math.min(cut.at + ranOn, begunAt - 2), ids)
  replace({ begunAt }, (now) => [rest, now])
}

/** The open workout is to end where its app was ended. */
export function endAtCut({ sid, tid, trid }: SportTrackState) {
  const cut = getStored('runningWorkout')
  if (trid && cut && cut.isOutdoors) store([...untold(), restAfter(cut.at, { sid, tid, trid })])
}

/** Since when a page is open that tells by itself what it can. */
let pageSince: number | undefined
let held: ReturnType<typeof hold> | undefined
/** A tab that sleeps may still have the page of whoever was signed in before. */
const ownWorkout = () => `workout ${userId()}`

/** Only one tab has such a page: the others leave the workout to it. */
export function enterPage(since: number) {
  pageSince = since
  held ??= hold(ownWorkout())
}

/** The page has closed. */
export function leavePage() {
  pageSince = undefined
  trySending()
  void held?.then((letGo) => letGo())
  held = undefined
}

export const hasPage = () => pageSince !== undefined

/** Another tab has the page, and only that one knows what is still to come. */
export const isElsewhere = async () => !held && (await heldNames()).has(ownWorkout())

/** For the pages of a start and a workout: it stays in the tab that has it. */
export async function isFree() {
  if (!(await isElsewhere())) return true
  toast('运动正在另一个窗口中进行')
  return false
}

/** What was left open. Nothing is known of it as long as it has a page in another tab. */
export async function askForLeft() {
  await untilFree(ownWorkout())
  return askForOpen()
}

const isOfPage = ({ begunAt = 0 }: Stretch) => pageSince !== undefined && begunAt >= pageSince

/** Tells the next that happened on a stretch. Answers false when there is nothing to tell yet. */
async function tellNext(stretch: Stretch): Promise<boolean> {
  const { begunAt = 0, until, points, sid, tid, trid, begins, pauses, sumStep } = stretch
  const isLive = live?.begunAt === begunAt
  if (stretch.treadmill) {
    if (isOfPage(stretch)) return false
    await tellUntold(stretch.treadmill, (left) =>
      replace(stretch, (now) => (left ? [{ ...now, treadmill: left }] : [])),
    )
  } else if (!until || (isLive && (live?.waits || (stretch.cut && !points.length)))) {
    return false
  } else if (stretch.cut && points.length) {
    await joinCut(stretch)
  } else if (!sid || !tid || !trid) {
    const track = await openTrack()
    change(stretch, () => track)
  } else if (begins) {
    await tellBegin(stretch, { sid, tid, trid })
    change(stretch, () => ({ begins: undefined }))
    waiting.get(begunAt)?.({ sid, tid, trid })
  } else if (sumStep && !isOfPage(stretch)) {
    const steps = { sumStep, step: 0 }
    await report({ type: 'reportStep', data: { sid, tid, trid, userId: userId(), ...steps } })
    change(stretch, () => ({ sumStep: undefined }))
  } else if (isLive) {
    return false
  } else {
    if (pauses) await addMotionstate({ status: 0, trid, userId: userId(), at: until })
    change(stretch, () => ({ until: undefined, pauses: undefined }))
  }
  return true
}

async function tellAll() {
  if (await isElsewhere()) throw new Failure('unavailable', 'Another tab tells it')
  const told = new Set<number | undefined>()
  const isNext = ({ begunAt }: Stretch) => !told.has(begunAt)
  for (let next = untold().find(isNext); next; next = untold().find(isNext)) {
    const { begunAt } = next
    try {
      if (!(await tellNext(next))) told.add(begunAt)
    } catch (error) {
      if (!isFinalRefusal(error)) throw error
      // The user has read why. What was refused would hold up all that comes later.
      replace(next, wayOf)
      waiting.get(begunAt)?.(undefined)
    }
  }
}

/** Two tabs that told the same would begin it twice. The one with the page waits for none. */
const tellChanges = oneAtATime(() => (held ? tellAll() : alone('untold', tellAll)))

const mostTries = 5
/** Ms for which the end of a workout waits for its way, which may also follow later. */
const longestUpload = 10_000

async function sendWay() {
  for (let tries = mostTries; tries && isWayLeft(); tries--) {
    await uploadWay()
    if (isWayLeft()) await nextTry(1000)
  }
}

/**
 * Comes before a finish: settles when the backend knows of every start and pause, and of the way if it
 * can be uploaded soon. A bad line gets some tries; without one it fails.
 */
export async function sendGathered() {
  for (let tries = mostTries; tries; tries--) {
    try {
      await tellChanges()
      break
    } catch (error) {
      if (tries === 1 || !isOnline.value) throw error
      await nextTry(1000)
    }
  }
  await Promise.race([sendWay(), wait(longestUpload)])
}

/**
 * The workout that is open, once the backend has heard what the phone alone knows. One that has ended by
 * itself hasn't if the phone went on with it, of which no news may have arrived yet.
 */
export async function askForOpen() {
  trySending()
  await tellChanges().catch(ignoreFailure)
  const open = await getGauldFalcon()
  return open && hasGoneOn() ? { ...open, autoFinishFlag: 0 as const } : open
}

let retry: ReturnType<typeof setTimeout>

function trySending() {
  void tellChanges().then(uploadWay).catch(ignoreFailure).then(tryLater)
}

function tryLater() {
  clearTimeout(retry)
  if (live || !untold().length) return
  const isChange = (one: Stretch) => one.until || (one.treadmill && !isOfPage(one))
  retry = setTimeout(trySending, untold().some(isChange) ? retryAfter : uploadAfter)
}

followLine(trySending)

/** For a workout that has ended: of it, or of its page `since` then, only the way is left to be told. */
export function forgetGathered(since = 0) {
  waiting.forEach((tell) => tell())
  waiting.clear()
  store(untold().flatMap((one) => ((one.begunAt ?? 0) < since ? [one] : wayOf(one))))
  if (!since) removeStored('workoutSteps')
}

export function keepTreadmill(treadmill: Untold) {
  const { begunAt } = treadmill
  const others = untold().filter((one) => one.begunAt !== begunAt)
  store([...others, { begunAt, points: [], treadmill }])
}

/** There is nothing left to be told of it. */
export const forgetTreadmill = (begunAt: number) => replace({ begunAt }, () => [])

/**
 * A stretch of the phone's way that begins now. `began` answers its track once the backend has the
 * workout running, and undefined if that was refused.
 */
export function openStretch(
  begins?: WorkoutStart | 'again',
  { waits = false, cut }: { waits?: boolean; cut?: Cut } = {},
) {
  const begunAt = Date.now()
  const began = new Promise<TrackIds | undefined>((tell) => waiting.set(begunAt, tell))
  live = { begunAt, waits }
  store([...untold(), { begunAt, until: begunAt, begins, cut, points: [] }])
  trySending()

  function add(fresh: GatheredPoint[], more: Partial<Stretch> = {}) {
    const until = Date.now()
    change({ begunAt }, ({ points }) => ({ ...more, until, points: [...points, ...fresh] }))
    trySending()
  }
  return {
    ...{ begunAt, began },
    add: (points: GatheredPoint[]) => add(points),
    /** `pauses`: the workout stays open, and its time stands still. */
    end(points: GatheredPoint[], pauses: boolean) {
      live = undefined
      add(points, { pauses })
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
