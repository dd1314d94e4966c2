import { icon, picture } from '../../kinds'
import { grey, line, red, white } from '../../palette'
import { box, circle, stroke, symbol, type Part } from '../../parts'

/** Why the app wants a permission: its sign above a card that shows what it is for. */
const reason = (sign: string, ...onCard: Part[]) =>
  picture(
    320,
    260,
    circle(160, 136, 118, { fill: 'rose' }),
    box(56, 96, 208, 132, { fill: white, radius: 28, lifted: true }),
    ...onCard,
    symbol(sign, { x: 160, y: 92, size: 124, color: red, lifted: true }),
    symbol('emoji:sparkles', { x: 276, y: 60, size: 40 }),
  )

const photos = (['sky', 'peach', 'mint'] as const).map((fill, index) =>
  box(78 + index * 57, 162, 50, 48, { fill, radius: 10 }),
)

const waves = [8, 16, 28, 14, 34, 20, 30, 12, 24, 16, 8].map((height, index) =>
  stroke(`M${85 + index * 15} ${188 - height / 2}v${height}`, index < 7 ? '#F3A3B0' : line, 7),
)

export default {
  'sorvek/3.8.0/camera.png': reason('ph:camera-fill', ...photos),
  'sorvek/3.8.0/album.png': reason('ph:images-fill', ...photos),
  'sorvek/3.8.0/microphone.png': reason('ph:microphone-fill', ...waves),
  'sorvek/3.8.0/motion.png': reason('ph:sneaker-move-fill', ...waves),
  'sorvek/3.8.0/fitness.png': reason('ph:heartbeat-fill', ...waves),
  // The tile that adds a picture
  'sorvek/community/up.png': icon('ph:camera-plus', { color: grey, size: 56 }),
}
