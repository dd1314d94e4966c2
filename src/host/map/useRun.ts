import { useRafFn } from '@vueuse/core'
import { computed, ref, toValue, type MaybeRefOrGetter } from 'vue'
import { metresBetween, type Point } from '../geometry'
import type { Position } from './types'

/** Degrees clockwise from north. */
function headingOf(from: Point, to: Point) {
  const east = (to.longitude - from.longitude) * Math.cos((from.latitude * Math.PI) / 180)
  return (Math.atan2(east, to.latitude - from.latitude) * 180) / Math.PI
}

const numbers = ({ latitude, longitude }: Position): Point => ({
  latitude: Number(latitude),
  longitude: Number(longitude),
})

/**
 * Something that moves along a path at an even speed, for a marker and the line behind it:
 * `{ id, ...run.position.value, heading: run.heading.value }` and `run.passed.value`.
 */
export function useRun(
  path: MaybeRefOrGetter<Position[]>,
  { seconds }: { seconds: MaybeRefOrGetter<number> },
) {
  const points = computed(() => toValue(path).map(numbers))
  /** Metres from the start to each point. */
  const distances = computed(() => {
    let sum = 0
    return points.value.map((point, index, all) =>
      index ? (sum += metresBetween(all[index - 1], point)) : 0,
    )
  })
  /** How much of the way is done, from 0 to 1. */
  const done = ref(0)

  /** Index of the latest point that was reached. */
  const index = computed(() => {
    const metres = done.value * (distances.value.at(-1) ?? 0)
    return done.value === 1
      ? points.value.length - 1
      : Math.max(
          distances.value.findLastIndex((distance) => distance <= metres),
          0,
        )
  })
  const position = computed((): Point | undefined => {
    const [from, to] = points.value.slice(index.value)
    if (!to) return from
    const [start, end] = distances.value.slice(index.value)
    const part = (done.value * distances.value.at(-1)! - start) / (end - start)
    return {
      latitude: from.latitude + (to.latitude - from.latitude) * part,
      longitude: from.longitude + (to.longitude - from.longitude) * part,
    }
  })
  const heading = computed(() => {
    const at = Math.min(index.value, points.value.length - 2)
    return at < 0 ? 0 : headingOf(points.value[at], points.value[at + 1])
  })
  const passed = computed(() =>
    position.value ? [...points.value.slice(0, index.value + 1), position.value] : [],
  )

  const { isActive, pause, resume } = useRafFn(
    ({ delta }) => {
      done.value = Math.min(done.value + delta / 1000 / toValue(seconds), 1)
      if (done.value === 1) pause()
    },
    { immediate: false },
  )
  function start() {
    done.value = 0
    resume()
  }
  return { position, heading, passed, index, done, isRunning: isActive, start, pause, resume }
}
