import { picture, type Recipe } from '../kinds'
import { blue, green, grey, orange, purple, red, white, type Ground } from '../palette'
import { box, circle, flat, group, shape, stroke, symbol, type Part } from '../parts'
import { pick } from '../seed'

/** A training room in the gym's own colours: with weights, or a studio for yoga and dance. */
export function gym(seed: string): Recipe {
  const [wall, floor, accent] = pick(`colours of ${seed}`, [
    ['#F3E9E2', '#C99F7C', red],
    ['#E3EAF3', '#8E9BB0', blue],
    ['#2F3547', '#1D2130', orange],
    ['#E4F0E8', '#A9B99F', green],
    ['#EFE6F6', '#A995BE', purple],
  ] as const)
  const mirrored = pick(`side of ${seed}`, [true, false])
  const room = group(
    {},
    box(0, 0, 960, 450, { fill: wall }),
    box(0, 450, 960, 190, { fill: floor }),
    box(0, 442, 960, 12, { fill: white, opacity: 0.5 }),
    ...[70, 250].map((x) => windowTo(x, pick(`sky of ${seed}`, ['sky', 'sunset', 'blue']))),
    ...pick(`use of ${seed}`, [weights, studio])(accent),
    symbol('emoji:potted-plant', { x: 432, y: 400, size: 130 }),
  )
  return picture(960, 640, () =>
    mirrored ? `<g transform="translate(960) scale(-1 1)">${room()}</g>` : room(),
  )
}

const weights = (accent: string): Part[] => [
  box(500, 70, 390, 16, { fill: accent, radius: 8 }),
  rack(520, accent),
  ball(120, accent),
  mat(250, accent),
]

const studio = (accent: string): Part[] => [
  box(510, 60, 400, 340, { fill: white, radius: 12, opacity: 0.55 }),
  shape('M560 400L700 60H760L620 400Z', white, 0.5),
  shape('M690 400L830 60H850L710 400Z', white, 0.5),
  stroke('M500 250H920', '#C08A5A', 12),
  stroke('M560 250V290M860 250V290', '#C08A5A', 8),
  ...[30, 330, 630].map((x) => mat(x, accent)),
  symbol('emoji:woman-in-lotus-position', { x: 782, y: 478, size: 190 }),
]

const mat = (x: number, accent: string): Part =>
  group(
    { x },
    shape('M0 600L56 530H270L300 600Z', accent, 0.85),
    shape('M14 590L60 538H70L26 590Z', white, 0.35),
  )

const windowTo = (x: number, sky: Ground): Part =>
  group(
    { x, y: 60 },
    box(0, 0, 156, 270, { fill: white, radius: 14 }),
    box(10, 10, 136, 250, { fill: sky, radius: 8 }),
    ...[
      [18, 120],
      [54, 70],
      [92, 140],
    ].map(([left, height]) =>
      box(left!, 260 - height!, 32, height!, { fill: white, opacity: 0.45, radius: 3 }),
    ),
    box(74, 10, 8, 250, { fill: white }),
  )

const rack = (x: number, accent: string): Part =>
  group(
    { x, y: 130 },
    stroke('M40 380V0M310 380V0M20 380H60M290 380H330', '#5B6478', 16),
    ...[60, 190].map((y) => barbell(175, y, accent)),
    ...[0, 1, 2, 3].map((i) =>
      group(
        { x: 84 + i * 62, y: 330 },
        stroke('M0 0H26', grey, 8),
        box(-8, -18, 14, 36, { fill: '#3A4052', radius: 5 }),
        box(20, -18, 14, 36, { fill: '#3A4052', radius: 5 }),
      ),
    ),
    stroke('M48 356H302', '#5B6478', 10),
  )

const barbell = (x: number, y: number, accent: string): Part =>
  group(
    { x, y },
    stroke('M-200 0H200', '#B9BEC8', 9),
    ...[-1, 1].flatMap((side) => [
      box(side * 168 - 10, -54, 20, 108, { fill: accent, radius: 7 }),
      box(side * 190 - 7, -38, 14, 76, { fill: '#3A4052', radius: 6 }),
    ]),
  )

const ball = (x: number, accent: string): Part =>
  group(
    {},
    flat(x, 548, 80, 10, '#000000', 0.12),
    circle(x, 470, 78, { fill: accent }),
    circle(x - 24, 444, 24, { fill: white, opacity: 0.3 }),
  )
