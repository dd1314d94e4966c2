import { picture, type Recipe } from '../kinds'
import { red } from '../palette'
import { box, circle, group, stroke, symbol } from '../parts'
import { pick } from '../seed'

const block = 86

function blocksOf(seed: string) {
  const grid = Array.from({ length: 12 }, (_, place) => (place - 6) * block)
  return grid.flatMap((x) =>
    grid.map((y) => {
      const fill = pick(`${x} ${y} of ${seed}`, ['#E9EBEF', '#E9EBEF', '#EFEBE4', '#D5EBD6'])
      return box(x + 7, y + 7, block - 14, block - 14, { fill, radius: 8 })
    }),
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
