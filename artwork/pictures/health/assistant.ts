import { icon, picture } from '../../kinds'
import { gold, ink, red, silver, white } from '../../palette'
import { box, circle, stroke, symbol } from '../../parts'

export default {
  /** A robot with a sweatband. */
  'sorvek/assistant/face.png': picture(
    200,
    200,
    circle(100, 104, 92, { fill: 'rose' }),
    stroke('M100 56V38', red, 5),
    circle(100, 34, 8, { fill: 'red' }),
    box(28, 96, 144, 36, { fill: 'red', radius: 14 }),
    box(40, 54, 120, 106, { fill: 'paper', radius: 42, lifted: true }),
    box(42, 70, 116, 16, { fill: 'button', radius: 7 }),
    box(54, 93, 92, 52, { fill: 'night', radius: 24 }),
    stroke('M73 117q7 -11 14 0M113 117q7 -11 14 0M93 129q7 6 14 0', white, 4.5),
    symbol('ph:sparkle-fill', { x: 170, y: 36, size: 32, color: gold }),
  ),
  'sorvek/assistant/back.png': icon('ph:caret-left-bold', { size: 40, color: ink }),
  'sorvek/assistant/close.png': icon('ph:x', { size: 44, color: silver }),
  'sorvek/assistant/history.png': icon('ph:clock-counter-clockwise', { size: 44, color: ink }),
}
