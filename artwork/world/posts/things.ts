import { gold, pastels, pink, white } from '../../palette'
import { box, circle, stroke, symbol } from '../../parts'
import { pick } from '../../seed'
import { plate } from '../food'
import { chance, inTurn, type Motif } from './motif'

const mains =
  'cut-of-meat green-salad bento-box curry-rice sandwich shallow-pan-of-food sushi steaming-bowl poultry-leg pancakes dumpling'.split(
    ' ',
  )
const sides = 'avocado blueberries broccoli egg kiwi-fruit tomato strawberry'.split(' ')

const meal: Motif = ({ seed, w, h }) => {
  const table = inTurn(seed, ['#E8CDB0', '#D9E4DC', '#F2DDD8', '#3B4152', '#DCE8FF'])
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
    ...plate(w * 0.46, h * 0.54, short * 0.33, inTurn(seed, mains)),
    ...plate(w * 0.78, h * 0.22, short * 0.15, inTurn(seed, sides)),
    symbol('emoji:fork-and-knife', { x: w * 0.9, y: h * 0.66, size: short * 0.2 }),
  ]
}

const gear: Motif = ({ seed, w, h }) => {
  const things = inTurn(seed, [
    ['t-shirt', 'shorts', 'cup-with-straw', 'stopwatch'],
    ['running-shoe', 'headphone', 'watch', 'socks'],
    ['gloves', 'stopwatch', 'cup-with-straw', 'banana'],
    ['running-shirt', 'sunglasses', 'running-shoe', 'billed-cap'],
    ['socks', 'lotion-bottle', 'headphone', 'tangerine'],
    ['backpack', 'running-shoe', 'watch', 'banana'],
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

const medal: Motif = ({ seed, w, h }) => [
  box(0, 0, w, h, { fill: inTurn(seed, ['violet', 'red', 'blue', 'night']) }),
  ...[0.42, 0.3].map((radius) => circle(w / 2, h / 2, w * radius, { fill: white, opacity: 0.1 })),
  ...Array.from({ length: 36 }, (_, n) => {
    const [x, y] = [w * 0.94 * chance(`x ${n} ${seed}`), h * 0.94 * chance(`y ${n} ${seed}`)]
    return box(x + 8, y + 8, 22, 10, { fill: [gold, white, pink][n % 3], radius: 3, turn: n * 47 })
  }),
  symbol('emoji:sports-medal', { x: w / 2, y: h / 2, size: w * 0.56, turn: -6, lifted: true }),
]

export const things: Record<string, Motif> = { meal, gear, medal }
