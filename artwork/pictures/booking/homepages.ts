import { picture, spot } from '../../kinds'
import { brown, silver, mist, white } from '../../palette'
import { box, circle, stroke, symbol, text } from '../../parts'

/** A glow in the level's colour with its emblem; the page's own ground shows through. */
const header = (glow: string, emblem: string) =>
  picture(
    750,
    640,
    ...Array.from({ length: 60 }, (_, ring) =>
      circle(660, 40, 590 - ring * 9, { fill: glow, opacity: 0.012 }),
    ),
    ...[0, 1, 2].map((i) =>
      stroke(
        `M${330 + i * 70} -20Q${400 + i * 60} ${300 - i * 50} 780 ${380 - i * 70}`,
        white,
        1.5,
        0.14,
      ),
    ),
    symbol(emblem, { x: 640, y: 270, size: 190, opacity: 0.14, turn: 14 }),
  )

export default {
  'sorvek/3.8.2/rz.png': header('#65A1FF', 'ph:seal-check-fill'),
  'sorvek/3.8.2/qy.png': header('#FCA04B', 'ph:medal-fill'),
  'sorvek/3.8.2/j1.png': header('#C9853C', 'ph:shield-star-fill'),
  'sorvek/3.8.2/j2.png': header('#C2477F', 'ph:trophy-fill'),
  'sorvek/3.8.2/j3.png': header('#6C5CF2', 'ph:crown-fill'),
  'sorvek/3.8.2/vip.png': picture(
    68,
    34,
    box(0, 0, 68, 34, { fill: 'gold', radius: 17 }),
    text('VIP', 34, 25, { size: 22, color: brown, align: 'middle' }),
  ),
  'sorvek/3.8.2/homeCover.png': picture(
    750,
    680,
    box(0, 0, 750, 680, { fill: 'blue' }),
    circle(690, 110, 250, { fill: white, opacity: 0.1 }),
    circle(690, 110, 160, { fill: white, opacity: 0.1 }),
    // The lanes of a running track.
    ...[0, 1, 2, 3].map((lane) =>
      stroke(
        `M-40 ${520 + lane * 70}Q420 ${470 + lane * 70} 800 ${180 + lane * 90}`,
        white,
        44,
        0.16,
      ),
    ),
  ),
  'sorvek/3.8.2/courseLogo.png': picture(
    360,
    280,
    circle(200, 170, 150, { fill: white, opacity: 0.18 }),
    circle(200, 170, 108, { fill: white, opacity: 0.22 }),
    symbol('emoji:flexed-biceps', { x: 200, y: 150, size: 170, lifted: true }),
    symbol('emoji:stopwatch', { x: 56, y: 170, size: 76, turn: -14 }),
    symbol('emoji:sparkles', { x: 318, y: 70, size: 56 }),
  ),
  'sorvek/live/emptyImg.png': picture(
    96,
    96,
    box(0, 0, 96, 96, { fill: mist }),
    symbol('ph:detective-fill', { x: 48, y: 48, size: 58, color: silver }),
  ),
  'sorvek/empty/hidden.png': spot('emoji:see-no-evil-monkey', { size: 320 }),
  'sorvek/empty/homePosts.png': spot('emoji:camera', { size: 320 }),
  'sorvek/empty/gallery.png': spot('emoji:framed-picture', { size: 320 }),
}
