import { white } from '../../palette'
import { box, circle, flat, shape, stroke, symbol, type Part } from '../../parts'
import { pick } from '../../seed'
import { athlete, chance, inTurn, type Canvas, type Motif } from './motif'

/** The sky, what is far, nearer and nearest, and the sun or moon. */
const lights = [
  { sky: 'sky', far: '#B5D3EA', mid: '#8FC7A4', near: '#55A574', sun: '#FFF8DC' },
  { sky: 'sunset', far: '#D9607A', mid: '#A04468', near: '#66305A', sun: '#FFEFC2' },
  { sky: 'blue', far: '#A9CDF7', mid: '#5FAE8E', near: '#35866B', sun: '#FFFBE8' },
  { sky: 'peach', far: '#F2C3AC', mid: '#E2A06F', near: '#B9764F', sun: '#FFB26B' },
  { sky: 'violet', far: '#8A72E8', mid: '#5F4BBE', near: '#3D3088', sun: '#FFE3EF' },
  { sky: 'mint', far: '#B4DCCB', mid: '#86C39B', near: '#5BA36F', sun: '#FFE9A8' },
  { sky: 'cream', far: '#EBD3B0', mid: '#B9C784', near: '#7FA35E', sun: '#FFC46B' },
]
const night = { sky: 'night', far: '#3A4260', mid: '#2B3350', near: '#1C2238', sun: '#FFF4D6' }
type Light = typeof night

const times = (count: number) => Array.from({ length: count }, (_, place) => place)

function sky({ seed, w, h }: Canvas, light: Light): Part[] {
  const [x, y] = [w * pick(`sun of ${seed}`, [0.22, 0.3, 0.72, 0.8]), h * 0.24]
  const spot = (name: string) => [
    w * chance(`${name} x ${seed}`),
    h * 0.4 * chance(`${name} ${seed}`),
  ]
  const cloud = ([left, top]: number[]) =>
    shape(
      `M${left - 90} ${top + 60}a26 26 0 0 1 22 -40a42 42 0 0 1 80 -10a32 32 0 0 1 44 50Z`,
      '#FFFFFF77',
    )
  const star = ([left, top]: number[]) => circle(left, top, 2.5, { fill: '#FFFFFFCC' })
  return [
    box(0, 0, w, h, { fill: light.sky }),
    circle(x, y, w * 0.13, { fill: '#FFFFFF33' }),
    circle(x, y, w * 0.08, { fill: light.sun }),
    ...(light === night
      ? times(46).map((n) => star(spot(`star ${n}`)))
      : times(3).map((n) => cloud(spot(`cloud ${n}`)))),
  ]
}

/** What stands on the horizon, which lies at `y`. */
type Horizon = (canvas: Canvas, light: Light, y: number) => Part[]

const mountains: Horizon = ({ seed, w, h }, { far, mid }, y) =>
  [far, mid].map((color, row) => {
    const ridge = times(7).map((n) => {
      const rise = (n % 2 === row ? 0.2 : 0.07) + chance(`peak ${row} ${n} ${seed}`) * 0.11
      return `${(w * n) / 6} ${y - h * rise * (row ? 0.6 : 1.1)}`
    })
    return shape(`M0 ${y}L${ridge.join('L')}V${y}Z`, color)
  })

const skyline: Horizon = ({ seed, w, h }, { far, mid, sun }, y) =>
  [far, mid].flatMap((color, row) =>
    times(10).flatMap((n) => {
      const tall = h * (0.06 + chance(`house ${row} ${n} ${seed}`) * (row ? 0.2 : 0.34))
      const left = (w * (n - row * 0.4)) / 9.4
      const windows = times(row ? Math.floor(tall / 26) * 3 - 3 : 0)
        .filter((at) => chance(`window ${n} ${at} ${seed}`) > 0.45)
        .map((at) =>
          box(left + 12 + (at % 3) * 17, y - tall + 16 + Math.floor(at / 3) * 26, 9, 12, {
            fill: sun,
          }),
        )
      return [box(left, y - tall, w / 11, tall, { fill: color }), ...windows]
    }),
  )

const woods: Horizon = ({ seed, w, h }, { far, mid, near }, y) => [
  shape(
    `M0 ${y - h * 0.1}Q${w * 0.3} ${y - h * 0.26} ${w * 0.6} ${y - h * 0.12}T${w} ${y - h * 0.14}V${y}H0Z`,
    far,
  ),
  ...times(7).flatMap((n) => {
    const [x, size] = [(w * (n + 0.3)) / 6.6, 40 + chance(`tree ${n} ${seed}`) * 36]
    return [
      flat(x, y - size * 1.6, size * 0.85, size * 1.15, mid),
      stroke(`M${x} ${y}V${y - size * 1.5}m0 ${size * 0.5}l${size * 0.3} ${-size * 0.3}`, near, 6),
    ]
  }),
]

