/** The phone's way during a workout, from its fixes. */
import { shallowRef } from 'vue'
import type { GatheredPoint } from '@/api/track'
import { metresBetween } from '@/host/geometry'
import { isPrecise, watchFixes, type Fix } from '@/host/liveLocation'
import { openStretch } from './trackService'

const [gatherEvery, keepEvery] = [1000, 5000]

let stop: ((pauses: boolean) => void) | undefined
const latest = shallowRef<Fix>()

/** Of the track that is being gathered. */
export const queryLatestPoint = () => latest.value

/** Records the way from now on. `waits`: until `goOnIn` names the track. */
export function startGather(...begins: Parameters<typeof openStretch>) {
  stopGather()
  const { began, add, end } = openStretch(...begins)
  const points: GatheredPoint[] = []
  let taken: Fix | undefined

  function take(fix: Fix) {
    const { latitude, longitude, altitude, at } = (taken = fix)
    points.push({ latitude, longitude, altitude, at })
  }
  const keep = () => add(points.splice(0))

  const stopWatching = watchFixes(gatherEvery, (fix) => {
    if (!isPrecise(fix)) return
    latest.value = fix
    const isFirst = !taken
    // A phone that rests wanders within its accuracy: that is no distance.
    if (!taken || metresBetween(taken, fix) >= Math.max(fix.accuracy, 5)) take(fix)
    if (isFirst) keep()
  })
  const timer = setInterval(keep, keepEvery)
  stop = (pauses) => {
    stopWatching()
    clearInterval(timer)
    if (latest.value && latest.value !== taken) take(latest.value)
    end(points, pauses)
  }
  return began
}

/** `pauses`: the workout stays open, and its time stands still. */
export function stopGather({ pauses = false } = {}) {
  stop?.(pauses)
  stop = latest.value = undefined
}
