import { colors } from '../../../src/styles/tokens'
import { icon, picture, spot } from '../../kinds'
import { ink, red, silver, white } from '../../palette'
import { box, circle, stroke, symbol, text } from '../../parts'

const key = (name: string) => icon(name, { color: ink, size: 52 })

const cross = (fill: string, opacity = 1) =>
  picture(
    36,
    36,
    circle(18, 18, 18, { fill, opacity }),
    symbol('ph:x-bold', { x: 18, y: 18, size: 20 }),
  )

/** A button of the bottom bar: its sign, and its word beside it. */
const pill = (fill: string, color: string, word: string, sign?: string) =>
  picture(
    232,
    92,
    box(0, 0, 232, 92, { fill, radius: 46 }),
    ...(sign ? [symbol(sign, { x: 58, y: 46, size: 44, color })] : []),
    text(word, 92, 57, { size: 31, color }),
  )

export default {
  // The top of the pool
  'sorvek/3.6.6/title.png': picture(
    104,
    56,
    text('动动', 52, 37, { size: 38, color: ink, align: 'middle', spacing: 3 }),
    stroke('M18 50q8.5-7 17 0t17 0t17 0t17 0', red, 4),
  ),
  'sorvek/3.6.6/select.png': icon('ph:sliders-horizontal', { color: ink, size: 44 }),
  'sorvek/3.6.6/empty.png': spot('emoji:love-letter', { size: 320 }),

  // Its bottom bar
  'sorvek/3.7.7/vipBtnBg.png': picture(
    750,
    176,
    circle(375, 84, 68, { fill: white, lifted: true }),
    box(-40, 44, 830, 200, { fill: white, lifted: true }),
    circle(375, 84, 68, { fill: white }),
  ),
  'sorvek/3.6.6/btn1.png': pill('button', white, '扔一个'),
  'sorvek/3.6.6/btn2.png': icon('ph:paper-plane-tilt-fill', { color: white, size: 44 }),
  'sorvek/3.6.6/btn3.png': pill(colors.primarySoft, red, '捡一个', 'ph:hand-grabbing-fill'),
  'sorvek/3.7.7/ddCenter.png': picture(
    104,
    104,
    circle(52, 52, 52, { fill: 'peach' }),
    symbol('emoji:house-with-garden', { x: 52, y: 50, size: 64 }),
  ),
  'sorvek/3.7.7/ddCenter1.png': picture(
    104,
    32,
    text('我的动动', 52, 24, { size: 21, color: colors.body, bold: false, align: 'middle' }),
  ),

  // Writing a note
  'sorvek/3.6.6/msg1.png': key('ph:image'),
  'sorvek/3.6.6/msg2.png': key('ph:microphone'),
  'sorvek/3.6.6/msg7.png': key('ph:keyboard'),
  'sorvek/3.6.6/close.png': cross(silver),
  'sorvek/3.6.6/close1.png': cross(ink, 0.7),
  'sorvek/3.7.7/close.png': cross(silver),
}
