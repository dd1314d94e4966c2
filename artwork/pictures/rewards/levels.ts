import { rays } from '../../festive'
import { badge, picture, type Recipe } from '../../kinds'
import { brown, white } from '../../palette'
import { box, circle, shape, stroke, symbol, text } from '../../parts'

const tag = (words: string, fill: string, color = white) =>
  picture(
    120,
    40,
    box(0, 0, 120, 40, { fill, radius: 20 }),
    text(words, 60, 28, { size: 22, color, align: 'middle' }),
  )

const medal = (place: number, face: string, rim: string) =>
  picture(
    64,
    72,
    shape('M16 40L10 70L24 64L32 50L40 64L54 70L48 40Z', rim),
    circle(32, 30, 26, { fill: face, border: rim, borderWidth: 4 }),
    text(String(place), 32, 41, { size: 30, align: 'middle' }),
  )

const rights = {
  sign: 'calendar-check',
  scratch: 'ticket',
  store: 'storefront',
  badge: 'medal',
  birthday: 'cake',
  event: 'flag-banner',
  trial: 'barbell',
  service: 'headset',
  gift: 'gift',
}

/** Levels, their rights, and the city's ranking. */
export default {
  'sorvek/level/header.png': picture(
    750,
    560,
    box(0, 0, 750, 560, { fill: 'red' }),
    rays(375, 560, 700),
    shape('M0 500Q375 600 750 500V560H0Z', '#F8F8F8'),
  ),
  'sorvek/level/line.png': picture(
    750,
    60,
    stroke('M0 4Q375 76 750 4', white, 2, 0.45),
    ...[110, 640].map((x) => circle(x, 22, 6, { fill: white, opacity: 0.7 })),
    circle(375, 40, 16, { fill: white, opacity: 0.3 }),
    circle(375, 40, 9, { fill: white }),
  ),
  'sorvek/level/swiperbg.png': picture(
    690,
    260,
    box(0, 0, 690, 260, { fill: 'gold' }),
    circle(580, 120, 170, { fill: white, opacity: 0.22 }),
    circle(580, 120, 112, { fill: white, opacity: 0.3 }),
    symbol('emoji:crown', { x: 580, y: 116, size: 150, turn: 12, lifted: true }),
    symbol('ph:sparkle-fill', { x: 480, y: 48, size: 30 }),
  ),
  'sorvek/level/mylevel0.png': tag('我的等级', 'red'),
  'sorvek/level/mylevel1.png': tag('已达成', brown),
  'sorvek/level/mylevel2.png': tag('未解锁', white, brown),
  'sorvek/level/rank1.png': medal(1, '#FFC233', '#E59A00'),
  'sorvek/level/rank2.png': medal(2, '#B9C4D6', '#8E9CB5'),
  'sorvek/level/rank3.png': medal(3, '#E9A876', '#C67F48'),
  ...Object.fromEntries(
    Object.entries(rights).map(([right, name]) => [
      `world/rights/${right}.png`,
      badge(`ph:${name}-fill`, { size: 88, color: brown, ground: 'cream', round: true }),
    ]),
  ),
} satisfies Record<string, Recipe>
