/** What the games of luck are decorated with. */
import { picture, type Recipe } from './kinds'
import { white } from './palette'
import { box, circle, group, inside, shape, text, type Part } from './parts'

export const rim = '#FFD27A'
export const lacquer = '#C10A2B'

/** Letters of gold with a dark edge, centred. */
export const golden =
  (words: string, x: number, y: number, size: number): Part =>
  () =>
    `<linearGradient id="golden" x2="0" y2="1"><stop offset="0.2" stop-color="#FFFBE6"/>
      <stop offset="1" stop-color="#FFC23D"/></linearGradient>
    <text x="${x}" y="${y}" font-family="Noto Sans CJK SC" font-weight="900" font-size="${size}"
      text-anchor="middle" letter-spacing="4" fill="url(#golden)" stroke="#9C0620"
      stroke-width="${size * 0.2}" stroke-linejoin="round" paint-order="stroke">${words}</text>`

/** Light that falls from the middle to all sides. */
export const rays = (x: number, y: number, length: number): Part =>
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
export const confetti = (width: number, height: number, count: number): Part =>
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

export const edge = 26
export const stage = (width: number, height: number, lightY: number, ...parts: Part[]): Recipe =>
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

export const button = (
  words: string,
  [face, side, ink] = ['#FFD15C', '#E07A12', '#B20A28'],
): Recipe =>
  picture(
    420,
    120,
    box(0, 10, 420, 110, { fill: side, radius: 55 }),
    box(0, 0, 420, 110, { fill: face, radius: 55 }),
    box(14, 8, 392, 46, { fill: white, radius: 23, opacity: 0.4 }),
    text(words, 210, 73, { size: 46, color: ink, align: 'middle', spacing: 4 }),
  )
