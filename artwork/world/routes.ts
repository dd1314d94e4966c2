import { picture, type Recipe } from '../kinds'
import { green, red, white } from '../palette'
import { box, circle, group, stroke, symbol } from '../parts'
import { pick } from '../seed'

const [width, height] = [690, 454]
const block = 86

/** Ways along the streets, in blocks from the middle. */
const ways = [
  'M-3 1V-1H-1V-2H2V0H3V1H1V2H-2',
  'M-2 2V0H-3V-1H0V-2H3V0H2V1H0',
  'M3 1H1V2H-2V1H-3V-1H-1V-2H1V-1H3V0',
  'M-3 -1H-1V1H0V-2H2V-1H3V1H1V2',
]

function blocksOf(seed: string) {
  const grid = Array.from({ length: 12 }, (_, place) => (place - 6) * block)
  return grid.flatMap((x) =>
    grid.map((y) => {
      const fill = pick(`${x} ${y} of ${seed}`, ['#E9EBEF', '#E9EBEF', '#EFEBE4', '#D5EBD6'])
      return box(x + 7, y + 7, block - 14, block - 14, { fill, radius: 8 })
    }),
  )
}

/** A workout's way on a map of the town. */
export function route(seed: string): Recipe {
  const corners = [...pick(`way of ${seed}`, ways).matchAll(/([MHV])(-?\d) ?(-?\d)?/g)].reduce(
    (points, [, step, first, second]) => {
      const [x, y] = points.at(-1) ?? [0, 0]
      const to = { M: [+first, +second], H: [+first, y], V: [x, +first] }[step]!
      return [...points, to]
    },
    [] as number[][],
  )
  const points = corners.map(([x, y]) => [x * block, y * block])
  const way = `M${points.join('L')}`
  const end = ([x, y]: number[], fill: string, icon: string) => [
    circle(x, y, 20, { fill, border: white, borderWidth: 5 }),
    symbol(icon, { x, y, size: 20 }),
  ]
  return picture(
    width,
    height,
    box(0, 0, width, height, { fill: '#FBFBFC' }),
    group(
      { x: width / 2, y: height / 2, scale: 0.86, turn: pick(`turn of ${seed}`, [-11, -6, 7, 12]) },
      ...blocksOf(seed),
      stroke('M-520 150C-330 90 -330 300 -60 270S330 300 520 150', '#BFDDF7', 54),
      stroke(way, white, 18),
      stroke(way, red, 10),
      ...end(points[0], green, 'ph:play-fill'),
      ...end(points.at(-1)!, red, 'ph:flag-checkered-fill'),
    ),
  )
}

/** A place on a strip of the map, with a pin in its middle. */
export const pinned = (seed: string): Recipe =>
  picture(
    472,
    200,
    box(0, 0, 472, 200, { fill: '#FBFBFC' }),
    group(
      { x: 236, y: 110, scale: 0.7, turn: pick(`turn of ${seed}`, [-11, -6, 7, 12]) },
      ...blocksOf(seed),
      stroke('M-400 -120C-200 -60 -260 120 -120 260', '#BFDDF7', 46),
      stroke('M-400 0H400M172 -300V300', '#FFE9B8', 18),
    ),
    circle(236, 110, 16, { fill: red, opacity: 0.18 }),
    symbol('ph:map-pin-fill', { x: 236, y: 82, size: 64, color: red, lifted: true }),
  )
