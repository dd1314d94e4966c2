import { confetti } from '../../festive'
import { badge, icon, picture, spot, type Recipe } from '../../kinds'
import { blue, gold, green, orange, pink, purple, red, silver, teal, white } from '../../palette'
import { box, circle, flat, group, shape, stroke, symbol, text, type Part } from '../../parts'

/** Energy: a coin of gold with a flash. */
const coin = (x: number, y: number, size: number, turn = 0): Part =>
  group(
    { x, y, turn, scale: size / 100 },
    circle(0, 3, 47, { fill: '#E8820C' }),
    circle(0, -1, 47, { fill: '#FFC933' }),
    circle(0, -1, 37, { fill: '#FFA412' }),
    stroke('M-36-20A41 41 0 0 1-12-41', white, 4, 0.7),
    symbol('ph:lightning-fill', { x: 0, y: -1, size: 52, color: '#FFFBE6' }),
  )

const sparkle = (x: number, y: number, size: number, color = white) =>
  symbol('ph:sparkle-fill', { x, y, size, color })

const onDisc = (name: string, fill: string, size = 64) =>
  badge(name, { size, color: white, ground: fill, round: true })

/** A way to a game or page: a thing, and its name on a ribbon. */
const entry = (emoji: string, words: string) =>
  picture(
    190,
    64,
    box(14, 6, 176, 52, { fill: 'cream', radius: 26 }),
    symbol(`emoji:${emoji}`, { x: 32, y: 30, size: 54, turn: -8 }),
    text(words, 118, 41, { size: 24, color: '#9A5B13', align: 'middle' }),
  )

const taskIcons: Record<number, [string, string]> = {
  1: ['person-simple-run-bold', red],
  2: ['person-simple-hike-bold', green],
  3: ['person-simple-bike-bold', blue],
  4: ['video-camera-fill', purple],
  5: ['barbell-fill', orange],
  7: ['bowl-food-fill', green],
  8: ['chat-circle-dots-fill', blue],
  10: ['footprints-fill', teal],
  15: ['paper-plane-tilt-fill', gold],
  17: ['users-fill', pink],
  18: ['play-circle-fill', purple],
  19: ['barbell-fill', red],
}

/** The energy centre. */
export default {
  'sorvek/power/weekpw.png': picture(64, 64, coin(32, 32, 64)),
  'sorvek/power/signed.png': onDisc('ph:check-bold', red),
  'sorvek/power/experience.png': onDisc('ph:star-fill', blue),
  'sorvek/power/active.png': onDisc('ph:fire-fill', pink),
  'sorvek/power/hero.png': picture(
    300,
    280,
    circle(150, 140, 132, { fill: white, opacity: 0.3 }),
    circle(150, 140, 104, { fill: white, opacity: 0.4 }),
    flat(150, 252, 72, 10, red, 0.1),
    coin(150, 138, 176, 10),
    coin(40, 206, 62, -20),
    coin(256, 222, 46, 24),
    sparkle(44, 62, 38),
    sparkle(270, 140, 24, gold),
  ),
  'sorvek/power/scratch_entry.png': picture(
    130,
    124,
    symbol('emoji:wrapped-gift', { x: 64, y: 48, size: 88, turn: -16, lifted: true }),
    sparkle(112, 18, 26, gold),
    box(8, 80, 114, 40, { fill: 'red', radius: 20, border: white }),
    text('刮刮乐', 65, 109, { size: 24, align: 'middle', spacing: 2 }),
  ),
  'sorvek/power/lottery_entry.png': entry('slot-machine', '幸运抽奖'),
  'sorvek/power/calendar_entry.png': entry('spiral-calendar', '签到日历'),
  'sorvek/power/spark.png': picture(
    70,
    70,
    circle(35, 35, 26, { fill: '#FFD15C', opacity: 0.35 }),
    shape('M35 4Q39 31 66 35Q39 39 35 66Q31 39 4 35Q31 31 35 4Z', '#FFB400'),
    shape('M35 17Q37 33 53 35Q37 37 35 53Q33 37 17 35Q33 33 35 17Z', white),
  ),
  'sorvek/power/node_on.png': icon('ph:seal-check-fill', { size: 40, color: red }),
  'sorvek/power/node.png': icon('ph:seal-fill', { size: 40, color: silver }),
  'sorvek/power/received.png': picture(
    96,
    96,
    circle(48, 48, 44, { fill: white, opacity: 0.88, border: red, borderWidth: 3 }),
    circle(48, 48, 38, { fill: 'none', border: red, borderWidth: 1 }),
    group(
      { x: 48, y: 48, turn: -18 },
      text('已领取', 0, 8, { size: 22, color: red, align: 'middle' }),
    ),
  ),
  'sorvek/power/welcome.png': spot('emoji:wrapped-gift', { size: 96, ground: 'cream' }),
  'sorvek/power/sign_in.png': picture(
    560,
    300,
    confetti(560, 280, 20),
    circle(280, 160, 128, { fill: '#FFD15C', opacity: 0.22 }),
    symbol('emoji:spiral-calendar', { x: 270, y: 150, size: 200, turn: -8, lifted: true }),
    coin(372, 216, 100, 14),
    coin(160, 226, 56, -20),
  ),
  ...Object.fromEntries(
    Object.entries(taskIcons).map(([type, [name, color]]) => [
      `sorvek/power/task${type}.png`,
      badge(`ph:${name}`, { size: 84, color }),
    ]),
  ),
} satisfies Record<string, Recipe>
