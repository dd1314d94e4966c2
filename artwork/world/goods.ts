import { picture } from '../kinds'
import { white } from '../palette'
import { box, circle, flat, group, symbol, type Part } from '../parts'
import { dyes, wares } from './wares'

export type Ware = keyof typeof wares
export type Colour = keyof typeof dyes

/** A thing on its shadow; `x` and `y` are where it stands. */
export const ware = (name: Ware, colour: Colour, place: Parameters<typeof group>[0]): Part =>
  group(
    place,
    ...[150, 120, 90].map((width) => flat(0, 0, width, width / 8, dyes[colour].dark, 0.07)),
    ...wares[name](dyes[colour]),
  )

const named = <Name extends string>(table: Record<Name, unknown>, word: string, other: Name) =>
  Object.hasOwn(table, word) ? (word as Name) : other

/** `kettlebell-orange` on a plinth before a wall of its colour, `kettlebell-orange-close` near by. */
export function goodsPhoto(seed: string) {
  const [first, second, view] = seed.split('-')
  const name = named(wares, first, 'bottle')
  const colour = named(dyes, second, 'red')
  const { wall, light } = dyes[colour]
  const backdrop = [
    box(0, 0, 750, 750, { fill: wall }),
    circle(375, 350, 270, { fill: white, opacity: 0.55 }),
  ]
  if (view === 'close') {
    return picture(
      750,
      750,
      ...backdrop,
      ware(name, colour, { x: 330, y: 760, scale: 2, turn: 10 }),
    )
  }
  return picture(
    750,
    750,
    ...backdrop,
    box(0, 560, 750, 190, { fill: light, opacity: 0.3 }),
    flat(375, 664, 290, 48, light, 0.45),
    flat(375, 648, 270, 46, wall),
    box(105, 606, 540, 42, { fill: wall }),
    flat(375, 606, 270, 46, white),
    symbol('ph:star-four-fill', { x: 640, y: 170, size: 48 }),
    symbol('ph:star-four-fill', { x: 96, y: 440, size: 30 }),
    ware(name, colour, { x: 375, y: 610, scale: 1.2 }),
  )
}
