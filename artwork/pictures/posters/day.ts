import { colors } from '../../../src/styles/tokens'
import { mark } from '../../brand'
import { bothSides, type Exercise } from '../../clips/exercises'
import { badge, icon, picture } from '../../kinds'
import { red, white } from '../../palette'
import { box, circle, shape, stroke, symbol, type Part } from '../../parts'
import { athlete } from '../../poses'

const rowIcon = (name: string) => icon(`ph:${name}-fill`, { size: 68, color: white })

/** A ring that is closed by `part`, anticlockwise from the top. */
function ring(radius: number, part: number, color: string, opacity: number): Part[] {
  const [x, y, angle] = [208, 240, part * 2 * Math.PI]
  const end = `${x - radius * Math.sin(angle)} ${y - radius * Math.cos(angle)}`
  const arc = `A${radius} ${radius} 0 ${Number(part > 0.5)} 0`
  return [
    stroke(
      `M${x} ${y - radius}A${radius} ${radius} 0 1 0 ${x + 0.1} ${y - radius}`,
      white,
      28,
      0.1,
    ),
    stroke(`M${x} ${y - radius}${arc} ${end}`, color, 28, opacity),
  ]
}

const halo = (x: number, y: number, radius: number) => [
  circle(x, y, radius, { fill: white, opacity: 0.1 }),
  circle(x, y, radius * 0.74, { fill: white, opacity: 0.12 }),
]

const walk: Exercise = {
  seconds: 1,
  view: 8,
  anchor: 'hips',
  poses: bothSides({
    lean: 6,
    leftLeg: [26, 12],
    rightLeg: [-14, -26],
    leftArm: [-24, -4],
    rightArm: [22, 84],
  }),
}

/** The day's poster. Its pictures reach past the right edge, so their subject keeps left. */
export default {
  'sorvek/share/img6.png': picture(
    416,
    428,
    ...ring(168, 0.46, white, 0.26),
    ...ring(131, 0.56, white, 0.4),
    ...ring(94, 0.7, colors.goldLight, 1),
    symbol('ph:fire-fill', { x: 208, y: 238, size: 100 }),
  ),
  'sorvek/share/new/12.png': picture(
    291,
    328,
    ...halo(145, 182, 145),
    athlete('jog', { x: 130, y: 318, scale: 0.72, phase: 0.4 }),
  ),
  'sorvek/share/new/13.png': picture(
    218,
    400,
    circle(150, 96, 52, { fill: colors.goldLight }),
    shape('M0 380L84 150L130 236L170 130L218 230V380Z', white, 0.18),
    box(44, 170, 44, 84, { fill: colors.goldLight, radius: 18, turn: 6 }),
    stroke('M158 222L184 376', white, 5),
    athlete(walk, { x: 94, y: 380, scale: 0.66, sex: 'm' }),
  ),
  'sorvek/share/new/14.png': picture(
    334,
    334,
    ...halo(160, 176, 156),
    athlete('press', { x: 150, y: 324, scale: 0.58, phase: 0.5 }),
  ),
  'sorvek/share/new/15.png': picture(
    320,
    346,
    ...halo(158, 186, 156),
    box(16, 316, 246, 22, { fill: colors.night, radius: 11 }),
    stroke('M246 322L226 176H190', colors.night, 11),
    box(204, 142, 50, 24, { fill: colors.goldLight, radius: 7, turn: -24 }),
    athlete('jog', { x: 116, y: 314, scale: 0.66, phase: 0.4, sex: 'm' }),
  ),
  'sorvek/share/new/16.png': picture(
    320,
    342,
    ...halo(158, 184, 156),
    athlete('cycling', { x: 104, y: 318, scale: 0.58, phase: 0.2 }),
  ),
  'sorvek/share/logo.png': picture(
    76,
    76,
    box(0, 0, 76, 76, { fill: white, radius: 18 }),
    mark(38, 38, 48, red),
  ),

  'sorvek/share/img1.png': rowIcon('person-simple-run'),
  'sorvek/share/img2.png': rowIcon('person-simple-bike'),
  'sorvek/share/img3.png': rowIcon('person-simple-hike'),
  'sorvek/share/img4.png': rowIcon('sneaker-move'),
  'sorvek/share/new/img7.png': rowIcon('fire'),
  'sorvek/share/new/img8.png': rowIcon('barbell'),
  'sorvek/3.8.1/power.png': rowIcon('barbell'),
  'sorvek/3.8.1/clock.png': rowIcon('clock'),
  'sorvek/share/download.png': badge('ph:download-simple-bold', {
    size: 104,
    ground: 'blue',
    color: white,
    round: true,
  }),
}
