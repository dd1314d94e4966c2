import { silver, white } from '../palette'
import { box, flat, group, shape, stroke, type Part } from '../parts'
import { crank } from './exercises'
import { radians } from './skeleton'

/** A point of the picture, and how near it is to the viewer. */
export interface Spot {
  x: number
  y: number
  depth: number
}

const iron = '#3A4052'
const steel = '#8B93A7'

const ring = (x: number, y: number, radius: number) =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0`

export const ball = ({ x, y }: Spot, radius: number, color: string) =>
  shape(ring(x, y, radius), color)

/** A limb between two joints, each with its radius. Its end is round, or cut as a sleeve's is. */
export function taper(
  from: Spot,
  wide: number,
  to: Spot,
  narrow: number,
  color: string,
  end?: 'cut',
) {
  const angle = Math.atan2(to.y - from.y, to.x - from.x)
  const edge = ({ x, y }: Spot, radius: number) =>
    `${x - Math.sin(angle) * radius} ${y + Math.cos(angle) * radius}`
  const tip = end ? 'L' : `A${narrow} ${narrow} 0 0 0 `
  return shape(
    `M${edge(from, wide)}L${edge(to, narrow)}${tip}${edge(to, -narrow)}` +
      `L${edge(from, -wide)}A${wide} ${wide} 0 0 0 ${edge(from, wide)}Z`,
    color,
  )
}

export const dumbbell = ({ x, y }: Spot): Part[] => [
  group(
    { x, y },
    stroke('M-30 0H30', silver, 6),
    ...[-26, 13].map((left) => box(left, -16, 13, 32, { fill: iron, radius: 5 })),
  ),
]

/** It flies on in the line of the arms. */
export const kettlebell = (elbow: Spot, hand: Spot): Part[] => [
  group(
    { ...hand, turn: Math.atan2(hand.y - elbow.y, hand.x - elbow.x) / radians(1) },
    stroke(ring(14, 0, 14), iron, 6),
    shape(ring(40, 0, 23), iron),
    shape(ring(38, -8, 6), white, 0.2),
  ),
]

/** A barbell's plate, of which more is seen the more the bar points at the viewer. */
export function plate({ x, y }: Spot, view: number): Part[] {
  const half = 34 * Math.cos(radians(view))
  return [
    flat(x + 7, y, half, 34, '#2B3040', 1),
    flat(x, y, half, 34, '#4A5164', 1),
    flat(x, y, half * 0.22, 9, silver, 1),
  ]
}

export const rod = (from: Spot, to: Spot) =>
  stroke(`M${from.x} ${from.y}L${to.x} ${to.y}`, steel, 7)

/** Its pad reaches from `left` to `right`, and what lies on it is at `top`. */
export const bench = (left: number, right: number, top: number): Part[] => [
  ...[left + 20, right - 20].map((x) => stroke(`M${x} ${top + 10}V-4m-16 0h32`, steel, 9)),
  box(left, top, right - left, 18, { fill: iron, radius: 8 }),
]

/** Above the floor: nobody who hangs from it touches that. */
export const barHeight = 478

export const post = ({ x, y }: Spot) => stroke(`M${x} ${y - 10}V-4m-22 0h44`, iron, 11)

/** How far before the user's feet a cable tower stands, and how tall it is. */
export const tower = { x: 170, height: 440 }

/** The weights rise as far as the hand has pulled. */
export function cableTower(hand: Spot): Part[] {
  const { x, height } = tower
  const pulley = { x: x - 104, y: 22 - height, depth: 0 }
  const weights = -110 - (hand.y + 330) * 0.7
  return [
    stroke(`M${hand.x} ${hand.y}L${pulley.x - 10} ${pulley.y}H${x}V${weights}`, steel, 3),
    stroke(`M${pulley.x} ${-height}H${x + 40}V-4H${x - 40}V${-height}`, iron, 10),
    ball(pulley, 14, iron),
    ...[weights, weights + 16, weights + 32, -58, -42, -26].map((y) =>
      box(x - 28, y, 56, 13, { fill: '#5B6270', radius: 3 }),
    ),
    stroke(`M${hand.x - 14} ${hand.y}h28`, iron, 8),
  ]
}

const wheel = 72
/** The rider's hips above the road. */
export const saddleHeight = crank.down + wheel - 10

export function bicycle(hips: Spot, hand: Spot, phase: number): Part[] {
  const [axle, grip] = [saddleHeight - wheel, { x: hand.x - hips.x, y: hand.y - hips.y }]
  const [rear, front, pedals] = [-52, 178, `${crank.forwards} ${crank.down}`]
  const turn = phase * 360
  const spokes = [0, 60, 120].map((angle) =>
    group({ turn: turn + angle }, stroke(`M${-wheel} 0H${wheel}`, white, 2, 0.7)),
  )
  return [
    group(
      hips,
      ...[rear, front].map((x) =>
        group(
          { x, y: axle },
          ...spokes,
          stroke(ring(0, 0, wheel - 10), white, 4),
          stroke(ring(0, 0, wheel - 4), iron, 9),
        ),
      ),
      stroke(`M2 22L12 52M148 42L140 ${grip.y + 6}L${grip.x + 8} ${grip.y + 3}`, iron, 7),
      stroke(
        `M12 52L${rear} ${axle}L${pedals}ZL148 42L${pedals}M148 42L${front} ${axle}`,
        '#FFC53D',
        8,
      ),
      stroke('M-18 22H22', iron, 10),
      group(
        { x: crank.forwards, y: crank.down, turn },
        shape(ring(0, 0, 15), iron),
        stroke(`M${-crank.radius} 0H${crank.radius}`, iron, 6),
      ),
    ),
  ]
}
