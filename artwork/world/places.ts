import { picture, type Recipe } from '../kinds'
import { blue, green, grey, orange, pastels, purple, red, white, type Ground } from '../palette'
import { box, circle, flat, group, shape, stroke, symbol, type Part } from '../parts'
import { named, pick } from '../seed'
import { dishOf, plate } from './food'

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

/** What members photograph. A seed that begins with a motif's name shows it: `run-5`, `meal-2`. */
export function post(seed: string): Recipe {
  const [width, height] = pick(`shape of ${seed}`, [
    [720, 960],
    [720, 720],
    [960, 720],
    [720, 900],
  ] as const)
  return picture(width, height, ...motifs[named(seed, Object.keys(motifs))]!(seed, width, height))
}

type Motif = (seed: string, width: number, height: number) => Part[]

const view =
  (...athletes: string[]): Motif =>
  (seed, w, h) => {
    const [sky, far, near] = pick(`light of ${seed}`, [
      ['sunset', '#C9506B', '#6E2F55'],
      ['sky', '#9CC7A8', '#4E9A6B'],
      ['blue', '#5B9BD8', '#2C5E9E'],
      ['peach', '#E9A98B', '#B56A5A'],
      ['violet', '#6A55C8', '#3A2E82'],
    ] as const)
    const sun = pick(`sun of ${seed}`, [0.25, 0.5, 0.74])
    const who = pick(`who in ${seed}`, athletes)
    const size = Math.min(w, h) * 0.46
    return [
      box(0, 0, w, h, { fill: sky }),
      circle(w * sun, h * 0.34, w * 0.17, { fill: white, opacity: 0.25 }),
      circle(w * sun, h * 0.34, w * 0.11, { fill: '#FFF4D6' }),
      shape(
        `M0 ${h * 0.62}L${w * 0.22} ${h * 0.42}L${w * 0.4} ${h * 0.58}L${w * 0.66} ${h * 0.36}L${w} ${h * 0.64}V${h}H0Z`,
        far,
        0.75,
      ),
      shape(
        `M0 ${h * 0.72}Q${w * 0.3} ${h * 0.58} ${w * 0.62} ${h * 0.7}T${w} ${h * 0.68}V${h}H0Z`,
        near,
      ),
      shape(`M0 ${h * 0.86}Q${w * 0.5} ${h * 0.8} ${w} ${h * 0.87}V${h}H0Z`, white, 0.16),
      symbol('emoji:evergreen-tree', { x: w * 0.12, y: h * 0.64, size: size * 0.62 }),
      symbol('emoji:deciduous-tree', { x: w * 0.9, y: h * 0.62, size: size * 0.5 }),
      symbol(`emoji:${who}`, { x: w * 0.48, y: h * 0.88 - size * 0.44, size }),
    ]
  }

const meal: Motif = (seed, w, h) => {
  const table = pick(`table of ${seed}`, ['#E8CDB0', '#D9E4DC', '#F2DDD8', '#3B4152'])
  const short = Math.min(w, h)
  return [
    box(0, 0, w, h, { fill: table }),
    ...[1, 2, 3, 4, 5].map((i) => stroke(`M0 ${(h * i) / 6}H${w}`, '#000000', 3, 0.05)),
    box(w * 0.08, h * 0.14, w * 0.84, h * 0.72, {
      fill: white,
      opacity: 0.35,
      radius: 30,
      turn: -4,
    }),
    ...plate(w * 0.46, h * 0.54, short * 0.33, dishOf(seed)),
    ...plate(w * 0.82, h * 0.24, short * 0.15, dishOf(`side dish of ${seed}`)),
    symbol('emoji:fork-and-knife', { x: w * 0.9, y: h * 0.66, size: short * 0.2 }),
  ]
}

const gear: Motif = (seed, w, h) => {
  const things = pick(`gear of ${seed}`, [
    ['running-shoe', 'headphone', 'watch', 'banana'],
    ['boxing-glove', 'socks', 'cup-with-straw', 'stopwatch'],
    ['backpack', 'hiking-boot', 'compass', 'sun'],
    ['ping-pong', 't-shirt', 'cup-with-straw', 'sunglasses'],
    ['badminton', 'running-shoe', 'tangerine', 'alarm-clock'],
    ['t-shirt', 'goggles', 'lotion-bottle', 'headphone'],
    ['soccer-ball', 'shorts', 'stopwatch', 'banana'],
  ])
  const short = Math.min(w, h)
  const places = [
    [0.36, 0.34, 0.52, -10],
    [0.76, 0.3, 0.32, 12],
    [0.7, 0.67, 0.38, -6],
    [0.28, 0.74, 0.32, 14],
  ]
  return [
    box(0, 0, w, h, { fill: pick(`ground of ${seed}`, pastels) }),
    circle(w * 0.5, h * 0.5, short * 0.46, { fill: white, opacity: 0.5 }),
    ...things.map((thing, i) => {
      const [x, y, size, turn] = places[i]!
      return symbol(`emoji:${thing}`, {
        x: w * x!,
        y: h * y!,
        size: short * size!,
        turn,
        lifted: true,
      })
    }),
  ]
}

const motifs: Record<string, Motif> = {
  run: view('woman-running-facing-right', 'man-running-facing-right'),
  ride: view('woman-biking', 'man-biking'),
  walk: view('woman-walking-facing-right', 'man-walking-facing-right'),
  yoga: view('woman-in-lotus-position', 'man-in-lotus-position', 'woman-cartwheeling'),
  meal,
  gear,
}