const water = ({ seed, w, h }: Canvas, light: Light, y: number): Part[] => [
  box(0, y, w, h - y, { fill: light.sky }),
  box(0, y, w, h - y, { fill: light.mid, opacity: 0.45 }),
  ...times(16).map((n) => {
    const [x, down] = [w * 0.9 * chance(`wave ${n} ${seed}`), y + 14 + (n * (h - y - 20)) / 16]
    return stroke(`M${x} ${down}h${40 + n * 5}`, '#FFFFFF55', 4)
  }),
]

/** Somebody in front of a horizon. */
const outing =
  (
    horizons: Horizon[],
    ground: (canvas: Canvas, light: Light) => Part[],
    who: (canvas: Canvas) => Part,
  ): Motif =>
  (canvas) => {
    const { seed, w, h } = canvas
    const light = inTurn(seed, lights, 2)
    return [
      ...sky(canvas, light),
      ...inTurn(seed, horizons)(canvas, light, h * 0.7),
      box(0, h * 0.7 - 1, w, h * 0.3 + 1, { fill: light.near }),
      ...ground(canvas, light),
      who(canvas),
    ]
  }

const road = ({ w, h }: Canvas): Part[] => [
  box(0, h * 0.79, w, h * 0.17, { fill: '#FFFFFF44' }),
  ...times(5).map((n) => stroke(`M${(w * n) / 4.5 + 20} ${h * 0.92}h80`, '#FFFFFF99', 6)),
]

const meadow = ({ seed, w, h }: Canvas, { sun }: Light): Part[] => [
  flat(w / 2, h * 0.9, w * 0.36, h * 0.045, '#FFFFFF33'),
  ...times(26).map((n) =>
    circle(w * chance(`bloom ${n} ${seed}`), h * (0.73 + n / 100), 3 + n / 8, {
      fill: n % 2 ? white : sun,
    }),
  ),
]

/** A horizon over water, with a boat. */
const shore =
  (horizons: Horizon[], choices: Light[]): Motif =>
  (canvas) => {
    const { seed, w, h } = canvas
    const light = inTurn(seed, choices)
    const x = w * pick(`boat of ${seed}`, [0.36, 0.62])
    return [
      ...sky(canvas, light),
      ...inTurn(seed, horizons)(canvas, light, h * 0.66),
      ...water(canvas, light, h * 0.66),
      shape(`M${x - 60} ${h * 0.8}h120l-22 24h-76Z`, light.near),
      shape(`M${x - 6} ${h * 0.8 - 8}v-104l-46 104ZM${x + 2} ${h * 0.8 - 8}v-130l56 130Z`, white),
    ]
  }

const camp: Motif = (canvas) => {
  const { seed, w, h } = canvas
  const light = inTurn(seed, [lights[1], night, lights[2], night])
  return [
    ...sky(canvas, light),
    ...mountains(canvas, light, h * 0.68),
    box(0, h * 0.68 - 1, w, h * 0.33, { fill: light.near }),
    symbol('emoji:evergreen-tree', { x: w * 0.86, y: h * 0.62, size: w * 0.28 }),
    symbol('emoji:tent', { x: w * 0.42, y: h * 0.66, size: w * 0.46 }),
    flat(w * 0.72, h * 0.88, w * 0.14, h * 0.03, '#FFB26B55'),
    symbol('emoji:fire', { x: w * 0.72, y: h * 0.83, size: w * 0.13 }),
  ]
}

const strolling = (canvas: Canvas) => athlete(canvas, 'jog', { phase: 0.02, size: 0.5 })

export const outdoors: Record<string, Motif> = {
  run: outing([woods, skyline, mountains], road, (canvas) =>
    athlete(canvas, 'jog', { phase: inTurn(canvas.seed, [0.375, 0.875]) }),
  ),
  ride: outing([mountains, woods], road, (canvas) => athlete(canvas, 'cycling', { size: 0.52 })),
  walk: outing([woods], road, strolling),
  hike: outing([mountains], meadow, (canvas) => athlete(canvas, 'arm-wave', { size: 0.46 })),
  yoga: outing([woods, mountains, woods, skyline, mountains], meadow, (canvas) =>
    athlete(canvas, inTurn(canvas.seed, ['warrior', 'side-bend', 'tree'] as const), {
      phase: 0.3,
      size: 0.52,
      isBarefoot: true,
    }),
  ),
  view: shore([mountains, woods, mountains], lights),
  city: shore([skyline], [night, lights[1], lights[4]]),
  camp,
}
