/** The phone's way during a workout, from its fixes. */
import type { GatheredPoint } from '@/api/track'
import { metresBetween } from '@/host/geometry'
import { isPrecise, watchFixes, type Fix } from '@/host/liveLocation'
import { openStretch } from './trackService'

const [gatherEvery, keepEvery] = [1000, 5000]

let stop: ((pauses: boolean) => void) | undefined
let latest: Fix | undefined
/** The phone's last known place, however roughly it is known. */
let place: Fix | undefined

/** Of the track that is being gathered. */
export const queryLatestPoint = () => latest

/** Records the way from now on. `waits`: until `goOnIn` names the track. */
export function startGather(...begins: Parameters<typeof openStretch>) {
  stopGather()
  const { begunAt, began, add, end } = openStretch(...begins)
  const points: GatheredPoint[] = []
  let taken: Fix | undefined
  latest = undefined

  /** The first point tells when the way began, however late its fix came. */
  function take(fix: Fix, at = taken ? fix.at : begunAt) {
    const { latitude, longitude, altitude } = (taken = fix)
    points.push({ latitude, longitude, altitude, at })
  }
  const keep = () => add(points.splice(0))

  const stopWatching = watchFixes(gatherEvery, (fix) => {
    place = fix
    if (!isPrecise(fix)) return
    latest = fix
    const isFirst = !taken
    // A phone that rests wanders within its accuracy: that is no distance.
    if (!taken || metresBetween(taken, fix) >= Math.max(fix.accuracy, 5)) take(fix)
    if (isFirst) keep()
  })
  const timer = setInterval(keep, keepEvery)
  stop = (pauses) => {
    stopWatching()
    clearInterval(timer)
    // The last point tells when the pause began, also where no fix was any good.
    const last = latest ?? place
    if (last && !taken) take(last)
    if (last) take(last, Date.now())
    end(points, pauses)
  }
  return began
}

/** `pauses`: the workout stays open, and its time stands still. */
export function stopGather({ pauses = false } = {}) {
  stop?.(pauses)
  stop = undefined
}
