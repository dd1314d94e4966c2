/**
 * The phone's end of the track service. It gathers fixes and uploads them by itself; what it can't
 * send yet it keeps, also over the end of the app.
 */
import { watch } from 'vue'
import * as service from '@/api/track'
import type { GatheredPoint, TrackIds } from '@/api/track'
import { userId } from '@/common/profile'
import { directRequest } from '@/config/request'
import { answered, Failure, ignoreFailure } from '@/host/failure'
import { metresBetween } from '@/host/geometry'
import { isPrecise, watchFixes, type Fix } from '@/host/liveLocation'
import { isOnline } from '@/host/network'
import { getStored, removeStored, setStored } from '@/host/storage'

declare module '@/host/storage' {
  interface Stored {
    /** What the track service has not received yet, oldest first. */
    unsentPoints: Batch[]
  }
}

interface Batch extends TrackIds {
  points: GatheredPoint[]
}

const [gatherEvery, uploadEvery] = [1000, 5000]
const mostInABatch = 500

/** A new track of the user's terminal, which is made at the first need. */
export async function openTrack(sid: string): Promise<TrackIds> {
  const terminal = { sid, name: userId() }
  const known = await service.queryTerminal({ params: terminal }).then(answered)
  const tid = known.tid && known.tid !== -1 ? known.tid : (await service.addTerminal(terminal)).tid
  const { trid } = await service.addTrack({ sid, tid })
  return { sid, tid, trid }
}

const unsent = () => getStored('unsentPoints') || []

function store(batches: readonly Batch[]) {
  // Nobody's way stays on the phone after their sign-out.
  if (batches.length && getStored('token')) setStored('unsentPoints', batches)
  else removeStored('unsentPoints')
}

function keep(ids: TrackIds, points: GatheredPoint[]) {
  if (!points.length) return
  const batches = unsent()
  const last = batches.at(-1)
  const grows = last?.trid === ids.trid && last.points.length < mostInABatch
  if (grows) store([...batches.slice(0, -1), { ...last, points: [...last.points, ...points] }])
  else store([...batches, { ...ids, points }])
}

async function sendAll() {
  for (let [batch] = unsent(); batch; [batch] = unsent()) {
    const { path } = service.uploadPoints
    const { statusCode, data } = await directRequest('POST', path, { data: batch })
    // A refusal is final too: kept, that batch would hold up all later ones.
    if (statusCode >= 500 || !data?.code) throw new Failure('noAnswer', path)
    // It may have grown meanwhile.
    const [sent, ...others] = unsent()
    const points = sent?.points.slice(batch.points.length) ?? []
    store(points.length ? [{ ...sent, points }, ...others] : others)
  }
}

let sending: Promise<void> | undefined

/** Settles when the service has all points; fails without a network. It comes before a finish. */
export const sendGathered = () => (sending ??= sendAll().finally(() => (sending = undefined)))

const trySending = () => void sendGathered().catch(ignoreFailure)

watch(isOnline, (online) => online && trySending())

let stop: (() => void) | undefined
let latest: Fix | undefined

/** Of the track that is being gathered. */
export const queryLatestPoint = () => latest

/** Records the phone's way into a track, in place of any other. */
export function startGather(ids: TrackIds) {
  stopGather()
  const points: GatheredPoint[] = []
  let taken: Fix | undefined
  latest = undefined

  function take(fix: Fix) {
    const { latitude, longitude, altitude, at } = (taken = fix)
    points.push({ latitude, longitude, altitude, at })
  }
  function upload() {
    keep(ids, points.splice(0))
    trySending()
  }

  const stopWatching = watchFixes(gatherEvery, (fix) => {
    if (!isPrecise(fix)) return
    latest = fix
    // A phone that rests wanders within its accuracy: that is no distance.
    if (!taken || metresBetween(taken, fix) >= Math.max(fix.accuracy, 5)) take(fix)
  })
  const timer = setInterval(upload, uploadEvery)
  stop = () => {
    stopWatching()
    clearInterval(timer)
    if (latest && latest !== taken) take(latest)
    upload()
  }
}

export function stopGather() {
  stop?.()
  stop = undefined
}
