import { badge, icon, picture, spot, type Recipe } from '../../kinds'
import { blue, gold, green, orange, red, slate, white, type Ground } from '../../palette'
import { box, circle, inside, shape, stroke, symbol, text } from '../../parts'

const metals = {
  gold: ['#FFD75E', gold],
  silver: ['#D5DCE6', '#98A4B5'],
  bronze: ['#F2BC92', '#C9814A'],
}
type Metal = keyof typeof metals

const medal = (place: string, metal: Metal) =>
  picture(
    56,
    56,
    shape('M14 2H26L32 18H22Z', red, 0.7),
    shape('M42 2H30L24 18H34Z', red),
    circle(28, 34, 21, { fill: metals[metal][0] }),
    circle(28, 34, 16, { fill: metals[metal][1] }),
    text(place, 28, 42, { size: 23, align: 'middle' }),
  )

/** Lies over a portrait of 84. */
const frame = (metal: Metal) =>
  picture(
    120,
    120,
    stroke('M17 60a43 43 0 1 0 86 0a43 43 0 1 0 -86 0', metals[metal][0], 5),
    symbol('ph:crown-simple-fill', { x: 93, y: 18, size: 32, color: metals[metal][1], turn: 38 }),
  )

/** Somebody on the way, before a rising ground. */
const outing = (figure: string, ground: Ground) =>
  picture(
    176,
    176,
    inside(
      0,
      0,
      176,
      176,
      24,
      box(0, 0, 176, 176, { fill: ground }),
      circle(146, 30, 46, { fill: white, opacity: 0.16 }),
      shape('M0 150Q80 120 176 140V176H0Z', white, 0.22),
    ),
    symbol(`ph:person-simple-${figure}-fill`, { x: 88, y: 88, size: 104 }),
  )

export default {
  // Days and lists
  'sorvek/sport/duration.png': icon('ph:timer-fill', { color: red, size: 36 }),
  'sorvek/sport/tbzl.png': icon('ph:map-pin-fill', { color: slate, size: 26 }),
  'sorvek/sport/pbj.png': icon('ph:house-line-fill', { color: slate, size: 26 }),
  'sorvek/action/zhanwusj.png': spot('emoji:running-shoe', { size: 320 }),

  // Totals
  'sorvek/sport/allpb.png': outing('run', 'sunset'),
  'sorvek/sport/alltb.png': outing('hike', 'green'),
  'sorvek/sport/allqx.png': outing('bike', 'blue'),

  // Daily targets
  'sorvek/sport/tartb.png': badge('ph:sneaker-move-fill', { color: green, size: 92 }),
  'sorvek/sport/tarqx.png': badge('ph:person-simple-bike-fill', { color: blue, size: 92 }),
  'sorvek/sport/tarpb.png': badge('ph:fire-fill', { color: orange, size: 92 }),

  // The ranking
  'sorvek/sport/ph_one.png': medal('1', 'gold'),
  'sorvek/sport/pa_two.png': medal('2', 'silver'),
  'sorvek/sport/pa_th.png': medal('3', 'bronze'),
  'sorvek/sport/phu_one.png': frame('gold'),
  'sorvek/sport/phu_two.png': frame('silver'),
  'sorvek/sport/phu_th.png': frame('bronze'),
  'sorvek/sport/ydianzan.png': icon('ph:thumbs-up-fill', { color: red, size: 40 }),
} satisfies Record<string, Recipe>
