import { colors } from '../../../src/styles/tokens'
import { icon, picture, type Recipe } from '../../kinds'
import { gold, white } from '../../palette'
import { box, circle, symbol } from '../../parts'

export default {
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
