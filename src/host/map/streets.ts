// The plan of a quiet city without names, the same at every look. Lengths are px of zoom level 16,
// about 2 m each in China.

export type Spot = [x: number, y: number]

/** Between two lanes. Every fourth lane is a street, every sixteenth an avenue. */
export const block = 84
export const quarter = block * 4

const turned = 0.2
const [cos, sin] = [Math.cos(turned), Math.sin(turned)]
/** How far a street strays from the straight line, at most. */
export const bend = 90

/** From the streets' own grid to the world: turned a little, and never quite straight. */
export function toWorld([a, b]: Spot): Spot {
  const x = a + 50 * Math.sin(b / 700) + 18 * Math.sin(b / 260)
  const y = b + 54 * Math.sin(a / 820) + 16 * Math.sin(a / 310)
  return [x * cos - y * sin, x * sin + y * cos]
}
/** The way back, give or take a bend. */
export const toGrid = ([x, y]: Spot): Spot => [x * cos + y * sin, y * cos - x * sin]

/** The same number from 0 to 1 for the same place. */
export function chance(a: number, b: number) {
  const mixed = Math.sin(a * 127.1 + b * 311.7) * 43758.5453
  return mixed - Math.floor(mixed)
}

/** Parks and ponds take a whole quarter. */
export function natureOf(a: number, b: number) {
  const kind = chance(Math.floor(a / quarter), Math.floor(b / quarter))
  if (kind < 0.03) return 'water'
  return kind < 0.13 ? 'park' : undefined
}

/** A river winds through every city. */
export const rivers = { apart: 4300, sway: 700, width: 130 }
/** Where the river that belongs to `a` crosses `b`. */
export const riverAt = (a: number, b: number) => a + rivers.sway * Math.sin(b / 1500 + a)

/** Whether a place of the grid lies in the water, with no bridge over it. */
export function isWet([a, b]: Spot) {
  if (a % quarter === 0 || b % quarter === 0) return false
  const nearest = Math.round(a / rivers.apart) * rivers.apart
  return natureOf(a, b) === 'water' || Math.abs(a - riverAt(nearest, b)) < rivers.width * 0.7
}
