import { colors } from '../../../src/styles/tokens'
import { picture, type Recipe } from '../../kinds'
import { lottie, type Corner, type Layer } from '../../lottie'
import { green, ink, orange, slate, white } from '../../palette'
import { box, flat, shape, stroke, symbol, text } from '../../parts'

const polygon = (...points: number[][]) => points.map((at): Corner => [at, [0, 0], [0, 0]])

/** From its stalk at the origin upwards. */
const leaf = (length: number): Corner[] => [
  [
    [0, 0],
    [length * 0.45, -length * 0.3],
    [-length * 0.45, -length * 0.3],
  ],
  [
    [0, -length],
    [-length * 0.3, length * 0.25],
    [length * 0.3, length * 0.25],
  ],
]

/** There and back again, so that a loop has no seam. */
const swing = <Value>(frames: number, from: Value, to: Value) => ({
  0: from,
  [frames / 2]: to,
  [frames]: from,
})

const leaves = lottie(
  { size: 750, height: 730, frames: 300 },
  ...[-300, -170, -40, 130, 260, 340].map((x, place): Layer => {
    const [start, end] = [1 + place * 24, 170 + place * 24]
    return {
      shape: leaf(30 + (place % 3) * 8),
      color: ['#7CC98F', '#FFC46B', '#A9D97C'][place % 3],
      position: { [start]: [x, -360], [end]: [x - 110, 330] },
      turn: { [start]: place * 50, [end]: place * 50 + 320 },
      opacity: { [start]: 0, [start + 25]: 90, [end - 35]: 90, [end]: 0 },
    }
  }),
)

const sunlight = lottie(
  { size: 450, height: 508, frames: 180 },
  ...[280, 200, 124].map((diameter, ring): Layer => ({
    shape: diameter,
    color: '#FFF3C4',
    position: [70, -90],
    opacity: [28, 45, 100][ring],
    scale: swing(180, [100, 100], [112 - ring * 5, 112 - ring * 5]),
  })),
)

const cloud = (x: number, y: number, size: number, drift: number): Layer[] =>
  [
    [-0.8, 0.2, 0.7],
    [-0.25, -0.1, 1.1],
    [0.35, 0.05, 0.9],
    [0.85, 0.25, 0.6],
    [0.1, 0.25, 0.7],
  ].map(([across, down, part]) => {
    const at = [x + across * size, y + down * size]
    return { shape: part * size, color: white, position: swing(480, at, [at[0] + drift, at[1]]) }
  })

const clouds = lottie(
  { size: 750, height: 593, frames: 480 },
  ...cloud(-230, -170, 84, 70),
  ...cloud(290, -50, 62, -60),
  ...cloud(-300, 150, 48, 40),
)

const halo = lottie(
  { size: 380, height: 360, frames: 90 },
  { shape: 290, color: white, opacity: 55, scale: swing(90, [100, 100], [106, 106]) },
  { shape: 250, color: white, scale: { 0: [100, 100], 90: [143, 143] }, opacity: { 0: 80, 90: 0 } },
)

const gliding = { position: swing(90, [-4, 4], [2, -6]), turn: swing(90, 0, -6) }

/** A paper plane on a disc. */
const button = lottie(
  { size: 270, frames: 90 },
  { shape: 252, color: white },
  { shape: 236, color: colors.coral },
  { shape: 192, color: '#FF8A6B', scale: swing(90, [100, 100], [108, 108]) },
  { shape: polygon([62, -52], [-22, 18], [-16, 58]), color: '#FFD9CF', ...gliding },
  { shape: polygon([62, -52], [-66, -2], [-26, 18]), color: white, ...gliding },
  { shape: polygon([62, -52], [-10, 26], [34, 50]), color: white, ...gliding },
)

const mark = lottie(
  { size: 30, height: 18, frames: 60 },
  ...[-7, 5].map((x): Layer => ({
    shape: polygon([x - 3, 6], [x + 4, -6]),
    color: orange,
    line: 4,
    opacity: swing(60, 100, 25),
  })),
)

const sprout = lottie(
  { size: 52, height: 56, frames: 90 },
  { shape: leaf(46), color: green, position: [10, 26], turn: swing(90, -18, -4) },
  { shape: leaf(32), color: '#7CC98F', position: [10, 26], turn: swing(90, -66, -52) },
)

/** Both platforms get the same animation, each under its own name. */
const forBoth = (animations: Record<string, Recipe>) =>
  Object.fromEntries(
    Object.entries(animations).flatMap(([name, recipe]) =>
      ['', '1'].map((platform) => [`sorvek/json/${name}${platform}.json`, recipe]),
    ),
  )

/** The community tab's way to the drift notes. */
export default {
  ...forBoth({
    'luoye/luoye': leaves,
    'guang/guang': sunlight,
    'yun/yun': clouds,
    'guangyun/guangyun': halo,
    'anniu/anniu': button,
    'yezi /yezi': sprout,
  }),
  'sorvek/json/pie/pie.json': mark,
  'sorvek/3.6.6/ddBg.png': picture(
    750,
    1624,
    box(0, 0, 750, 1624, { fill: '#FFF8EA' }),
    ...Array.from({ length: 140 }, (_, row) =>
      box(0, row * 8, 750, 8, { fill: '#B5DFFA', opacity: 1 - row / 140 }),
    ),
    shape('M0 1170Q130 1070 290 1160T750 1110V1300H0Z', '#CBE6D4'),
    shape('M0 1230Q220 1160 420 1215T750 1190V1300H0Z', '#A5D6B4'),
    box(0, 1250, 750, 374, { fill: '#A8DCEB' }),
    ...[
      [60, 1290, 90],
      [470, 1280, 120],
      [250, 1400, 70],
      [560, 1380, 110],
      [90, 1440, 120],
    ].map(([x, y, length]) => stroke(`M${x} ${y}h${length}`, white, 5, 0.6)),
    symbol('emoji:deciduous-tree', { x: 80, y: 1172, size: 150 }),
    symbol('emoji:evergreen-tree', { x: 690, y: 1180, size: 130 }),
    ...[
      [220, 1330, 76, -14],
      [520, 1330, 56, 12],
    ].flatMap(([x, y, size, turn]) => [
      flat(x, y + size * 0.34, size * 0.8, size * 0.16, white, 0.55),
      symbol('emoji:love-letter', { x, y, size, turn }),
    ]),
  ),
  'sorvek/3.6.6/fonts.png': picture(
    560,
    220,
    text('条动动正在漂流', 280, 150, { size: 36, color: ink, align: 'middle', spacing: 2 }),
    text('点一下，遇见同频的人', 280, 202, {
      size: 26,
      color: slate,
      bold: false,
      align: 'middle',
    }),
  ),
}
