import { colors } from '../../../src/styles/tokens'
import { icon, picture, spot, type Recipe } from '../../kinds'
import { gold, ink, white } from '../../palette'
import { box, circle, symbol, text } from '../../parts'

/** From the worst lesson to the best. */
const faces = [
  'pouting-face',
  'slightly-frowning-face',
  'neutral-face',
  'smiling-face-with-smiling-eyes',
  'star-struck',
]

const face = (name: string, size: number, opacity = 1) =>
  picture(size, size, symbol(`emoji:${name}`, { x: size / 2, y: size / 2, size, opacity }))

const headline = (words: string) => picture(400, 64, text(words, 0, 48, { size: 44, color: ink }))

export default {
  ...Object.fromEntries(
    faces.flatMap((name, place) => [
      [`sorvek-miniapp/orderStatu/face${place}.png`, face(name, 120)],
      [`sorvek-miniapp/orderStatu/inface${place}.png`, face(name, 84, 0.35)],
    ]),
  ),
  'sorvek-miniapp/orderStatu/person.png': spot('figure:lifting', {
    size: 220,
    ground: 'paper',
  }),
  'sorvek-miniapp/orderStatu/title.png': headline('这节课感觉怎么样'),
  'sorvek-miniapp/orderStatu/seeview.png': headline('感谢你的评价'),
  'sorvek/empty/order.png': spot('emoji:clipboard', { size: 320 }),
  'sorvek/3.5.1/rate.png': icon('ph:star-fill', { size: 76, color: colors.star }),
  'sorvek/3.5.1/rate1.png': icon('ph:star-fill', { size: 76, color: colors.edge }),
  'sorvek/3.5.1/eval_bg.png': picture(
    750,
    420,
    box(0, 0, 750, 420, { fill: 'blush' }),
    circle(40, 20, 150, { fill: white, opacity: 0.3 }),
    circle(730, 190, 110, { fill: white, opacity: 0.3 }),
    symbol('ph:sparkle-fill', { x: 96, y: 96, size: 30, color: gold, opacity: 0.6 }),
    symbol('ph:sparkle-fill', { x: 610, y: 104, size: 22, color: gold, opacity: 0.6 }),
  ),
} satisfies Record<string, Recipe>
