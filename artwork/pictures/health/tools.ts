import { colors } from '../../../src/styles/tokens'
import { badge, icon, picture } from '../../kinds'
import {
  blue,
  gold,
  green,
  ink,
  orange,
  pink,
  purple,
  red,
  silver,
  slate,
  teal,
  white,
} from '../../palette'
import { box, circle, flat, group, shape, stroke, symbol, text, type Part } from '../../parts'
import { athlete } from '../../poses'

const tool = (glyph: string, color: string) => badge(`ph:${glyph}`, { size: 112, color })

const arrow = (path: string, color: string) => picture(18, 24, stroke(path, color, 3.5))

/** A dial around the status of a figure, filled by as many quarters as the risk is high. */
function dial(quarters: number, color: string) {
  const ticks = Array.from({ length: 36 }, (_, tick) =>
    group(
      { x: 316, y: 316, turn: -135 + (tick * 270) / 35 },
      stroke('M0-212v-34', tick < quarters * 9 ? color : colors.line, 12),
    ),
  )
  return picture(632, 632, circle(316, 316, 182, { fill: color, opacity: 0.05 }), ...ticks)
}

/** The body profile's picture, with two pixels a unit. */
const stage = (...people: Part[]) =>
  picture(
    1292,
    1000,
    group(
      { scale: 2 },
      circle(323, 256, 212, { fill: 'rose', opacity: 0.55 }),
      circle(323, 256, 150, { fill: white, opacity: 0.55 }),
      symbol('ph:sparkle-fill', { x: 122, y: 130, size: 30, color: colors.goldLight }),
      symbol('ph:sparkle-fill', { x: 530, y: 180, size: 22, color: colors.primaryLine }),
      flat(323, 460, 170, 14, ink, 0.08),
      ...people,
    ),
  )

const standing = (sex: 'f' | 'm', x = 323) =>
  athlete(
    { seconds: 1, view: 80, poses: [{ legs: [0, 0, 6], arms: [0, 0, 36, -42] }] },
    { x, y: 458, scale: 0.98, sex, top: sex === 'f' ? red : blue },
  )
const running = (sex: 'f' | 'm') =>
  athlete('jog', { x: 323, y: 458, scale: 1, phase: 0.375, sex, top: sex === 'f' ? red : blue })

/** The tool kit, the body report, the body profile and the BMI page. */
export default {
  'sorvek/3.6.5/tool.png': tool('timer-fill', red),
  'sorvek/3.7.12/tool1.png': tool('gauge-fill', blue),
  'sorvek/3.7.12/tool2.png': tool('person-fill', teal),
  'sorvek/3.7.12/tool3.png': tool('ruler-fill', purple),
  'sorvek/3.7.12/tool4.png': tool('lightning-fill', gold),
  'sorvek/3.7.12/tool5.png': tool('fire-fill', orange),
  'sorvek/3.7.12/tool6.png': tool('drop-half-bottom-fill', green),
  'sorvek/3.7.12/tool7.png': tool('barbell-fill', blue),
  'sorvek/3.8.2/hr.png': tool('heartbeat-fill', red),
  'sorvek/3.8.2/hrr.png': tool('heart-half-fill', pink),
  'sorvek/3.8.2/report.png': icon('ph:clipboard-text-fill', { size: 44, color: red }),
  'sorvek/3.8.6/right.png': icon('ph:caret-right-bold', { size: 24, color: red }),
  'static/add_3.png': icon('ph:plus-circle', { size: 36, color: red }),
  'static/close_3.png': icon('ph:x-circle-fill', { size: 36, color: silver }),
  'sorvek/3.8.2/jianyi.png': icon('ph:lightbulb-fill', { size: 32, color: gold }),

  'sorvek/3.8.2/share.png': icon('ph:export-bold', { size: 36, color: ink }),
  'sorvek/3.8.2/bodyDataBg.png': picture(
    750,
    1200,
    box(0, 0, 750, 1200, { fill: 'dawn' }),
    circle(660, 60, 240, { fill: white, opacity: 0.18 }),
    circle(660, 60, 140, { fill: white, opacity: 0.18 }),
  ),
  'sorvek/3.8.2/bodyContentBg2.png': picture(
    690,
    300,
    box(0, 0, 690, 300, { fill: 'blush', opacity: 0.4 }),
  ),
  'static/img/index/aixining.png': badge('ph:user-fill', { size: 108, color: red, round: true }),
  'sorvek/3.8.2/up.png': arrow('M9 22V2M2 9l7-7l7 7', red),
  'sorvek/3.8.2/lower.png': arrow('M9 2V22M2 15l7 7l7-7', '#6D80FE'),
  'sorvek/3.8.7/circle1.png': dial(1, '#6D80FE'),
  'sorvek/3.8.7/circle2.png': dial(2, green),
  'sorvek/3.8.7/circle3.png': dial(3, '#FF7823'),
  'sorvek/3.8.7/circle4.png': dial(4, red),

  'sorvek/3.7.7/figure.png': picture(
    750,
    800,
    box(0, 0, 750, 800, { fill: 'dawn' }),
    circle(420, 20, 220, { fill: white, opacity: 0.16 }),
    circle(420, 20, 130, { fill: white, opacity: 0.16 }),
  ),
  'sorvek/3.7.7/edit.png': icon('ph:pencil-simple-line', { size: 32, color: slate }),
  'sorvek/3.7.7/sj.png': picture(26, 20, shape('M3 1H23q3 0 1 3L15 18q-2 2-4 0L2 4Q0 1 3 1Z', ink)),
  'sorvek/3.7.7/figure_boy.png': stage(standing('m')),
  'sorvek/3.7.7/figure_boy1.png': stage(running('m')),
  'sorvek/3.7.7/figure_girl.png': stage(standing('f')),
  'sorvek/3.7.7/figure_girl1.png': stage(running('f')),
  'sorvek/3.7.7/figure_.png': stage(standing('m', 246), standing('f', 400)),
  'sorvek/3.7.12/tools.png': picture(
    144,
    144,
    circle(72, 62, 58, { fill: 'cream' }),
    symbol('emoji:toolbox', { x: 72, y: 56, size: 72, lifted: true }),
    box(14, 100, 116, 40, { fill: 'button', radius: 20 }),
    text('工具包', 72, 129, { size: 24, align: 'middle' }),
  ),

  'sorvek/mine/bg3.png': picture(
    690,
    520,
    box(0, 0, 690, 520, { fill: 'rose', opacity: 0.7 }),
    circle(640, 20, 200, { fill: white, opacity: 0.35 }),
    circle(640, 20, 110, { fill: white, opacity: 0.35 }),
  ),
  'sorvek/mine/tips.png': icon('ph:info', { size: 36, color: slate }),
}
