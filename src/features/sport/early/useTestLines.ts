import { computed, shallowRef } from 'vue'
import type { Point } from '@/host/geometry'
import type { MapLine } from '@/host/map/types'
import { calculateLineDistance, pathOptimize } from '@/host/smoothing'
import { colors } from '@/styles/tokens'

/** Every fix as it came, beside the smoothed line of those that were accepted. */
export function useTestLines() {
  const pathPoints = shallowRef<Point[]>([])
  const cachePoints = shallowRef<Point[]>([])
  const tracePoints = computed(() => pathOptimize(cachePoints.value))

  return {
    pathPoints,
    cachePoints,
    /** In metres. */
    totalDistance: computed(() => calculateLineDistance(tracePoints.value).toFixed(2)),
    polyline: computed((): MapLine[] => [
      { points: pathPoints.value, color: colors.hint, width: 10, arrows: true },
      { points: tracePoints.value, color: colors.success, width: 10, arrows: true },
    ]),
    add(point: Point, isAccepted = true) {
      pathPoints.value = [...pathPoints.value, point]
      if (isAccepted) cachePoints.value = [...cachePoints.value, point]
    },
    clear() {
      pathPoints.value = []
      cachePoints.value = []
    },
  }
}

export const positionMarker = (at: Point) => ({
  id: 12,
  name: '当前位置',
  iconPath: '/static/drdingwei.png',
  ...at,
})

/** Under which the test pages go on in the background. */
export const testNotice = { contentTitle: '默认app名称', contentText: '正在后台运行' }
