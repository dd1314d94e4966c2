import { computed, shallowRef } from 'vue'
import type { SportTrackPoint } from '@/api/sport'
import { metresBetween, type Point } from '@/host/geometry'
import { isPrecise, type Fix } from '@/host/liveLocation'
import type { MapLine, MapMarker } from '@/host/map/types'
import { extendSmoothly } from '@/host/smoothing'

/** Metres from one point to the next beyond which nobody knows the way between them. */
const longestLeap = 200

const pin = (id: number, iconPath: string, { latitude, longitude }: Point): MapMarker => ({
  ...{ id, iconPath, latitude, longitude },
  ...{ name: '当前位置', width: 22, height: 27 },
})

/** What the map shows of a workout: the way so far, where it began, and where the user is. */
export function useRoute() {
  /** Unbroken stretches, as plain lists that grow in place: hours of points must cost a fix nothing. */
  let tracePoints: Point[][] = []
  const polyline = shallowRef<MapLine[]>([])
  const center = shallowRef<Point>()
  const here = shallowRef<Point>()
  const stopIcon = shallowRef<MapMarker[]>([])

  const markers = computed(() => [
    ...(here.value ? [pin(2, '/static/orientation.png', here.value)] : []),
    ...stopIcon.value,
  ])

  function extend(point: Point) {
    const end = tracePoints.at(-1)?.at(-1)
    if (!end || metresBetween(end, point) > longestLeap) tracePoints.push([])
    extendSmoothly(tracePoints.at(-1)!, point)
  }

  function draw() {
    polyline.value = tracePoints.map((points) => ({ points, width: 5, borderWidth: 2 }))
  }

  function follow(fix: Fix) {
    if (!isPrecise(fix)) return
    center.value = here.value = fix
    extend(fix)
    draw()
  }

  function markStart(at: Point) {
    stopIcon.value = [...stopIcon.value, pin(1, '/static/stoprun.png', at)]
    center.value ??= at
  }

  /** The way of a workout that is opened again comes before the fixes that are already here. */
  function restore(trackList: SportTrackPoint[]) {
    const olddata = trackList.map((point) => ({
      latitude: Number(point.latitude),
      longitude: Number(point.longitude),
    }))
    const fresh = tracePoints.flat()
    tracePoints = []
    olddata.concat(fresh).forEach(extend)
    draw()
    if (olddata.length) markStart(olddata[0])
  }

  return { center, markers, polyline, follow, markStart, restore }
}
