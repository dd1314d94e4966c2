import { picture, type Recipe } from '../../kinds'
import { white } from '../../palette'
import { box, circle, group, inside, shape, symbol, text, type Part } from '../../parts'

const rim = '#FFD27A'
const lacquer = '#C10A2B'

/** Letters of gold with a dark edge, centred. */
const golden =
  (words: string, x: number, y: number, size: number): Part =>
  () =>
    `<linearGradient id="golden" x2="0" y2="1"><stop offset="0.2" stop-color="#FFFBE6"/>
      <stop offset="1" stop-color="#FFC23D"/></linearGradient>
    <text x="${x}" y="${y}" font-family="Noto Sans CJK SC" font-weight="900" font-size="${size}"
      text-anchor="middle" letter-spacing="4" fill="url(#golden)" stroke="#9C0620"
      stroke-width="${size * 0.2}" stroke-linejoin="round" paint-order="stroke">${words}</text>`

/** Light that falls from the middle to all sides. */
const rays = (x: number, y: number, length: number): Part =>
  group(
    { x, y, opacity: 0.1 },
    ...Array.from({ length: 12 }, (_, index) =>
      group(
        { turn: index * 30 },
        shape(`M0 0L${-length * 0.13} ${-length}H${length * 0.13}Z`, white),
      ),
    ),
  )

/** Paper snippets, always the same ones. */
const confetti = (width: number, height: number, count: number): Part =>
  group(
    {},
    ...Array.from({ length: count }, (_, index) => {
      const [x, y] = [(index * 0.618) % 1, (index * 0.414 + 0.1) % 1]
      const fill = ['#FFE08A', '#FF8FA3', white, '#FFB14A'][index % 4]!
      return box(x * width, y * height, 16, 9, { fill, radius: 3, turn: index * 47, opacity: 0.9 })
    }),
  )

/** The lamps around a stage, every second one lit. */
function lamps(width: number, height: number, edge: number): Part {
  const middle = edge / 2
  const across = Math.round((width - 120) / 46)
  const down = Math.round((height - 120) / 46)
  const along = (count: number, length: number) =>
    Array.from({ length: count + 1 }, (_, index) => 60 + ((length - 120) * index) / count)
  const places = [
    ...along(across, width).flatMap((x) => [
      [x, middle],
      [x, height - middle],
    ]),
    ...along(down, height).flatMap((y) => [
      [middle, y],
      [width - middle, y],
    ]),
  ]
  return group(
    {},
    ...places.map(([x, y], index) =>
      circle(x!, y!, 6, { fill: Math.floor(index / 2) % 2 ? '#FF9D2E' : '#FFFBE6' }),
    ),
  )
}

const edge = 26
const stage = (width: number, height: number, lightY: number, ...parts: Part[]): Recipe =>
  picture(
    width,
    height,
    box(0, 0, width, height, { fill: rim, radius: 60 }),
    lamps(width, height, edge),
    inside(
      edge,
      edge,
      width - edge * 2,
      height - edge * 2,
      40,
      box(0, 0, width, height, { fill: 'red' }),
      rays(width / 2, lightY, height),
      ...parts,
    ),
  )

const button = (words: string): Recipe =>
  picture(
    420,
    120,
    box(0, 10, 420, 110, { fill: '#E07A12', radius: 55 }),
    box(0, 0, 420, 110, { fill: '#FFD15C', radius: 55 }),
    box(14, 8, 392, 46, { fill: white, radius: 23, opacity: 0.4 }),
    text(words, 210, 73, { size: 46, color: '#B20A28', align: 'middle', spacing: 4 }),
  )

/** The draw that welcomes a new user. */
export default {
  'sorvek/draw/title.png': picture(
    690,
    210,
    confetti(690, 200, 22),
    symbol('emoji:party-popper', { x: 84, y: 140, size: 110 }),
    symbol('emoji:party-popper', { x: 606, y: 140, size: 110, mirror: true }),
    golden('新人幸运抽奖', 345, 112, 72),
    box(205, 142, 280, 50, { fill: lacquer, radius: 25, border: rim }),
    text('注册有礼 送你一次', 345, 176, { size: 26, color: '#FFF3D0', align: 'middle' }),
  ),
  'sorvek/draw/stage.png': stage(
    650,
    760,
    374,
    box(edge, 246, 598, 252, { fill: '#8E0520', opacity: 0.45 }),
  ),
  'sorvek/draw/button.png': button('立即抽奖'),
  'sorvek/draw/won.png': picture(
    690,
    210,
    confetti(690, 200, 22),
    golden('恭喜您中奖啦', 345, 140, 76),
  ),
  'sorvek/draw/award.png': stage(
    600,
    640,
    240,
    confetti(600, 420, 18),
    circle(300, 236, 162, { fill: white, opacity: 0.2 }),
    circle(300, 236, 140, { fill: 'cream', lifted: true }),
  ),
} satisfies Record<string, Recipe>
