import { icon, picture, spot } from '../../kinds'
import { red, white } from '../../palette'
import { box, circle, symbol } from '../../parts'

export default {
  'sorvek/live/bg.png': picture(
    750,
    640,
    box(0, 0, 750, 640, { fill: 'dawn' }),
    circle(660, 70, 210, { fill: white, opacity: 0.22 }),
    circle(40, 250, 130, { fill: white, opacity: 0.16 }),
  ),
  'sorvek/live/logo.png': picture(
    40,
    40,
    box(0, 0, 40, 40, { fill: 'red', radius: 13 }),
    symbol('ph:video-camera-fill', { x: 20, y: 20, size: 25 }),
  ),
  'sorvek/live/live.png': icon('ph:waveform-bold', { color: white, size: 28 }),
  'sorvek/live/flower.png': icon('emoji:tulip', { size: 44 }),
  'sorvek/live/gift.png': icon('emoji:wrapped-gift', { size: 52 }),
  'sorvek/live/face.png': icon('emoji:smiling-face-with-heart-eyes', { size: 48 }),
  'sorvek/live/heart.png': picture(
    64,
    64,
    circle(32, 32, 32, { fill: white }),
    symbol('ph:heart-fill', { x: 32, y: 33, size: 36, color: red }),
  ),
  'sorvek/live/empty.png': spot('emoji:television', { size: 320 }),
}
