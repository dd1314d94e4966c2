/** Rounds along the streets of the drawn city: for the simulated phone, and the sandbox's past. */
import gcoord from 'gcoord'
import { metresBetween, type Point } from '../geometry'
import { block, chance, isWet, toGrid, toWorld, type Spot } from './streets'

/** Px around the earth at the zoom level of the streets' plan. */
const equator = 256 * 2 ** 16
const radians = Math.PI / 180

/** Where a fix lies in the world of the streets' plan. */
export function inWorld({ latitude, longitude }: Point): Spot {
  const [east, north] = gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02)
  const up = Math.asinh(Math.tan(north * radians)) / (2 * Math.PI)
  return [(east / 360 + 0.5) * equator, (0.5 - up) * equator]
}

function spotOf(point: Point): Spot {
  const rough = toGrid(inWorld(point))
  const bent = toGrid(toWorld(rough))
  return [2 * rough[0] - bent[0], 2 * rough[1] - bent[1]]
}

function pointAt(spot: Spot): Point {
  const [x, y] = toWorld(spot)
  const north = Math.atan(Math.sinh((0.5 - y / equator) * 2 * Math.PI)) / radians
  const east = (x / equator - 0.5) * 360
  const [longitude, latitude] = gcoord.transform([east, north], gcoord.GCJ02, gcoord.WGS84)
  return { latitude, longitude }
}

const plus = ([a, b]: Spot, [right, down]: Spot, times = 1): Spot => [
  a + right * times,
  b + down * times,
]
const between = (from: Spot, to: Spot, part: number) => plus(from, plus(to, from, -1), part)
const isSame = (one: Spot, other: Spot) => one[0] === other[0] && one[1] === other[1]

/** The crossings of a round from `home` back to it, grown by pushing straight parts outwards. */
function roundFrom(home: Spot, apart: number, crossings: number, seed: number) {
  const [right, down] = [0, 1].map((axis) => (chance(seed, axis) < 0.5 ? -apart : apart))
  const round = [
    home,
    plus(home, [right, 0]),
    plus(home, [right, down]),
    plus(home, [0, down]),
    home,
  ]
  const outwards = Math.sign(right * down)
  for (let turn = 0; round.length - 1 < crossings; turn++) {
    const first = Math.floor(chance(seed, turn + 2) * (round.length - 1))
    const along = plus(round[first + 1], round[first], -1)
    let last = first + 1
    while (round[last + 1] && isSame(round[last + 1], plus(round[last], along))) last++
    const pushed = round
      .slice(first, last + 1)
      .map((spot) => plus(spot, [along[1], -along[0]], outwards))
    const isTaken = pushed.some((spot) => round.some((known) => isSame(known, spot)))
    // A narrow dead end looks odd, and so does a swim; either only where nothing else is left.
    const isOdd = pushed.some(isWet) || (pushed.length < 3 && round.length > 8)
    if (!isTaken && (!isOdd || turn > 200)) round.splice(first + 1, last - first - 1, ...pushed)
  }
  return round
}

/** Nobody turns on the spot, or keeps to the middle of the road. */
function walked(round: Spot[], apart: number) {
  const corner = Math.min(0.12, 14 / apart)
  return round.flatMap((spot, index): Spot[] => {
    const [before, next] = [round[index - 1], round[index + 1]]
    if (!next) return [spot]
    const turn = before ? between(between(before, next, 0.5), spot, 1 - corner / 2) : spot
    const onwards = [corner, 0.3, 0.5, 0.7, 1 - corner].map((part) => {
      const on = between(spot, next, part)
      return plus(on, [chance(...on) - 0.5, chance(on[1], on[0]) - 0.5], 4)
    })
    return [turn, ...onwards]
  })
}

/** Answers the place that lies so many metres along a path, which is its end at the latest. */
export function along(path: Point[]) {
  let sum = 0
  const marks = path.map((point, index) =>
    index ? (sum += metresBetween(path[index - 1], point)) : 0,
  )
  return (metres: number): Point => {
    const index = marks.findIndex((mark) => mark > metres)
    if (index < 1) return path.at(index)!
    const [from, to] = [path[index - 1], path[index]]
    const part = (metres - marks[index - 1]) / (marks[index] - marks[index - 1])
    return {
      latitude: from.latitude + (to.latitude - from.latitude) * part,
      longitude: from.longitude + (to.longitude - from.longitude) * part,
    }
  }
}

/**
 * A round of at least so many metres that begins and ends at `start`; the same for the same `seed`.
 * Its points are fixes of a phone, and lie on the streets of a `<MapView gps>`.
 */
export function routeFrom(start: Point, metres: number, seed = 0): Point[] {
  const here = spotOf(start)
  const blockMetres = metresBetween(pointAt(here), pointAt(plus(here, [block, 0])))
  // Long rounds keep to the larger roads.
  const blocks = 2 ** Math.max(Math.ceil(Math.log2(metres / blockMetres / 40)), 0)
  const apart = block * blocks
  const home = here.map((value) => Math.round(value / apart) * apart) as Spot
  const crossings = metres / blockMetres / blocks / 0.94
  const round = walked(roundFrom(home, apart, crossings, seed), apart).map(pointAt)
  return [start, ...round, start]
}
