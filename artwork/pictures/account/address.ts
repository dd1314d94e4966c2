import { picture, spot } from '../../kinds'
import { red, white } from '../../palette'
import { box, circle, group, stroke, symbol } from '../../parts'

export default {
  // Why the app wants to know where it is
  'sorvek/3.8.0/location.png': picture(
    320,
    260,
    circle(160, 136, 118, { fill: 'rose' }),
    group(
      {},
      box(56, 96, 208, 132, { fill: white, radius: 28, lifted: true }),
      stroke('M78 200C110 150 150 214 190 168S236 140 246 126', '#F3C3CB', 8),
      stroke('M80 130H130M96 176V212M204 190H244', '#E9ECF1', 8),
    ),
    symbol('ph:map-pin-fill', { x: 160, y: 96, size: 128, color: red, lifted: true }),
    symbol('emoji:sparkles', { x: 276, y: 60, size: 40 }),
  ),
  'sorvek/empty/address.png': spot('emoji:house-with-garden', { size: 320 }),
}
