import { metresBetween, type Point } from './geometry'

/** Metres: less is a receiver that trembles, not a user who moves. */
const leastStep = 2

/**
 * Adds a fix to a smoothed line, at the same cost however long that is. The line always ends at the
 * fix itself; the point before it is drawn halfway towards its neighbours.
 */
export function extendSmoothly(line: Point[], { latitude, longitude }: Point) {
  const point = { latitude, longitude }
  const [before, last] = [line.at(-2), line.at(-1)]
  if (last && metresBetween(last, point) < leastStep) return
  if (before && last) {
    const eased = (axis: keyof Point) => (before[axis] + 2 * last[axis] + point[axis]) / 4
    line[line.length - 1] = { latitude: eased('latitude'), longitude: eased('longitude') }
  }
  line.push(point)
}

/** A whole path at once. */
export function pathOptimize(path: Point[]) {
  const line: Point[] = []
  for (const point of path) extendSmoothly(line, point)
  return line
}

/** In metres. */
export const calculateLineDistance = (line: Point[]) =>
  line.slice(1).reduce((metres, point, index) => metres + metresBetween(line[index], point), 0)
