import { badge, icon, picture } from '../../kinds'
import { blue, brown, green, grey, ink, orange, purple, red, slate, white } from '../../palette'
import { box, circle, symbol, text } from '../../parts'

const sport = (name: string, color: string) => badge(name, { size: 72, color, round: true })

/** A post, on its card and on its own page. */
export default {
  'sorvek/3.7.6/share.png': icon('ph:share-fat', { size: 44, color: ink }),
  'sorvek/3.7.6/adress.png': icon('ph:map-pin-fill', { size: 32, color: red }),
  'sorvek/3.7.7/more.png': icon('ph:dots-three-bold', { size: 48, color: slate }),
  'sorvek/community/address.png': icon('ph:map-pin-fill', { size: 32, color: grey }),
  'sorvek/community/moded.png': icon('ph:dots-three-bold', { size: 48, color: ink }),
  'sorvek/3.7.6/play.png': picture(
    88,
    88,
    circle(44, 44, 42, { fill: '#000000', opacity: 0.4 }),
    symbol('ph:play-fill', { x: 45, y: 44, size: 42 }),
  ),
  'sorvek/3.7.13/label.png': picture(
    84,
    32,
    box(0, 0, 84, 32, { fill: 'gold', radius: 8 }),
    symbol('ph:seal-check-fill', { x: 19, y: 16, size: 22, color: brown }),
    text('教练', 34, 23.5, { size: 20, color: brown }),
  ),
  'sorvek/3.7.13/class.png': picture(
    120,
    120,
    circle(60, 60, 59, { fill: white }),
    circle(60, 60, 54, { fill: 'button' }),
    symbol('ph:barbell-fill', { x: 60, y: 43, size: 44 }),
    text('约课', 60, 91, { size: 24, align: 'middle' }),
  ),

  'sorvek/community/run.png': sport('ph:person-simple-run-bold', orange),
  'sorvek/community/walk.png': sport('ph:person-simple-hike-bold', green),
  'sorvek/community/mapicon1.png': sport('ph:person-simple-bike-bold', blue),
  'sorvek/community/runj.png': sport('ph:sneaker-move-fill', purple),
}
