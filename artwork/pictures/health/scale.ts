import { colors } from '../../../src/styles/tokens'
import { badge, picture } from '../../kinds'
import {
  blue,
  gold,
  green,
  ink,
  line,
  mist,
  orange,
  pink,
  purple,
  red,
  silver,
  slate,
  teal,
  white,
} from '../../palette'
import { box, circle, flat, group, inside, stroke, symbol, text } from '../../parts'

/** A body-fat scale from above, 280 wide and 256 high. */
const scale = (display: string, place: Parameters<typeof group>[0]) =>
  group(
    place,
    flat(140, 262, 150, 12, ink, 0.1),
    box(0, 0, 280, 256, { fill: 'paper', radius: 48, border: line, borderWidth: 3 }),
    box(80, 24, 120, 52, { fill: ink, radius: 16 }),
    text(display, 140, 62, { size: 32, align: 'middle' }),
    ...[24, 220].flatMap((x) =>
      [52, 160].map((y) => box(x, y, 36, 64, { fill: silver, radius: 18, opacity: 0.7 })),
    ),
  )

/** The marks of a dial around (240, 240), open at the bottom. */
const ticks = Array.from({ length: 41 }, (_, index) => {
  const angle = ((135 + index * 6.75) * Math.PI) / 180
  const at = (radius: number) =>
    `${240 + radius * Math.cos(angle)} ${240 + radius * Math.sin(angle)}`
  const isMajor = index % 5 === 0
  return stroke(`M${at(isMajor ? 174 : 184)}L${at(196)}`, isMajor ? red : colors.primaryLine, 4)
})

/** A tile of the assessment, with the corner in which its status stands. */
const tile = (ground: string, corner: string, border: string) =>
  picture(
    335,
    184,
    inside(
      0,
      0,
      335,
      184,
      24,
      box(0, 0, 335, 184, { fill: ground }),
      box(243, -24, 116, 70, { fill: corner, radius: 22 }),
    ),
    box(1, 1, 333, 182, { fill: 'none', radius: 23, border }),
  )

/** In the order of the assessment's tiles. The second also stands for the source of health data. */
const indexIcons = [
  ['gauge', red],
  ['heartbeat', pink],
  ['stack', gold],
  ['target', orange],
  ['barbell', purple],
  ['fire', orange],
  ['bone', slate],
  ['drop', blue],
  ['hourglass-medium', teal],
  ['egg', green],
]

export default {
  'sorvek/login/loading.png': picture(
    480,
    480,
    circle(240, 240, 240, { fill: red, opacity: 0.04 }),
    circle(240, 240, 186, { fill: red, opacity: 0.06 }),
    scale('- -', { x: 135, y: 140, scale: 0.75 }),
    circle(240, 258, 40, { fill: 'red' }),
    symbol('ph:bluetooth-bold', { x: 240, y: 258, size: 46, color: white }),
  ),
  'sorvek/login/bg1.png': picture(
    480,
    480,
    circle(240, 240, 240, { fill: 'rose' }),
    circle(240, 240, 214, { fill: white }),
    ...ticks,
    text('kg', 240, 392, { size: 34, color: silver, align: 'middle' }),
  ),
  'sorvek/login/img1.png': picture(
    360,
    80,
    symbol('ph:device-mobile-duotone', { x: 40, y: 40, size: 64, color: slate }),
    ...[92, 110, 128, 232, 250, 268].map((x) => circle(x, 40, 4, { fill: colors.primaryLine })),
    symbol('ph:check-circle-fill', { x: 180, y: 40, size: 60, color: red }),
    box(294, 14, 52, 52, { fill: mist, radius: 12, border: slate, borderWidth: 4 }),
    box(309, 23, 22, 10, { fill: slate, radius: 4 }),
  ),
  'sorvek/login/img2.png': picture(
    360,
    300,
    scale('0.0', { x: 40, y: 10 }),
    symbol('ph:footprints-fill', { x: 180, y: 172, size: 130, color: red, opacity: 0.85 }),
  ),
  'sorvek/login/body.png': picture(
    440,
    440,
    circle(220, 220, 210, { fill: 'mist' }),
    scale('- -', { x: 101, y: 104, scale: 0.85 }),
    symbol('ph:bluetooth-slash-bold', { x: 220, y: 238, size: 76, color: silver }),
    circle(334, 112, 42, { fill: white }),
    symbol('ph:warning-circle-fill', { x: 334, y: 112, size: 88, color: red }),
  ),

  'sorvek/body/bg3.png': picture(750, 620, box(0, 0, 750, 620, { fill: 'dawn' })),
  'sorvek/body/bg1.png': picture(
    690,
    240,
    inside(
      0,
      0,
      690,
      240,
      32,
      box(0, 0, 690, 240, { fill: 'red' }),
      circle(610, 30, 170, { fill: white, opacity: 0.08 }),
      circle(420, 280, 120, { fill: white, opacity: 0.06 }),
    ),
  ),
  'sorvek/body/bg2.png': tile(white, mist, white),
  'sorvek/body/bg4.png': tile(colors.primaryTint, colors.primarySoft, colors.primaryLight),
  ...Object.fromEntries(
    indexIcons.map(([name, color], index) => [
      `sorvek/body/img${index + 1}.png`,
      badge(`ph:${name}-fill`, { size: 80, color }),
    ]),
  ),
}
