import { colors } from '../../../src/styles/tokens'
import { backdrop, badge, icon, picture, spot } from '../../kinds'
import {
  blue,
  brown,
  gold,
  green,
  ink,
  orange,
  purple,
  red,
  teal,
  white,
  type Ground,
} from '../../palette'
import { box, circle, group, shape, stroke, symbol, type Part } from '../../parts'

/** A colour that thins out from the top down. */
const fade = (fill: string, width: number, height: number): Part[] =>
  Array.from({ length: height / 4 }, (_, row) =>
    box(0, row * 4, width, 4, { fill, opacity: 1 - ((row + 1) * 4) / height }),
  )

const glow = (x: number, y: number, radius: number, fill: string, opacity: number): Part[] =>
  Array.from({ length: 40 }, (_, ring) => circle(x, y, radius * (1 - ring / 40), { fill, opacity }))

/** The top of a card of figures. */
const figures = (tint: string, emoji: string) =>
  picture(224, 160, ...fade(tint, 224, 160), symbol(`emoji:${emoji}`, { x: 176, y: 46, size: 52 }))

const shortcut = (name: string, color: string) => badge(`ph:${name}-fill`, { size: 84, color })
const row = (name: string, color: string) => icon(`ph:${name}-duotone`, { size: 44, color })

const membership = (name: string, fill: Ground) =>
  picture(
    36,
    36,
    circle(18, 18, 18, { fill }),
    symbol(`ph:${name}-fill`, { x: 18, y: 18, size: 22, color: white }),
  )

const tile = (emoji: string, place: Parameters<typeof group>[0]) =>
  group(
    place,
    box(-130, -130, 260, 260, { fill: white, radius: 56, lifted: true }),
    symbol(`emoji:${emoji}`, { x: 0, y: 0, size: 170 }),
  )

/** The mine tab and the pages behind it. */
export default {
  'sorvek/3.8.20/mine_bg.png': picture(
    750,
    720,
    box(0, 0, 750, 720, { fill: colors.page }),
    ...fade('#FFD6DC', 750, 720),
    ...glow(720, 60, 420, '#FFE3C2', 0.028),
    // The bend of a running track.
    ...[0, 1, 2].map((lane) =>
      stroke(
        `M${330 + lane * 64} -20Q${390 + lane * 56} ${300 - lane * 56} 780 ${330 - lane * 64}`,
        white,
        2,
        0.45,
      ),
    ),
  ),
  'sorvek/3.5.1/set.png': icon('ph:gear-six', { size: 48, color: ink }),
  'sorvek/3.5.1/scan.png': icon('ph:scan', { size: 48, color: ink }),
  'sorvek/3.6.6/vip2.png': membership('crown', 'sunset'),
  'sorvek/3.6.6/vip1.png': membership('sparkle', 'violet'),
  'sorvek/3.7.8/matchVip.png': membership('heart', 'pink'),
  'sorvek/3.8.7/mine3.png': icon('ph:medal-fill', { size: 32, color: gold }),
  'sorvek/3.8.7/sign.png': icon('ph:calendar-check-fill', { size: 30, color: brown }),
  'sorvek/mine/tab/energy.png': picture(
    702,
    148,
    box(0, 0, 702, 148, { fill: 'night' }),
    ...glow(68, 74, 130, colors.goldLight, 0.007),
    shape('M470 0H560L490 148H400Z', white, 0.04),
    shape('M584 0H612L542 148H514Z', white, 0.04),
    circle(68, 74, 36, { fill: 'gold' }),
    symbol('ph:lightning-fill', { x: 68, y: 74, size: 42, color: orange }),
  ),
  'sorvek/mine/tab/orders.png': shortcut('receipt', red),
  'sorvek/mine/tab/packages.png': shortcut('barbell', blue),
  'sorvek/mine/tab/wallet.png': shortcut('wallet', gold),
  'sorvek/mine/tab/coupons.png': shortcut('ticket', orange),
  'sorvek/mine/tab/prizes.png': shortcut('gift', purple),
  'sorvek/mine/tab/lessons.png': figures(colors.primarySoft, 'flexed-biceps'),
  'sorvek/mine/tab/sport.png': figures('#DFEBFF', 'running-shoe'),
  'sorvek/mine/tab/diet.png': figures('#DCF4E6', 'green-salad'),
  'sorvek/mine/tab/records.png': row('clipboard-text', orange),
  'sorvek/mine/tab/coaches.png': row('users', blue),
  'sorvek/mine/tab/safety.png': row('shield-check', green),
  'sorvek/mine/tab/help.png': row('question', teal),
  'sorvek/3.7.13/index6.png': picture(
    1308,
    600,
    box(0, 0, 1308, 600, { fill: 'peach' }),
    circle(654, 620, 560, { fill: white, opacity: 0.35 }),
    circle(654, 620, 380, { fill: white, opacity: 0.45 }),
    tile('wrapped-gift', { x: 310, y: 340, turn: -9 }),
    tile('sports-medal', { x: 998, y: 340, turn: 9 }),
    tile('high-voltage', { x: 654, y: 300, scale: 1.35 }),
  ),

  // The own homepage, until it has a cover
  'sorvek-miniapp/coach/bg.png': picture(
    750,
    600,
    box(0, 0, 750, 600, { fill: 'red' }),
    ...glow(470, 250, 340, '#FFC9A3', 0.03),
    shape('M0 380L150 250L300 360L470 270L750 420V600H0Z', colors.primaryDark, 0.6),
    shape('M0 470L230 360L420 450L620 330L750 400V600H0Z', colors.night, 0.45),
  ),

  'sorvek/mine/lessonTotals.png': picture(
    702,
    260,
    ...backdrop({ width: 702, height: 260, ground: 'red' }),
    symbol('ph:barbell-fill', {
      x: 620,
      y: 170,
      size: 220,
      color: white,
      opacity: 0.16,
      turn: -30,
    }),
  ),
  'sorvek/mine/doorLessons.png': badge('ph:house-line-fill', { size: 96, color: orange }),
  'sorvek/mine/gymLessons.png': badge('ph:barbell-fill', { size: 96, color: blue }),

  'sorvek/empty/follows.png': spot('emoji:handshake', { size: 320 }),
  'sorvek/empty/fans.png': spot('emoji:sparkling-heart', { size: 320 }),
  'sorvek/empty/coaches.png': spot('figure:lifting', { size: 320 }),
  'sorvek/empty/trainings.png': spot('emoji:memo', { size: 320 }),
}
