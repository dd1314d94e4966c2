import { icon, picture } from '../../kinds'
import { grey, ink, red, slate, white } from '../../palette'
import { box, circle, shape, symbol } from '../../parts'

const wave = (top: number, opacity: number) =>
  shape(`M0 ${top}q125-56 250 0t250 0t250-24V640H0z`, white, opacity)

export default {
  // A home
  'sorvek/3.7.7/home_bg.png': picture(
    750,
    640,
    box(0, 0, 750, 640, { fill: 'rose' }),
    circle(660, 110, 170, { fill: white, opacity: 0.3 }),
    symbol('ph:paper-plane-tilt-fill', { x: 656, y: 140, size: 84, turn: 10, opacity: 0.9 }),
    wave(350, 0.22),
    wave(420, 0.22),
  ),
  'sorvek/3.7.7/add.png': picture(
    112,
    112,
    circle(56, 56, 56, { fill: 'button' }),
    symbol('ph:plus-bold', { x: 56, y: 56, size: 52 }),
  ),
  'sorvek/3.7.7/addGz.png': icon('ph:plus-bold', { color: red, size: 32 }),
  'sorvek/3.7.7/pl.png': icon('ph:chat-circle-dots', { color: slate, size: 44 }),
  'sorvek/3.7.7/select.png': icon('ph:check-bold', { color: red, size: 40 }),

  // Writing a mood note
  'sorvek/3.7.7/imgs.png': icon('ph:images', { color: grey, size: 56 }),
  'sorvek/3.7.7/emo.png': icon('ph:smiley', { color: ink, size: 52 }),
  'sorvek/3.7.7/down.png': icon('ph:caret-down-bold', { color: slate, size: 24 }),
  'static/cha.png': picture(
    40,
    40,
    circle(20, 20, 20, { fill: ink, opacity: 0.6 }),
    symbol('ph:x-bold', { x: 20, y: 20, size: 22 }),
  ),
}
