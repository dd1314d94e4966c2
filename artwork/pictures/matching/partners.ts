import { confetti } from '../../festive'
import { icon, picture, spot } from '../../kinds'
import { grey, ink, pastels, red, slate, white } from '../../palette'
import { box, circle, group, inside, shape, stroke, symbol, text, type Part } from '../../parts'
import { person } from '../../people'
import { athlete } from '../../poses'

const roundButton = (name: string, color: string, fill: string) =>
  picture(128, 128, circle(64, 64, 64, { fill }), symbol(name, { x: 64, y: 65, size: 62, color }))

/** Somebody's card, around the origin. */
const card = (seed: string, ground: number, place: Parameters<typeof group>[0]): Part =>
  group(
    place,
    box(-145, -190, 290, 380, { fill: white, radius: 36, lifted: true }),
    inside(
      -133,
      -178,
      266,
      356,
      26,
      box(-133, -178, 266, 356, { fill: pastels[ground] }),
      person(seed, { x: -170, y: -160, size: 340 }),
    ),
  )

const hearts = (color: string, opacity: number, places: number[][]) =>
  places.map(([x, y, size, turn]) => symbol('ph:heart-fill', { x, y, size, turn, color, opacity }))

const steps = [
  ['ph:identification-card-duotone', '完善资料'],
  ['ph:heart-duotone', '互相喜欢'],
  ['ph:sneaker-move-duotone', '一起打卡'],
]

/** Partner matching. */
export default {
  'sorvek/3.7.8/cancel.png': roundButton('ph:x-bold', slate, white),
  'sorvek/3.7.8/cancel1.png': roundButton('ph:x-bold', white, 'night'),
  'sorvek/3.7.8/like.png': roundButton('ph:heart-fill', red, white),
  'sorvek/3.7.8/like1.png': roundButton('ph:heart-fill', white, 'red'),
  'sorvek/3.7.8/address.png': icon('ph:map-pin-fill', { size: 32, color: white }),
  'sorvek/3.7.8/more.png': picture(
    60,
    60,
    circle(30, 30, 30, { fill: white }),
    symbol('ph:arrow-up-bold', { x: 30, y: 30, size: 32, color: ink }),
  ),
  'sorvek/3.7.8/boy.png': icon('ph:gender-male-bold', { size: 32, color: white }),
  'sorvek/3.7.8/girl.png': icon('ph:gender-female-bold', { size: 32, color: white }),
  'sorvek/3.7.8/add.png': icon('ph:plus-bold', { size: 48, color: grey }),
  'sorvek/3.7.8/edit.png': icon('ph:note-pencil', { size: 48, color: ink }),
  'sorvek/3.7.8/empty.png': spot('emoji:love-letter', { size: 320 }),
  'sorvek/3.7.8/mine.png': picture(
    132,
    88,
    box(4, 8, 170, 72, { fill: 'button', radius: 36, border: white, borderWidth: 4 }),
    symbol('ph:user-fill', { x: 42, y: 44, size: 32 }),
    text('我的', 66, 54, { size: 27 }),
  ),
  'sorvek/3.7.8/dz_index.png': picture(380, 480, card('搭子', 3, { x: 196, y: 236, turn: 9 })),
  'sorvek/3.7.8/dz_tip.png': picture(
    620,
    140,
    ...steps.flatMap(([name, words], step) => [
      circle(110 + step * 200, 46, 42, { fill: 'rose' }),
      symbol(name, { x: 110 + step * 200, y: 46, size: 46, color: red }),
      text(words, 110 + step * 200, 126, { size: 24, color: slate, bold: false, align: 'middle' }),
    ]),
    ...[210, 410].map((x) => symbol('ph:caret-right-bold', { x, y: 46, size: 26, color: grey })),
  ),
  'sorvek/3.7.8/empty1.png': picture(
    690,
    1232,
    ...[300, 220, 140].map((radius) => circle(345, 470, radius, { fill: red, opacity: 0.04 })),
    card('跑友', 0, { x: 270, y: 470, turn: -12, scale: 0.62 }),
    card('瑜伽', 1, { x: 420, y: 470, turn: 12, scale: 0.62 }),
    symbol('emoji:magnifying-glass-tilted-left', { x: 440, y: 590, size: 130, lifted: true }),
    text('附近的搭子都看完了', 345, 900, { size: 36, color: ink, align: 'middle' }),
    text('新朋友正在路上，晚点再来看看吧', 345, 956, {
      size: 26,
      color: grey,
      bold: false,
      align: 'middle',
    }),
  ),
  'sorvek/3.7.8/my_bg.png': picture(
    750,
    520,
    box(0, 0, 750, 520, { fill: 'dawn' }),
    ...hearts(white, 0.45, [
      [620, 250, 170, 16],
      [490, 150, 64, -14],
    ]),
  ),
  'sorvek/3.7.8/match_bg.png': picture(
    750,
    1624,
    box(0, 0, 750, 1624, { fill: 'red' }),
    ...[560, 420, 290].map((radius) => circle(375, 730, radius, { fill: white, opacity: 0.06 })),
    ...hearts(white, 0.2, [
      [96, 560, 90, -18],
      [660, 860, 120, 14],
      [110, 1380, 150, -10],
      [640, 1470, 70, 20],
    ]),
    confetti(750, 380, 22),
  ),
  'sorvek/3.7.8/space_bg.png': picture(
    750,
    520,
    box(0, 0, 750, 520, { fill: 'sunset' }),
    circle(400, 280, 130, { fill: white, opacity: 0.16 }),
    circle(400, 280, 84, { fill: '#FFEFC2' }),
    shape('M0 270Q140 190 300 290T750 250V520H0Z', '#D9607A'),
    shape('M0 350Q300 300 750 340V520H0Z', '#A04468'),
    stroke('M0 372Q300 322 750 362', white, 3, 0.2),
    athlete('jog', { x: 330, y: 330, scale: 0.36 }),
    athlete('jog', { x: 450, y: 330, scale: 0.38, sex: 'm', phase: 0.5, top: '#FFC53D' }),
  ),
}
