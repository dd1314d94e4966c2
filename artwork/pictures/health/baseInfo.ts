import { picture } from '../../kinds'
import { ink, line, red, silver, white } from '../../palette'
import { box, circle, flat, stroke } from '../../parts'
import { athlete } from '../../poses'

/** The marks of a measuring rod, every other one long. */
const marks = Array.from({ length: 11 }, (_, mark) => `M548 ${34 + mark * 13}h${mark % 2 ? 7 : 13}`)

export default {
  'sorvek/3.7.16/base_bg.png': picture(
    600,
    260,
    box(0, 0, 600, 260, { fill: 'blush' }),
    circle(490, 70, 130, { fill: white, opacity: 0.35 }),
    flat(500, 196, 84, 6, ink, 0.08),
    box(540, 22, 28, 172, { fill: white, radius: 8, border: line, borderWidth: 2 }),
    stroke(marks.join(''), silver, 2),
    box(440, 178, 128, 16, { fill: white, radius: 8, border: line, borderWidth: 2 }),
    athlete(
      { seconds: 1, view: 80, poses: [{ legs: [0, 0, 6], arms: [0, 0, 36, -42] }] },
      { x: 490, y: 180, scale: 0.35, top: red },
    ),
    stroke('M478 38h76', red, 5),
  ),
}
