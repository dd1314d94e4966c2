import { silver, white } from '../palette'
import { box, group, shape, stroke, type Part } from '../parts'
import { crank } from './exercises'
import { radians } from './skeleton'

/** A point of the picture, and how near it is to the viewer. */
export interface Spot {
  x: number
  y: number
  depth: number
}

const iron = '#3A4052'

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
