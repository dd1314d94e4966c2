import { picture } from '../../kinds'
import { white } from '../../palette'
import { box, circle, symbol } from '../../parts'

export default {
  'sorvek/3.7.16/base_bg.png': picture(
    600,
    260,
    box(0, 0, 600, 260, { fill: 'blush' }),
    circle(490, 70, 130, { fill: white, opacity: 0.35 }),
    symbol('emoji:straight-ruler', { x: 430, y: 100, size: 84, lifted: true }),
    symbol('emoji:woman-lifting-weights', { x: 508, y: 98, size: 124, lifted: true }),
  ),
}
