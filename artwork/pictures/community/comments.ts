import { badge, icon, picture, spot } from '../../kinds'
import { lottie, type Layer } from '../../lottie'
import { gold, grey, ink, pink, red } from '../../palette'
import { box } from '../../parts'

// prettier-ignore
const heart: Layer['shape'] = [
  [[0, -14], [4, -9], [-4, -9]],
  [[-26, -7], [0, -17], [0, 16]],
  [[0, 24], [-5, -2], [5, -2]],
  [[26, -7], [0, 16], [0, -17]],
]

const sparks = Array.from({ length: 8 }, (_, i): Layer => {
  const at = (radius: number) => [Math.cos, Math.sin].map((of) => radius * of((i * Math.PI) / 4))
  return {
    shape: 8,
    color: i % 2 ? gold : pink,
    position: { 4: at(20), 16: at(52) },
    scale: { 3: [0, 0], 8: [100, 100], 20: [0, 0] },
  }
})

export default {
  'sorvek/community/gz1.png': icon('ph:heart-fill', { color: red, size: 36 }),
  'sorvek/community/gz2.png': icon('ph:heart', { color: grey, size: 36 }),
  'sorvek/community/dz.png': icon('ph:heart', { color: ink, size: 44 }),
  'sorvek/community/pl.png': icon('ph:chat-circle-dots', { color: ink, size: 44 }),
  'sorvek/community/del.png': icon('ph:x', { color: grey, size: 44 }),
  'sorvek/community/avatar.png': badge('ph:user-fill', { color: grey, size: 68, round: true }),
  'sorvek/empty/noapllay.png': spot('emoji:couch-and-lamp', { size: 232 }),
  'sorvek/model/modelbg.png': picture(590, 300, box(0, 0, 590, 300, { fill: 'blush' })),
  // The heart takes half of it, and leaves the rest to the sparks.
  'sorvek/json/dianzan/likeAnimation.json': lottie(
    { size: 120, frames: 24 },
    {
      shape: 84,
      color: pink,
      line: { 0: 30, 12: 1 },
      scale: { 0: [10, 10], 12: [100, 100] },
      opacity: { 6: 70, 13: 0 },
    },
    ...sparks,
    {
      shape: heart,
      color: red,
      scale: { 0: [40, 40], 8: [126, 126], 14: [92, 92], 19: [100, 100] },
    },
  ),
}
