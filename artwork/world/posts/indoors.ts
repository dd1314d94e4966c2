import { blue, green, orange, purple, red, white } from '../../palette'
import { box, circle, flat, shape, stroke, symbol } from '../../parts'
import { athlete, inTurn, isWoman, type Motif } from './motif'

const lift: Motif = (canvas) => {
  const { seed, w, h } = canvas
  const [wall, floor, accent] = inTurn(seed, [
    ['#E3EAF3', '#8E9BB0', blue],
    ['#F3E9E2', '#C99F7C', red],
    ['#4A5164', '#2B3040', orange],
    ['#E4F0E8', '#A9B99F', green],
    ['#EFE6F6', '#A995BE', purple],
  ])
  const barbell = (y: number) => [
    stroke(`M${w * 0.1} ${y}H${w * 0.9}`, '#B9BEC8', 9),
    ...[0.14, 0.83].map((x) => box(w * x, y - 56, w * 0.03, 112, { fill: accent, radius: 8 })),
  ]
  return [
    box(0, 0, w, h, { fill: wall }),
    box(0, h * 0.1, w, 18, { fill: accent }),
    circle(w / 2, h * 0.46, w * 0.26, { fill: white, opacity: 0.3 }),
    box(0, h * 0.76, w, h * 0.24, { fill: floor }),
    stroke(`M${w * 0.22} ${h * 0.8}V${h * 0.2}H${w * 0.78}V${h * 0.8}`, '#6B7488', 16),
    ...barbell(h * 0.44),
    athlete(canvas, inTurn(seed, ['press', 'swing', 'curl'] as const), { floor: 0.92 }),
  ]
}

const swim: Motif = ({ seed, w, h }) => [
  box(0, 0, w, h, { fill: inTurn(seed, ['teal', 'blue']) }),
  ...[0.08, 0.3, 0.72, 0.93].flatMap((y) =>
    Array.from({ length: 26 }, (_, n) =>
      circle((w * (n + 0.5)) / 26, h * y, 13, { fill: n % 6 < 3 ? white : red }),
    ),
  ),
  ...[0.19, 0.83].map((y) =>
    stroke(`M20 ${h * y}${'q30 -16 60 0t60 0'.repeat(6)}`, white, 5, 0.35),
  ),
  flat(w / 2, h * 0.58, w * 0.34, h * 0.07, white, 0.3),
  symbol(`emoji:${isWoman(seed) ? 'woman' : 'man'}-swimming-medium-light`, {
    x: w / 2,
    y: h * 0.47,
    size: w * 0.5,
  }),
]

/** A court from above, with what is played on it. */
const ball: Motif = ({ seed, w, h }) => {
  const [floor, zone, thing] = seed.includes('basket')
    ? ['#E2A06F', '#D9604A', 'basketball']
    : [
        ...inTurn(seed, [
          ['#3E9B72', '#2F8560'],
          ['#4F86D9', '#3F71BE'],
        ]),
        'badminton',
      ]
  return [
    box(0, 0, w, h, { fill: floor }),
    shape(`M${w * 0.1} ${h * 0.08}H${w * 0.9}V${h * 0.32}H${w * 0.1}Z`, zone),
    stroke(
      `M${w * 0.1} ${h}V${h * 0.08}H${w * 0.9}V${h}M${w * 0.1} ${h * 0.32}H${w * 0.9}M${w * 0.1} ${h * 0.78}H${w * 0.9}M${w / 2} ${h * 0.32}V${h}`,
      white,
      8,
      0.8,
    ),
    symbol(`emoji:${thing}`, { x: w * 0.48, y: h * 0.52, size: w * 0.48, turn: -8, lifted: true }),
    symbol('emoji:running-shoe', {
      x: w * 0.76,
      y: h * 0.8,
      size: w * 0.22,
      turn: 14,
      lifted: true,
    }),
  ]
}

export const indoors: Record<string, Motif> = { lift, swim, ball }
