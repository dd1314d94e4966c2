import { icon, picture, scene } from '../../kinds'
import { gold, green, grey, ink, line, red, white } from '../../palette'
import { box, circle, group, shape, stroke, symbol } from '../../parts'

/** The red head of a page, with a heartbeat across it. */
const head = picture(
  750,
  520,
  shape('M0 0H750V450Q375 590 0 450Z', 'red'),
  circle(680, 120, 210, { fill: white, opacity: 0.08 }),
  circle(30, 60, 130, { fill: white, opacity: 0.06 }),
  stroke('M0 372H420L446 330L478 410L506 352L522 372H750', white, 4, 0.14),
)

const ticked = (y: number) =>
  group(
    { y },
    symbol('ph:check-circle-fill', { x: 48, y: 0, size: 22, color: green }),
    stroke('M68 0H112', line, 8),
  )

/** 苏小满, stroke by stroke. */
const handwriting = [
  'M92 92Q140 80 198 78M122 58L126 108M170 52L162 104',
  'M104 140Q150 128 178 130Q176 190 156 208L144 194M140 112Q134 176 100 210M92 162L78 184M196 158L214 184',
  'M308 66Q314 150 304 208L284 190M270 122L244 166M340 118Q362 136 374 162',
  'M410 78L426 92M400 122L416 134M402 204Q416 184 432 156',
  'M450 86L548 76M476 58L480 104M524 52L516 100M444 120L560 110',
  'M458 146V212M458 148L548 140Q554 190 544 214L530 204M490 124Q490 170 474 190M488 168L500 184M520 122Q520 166 506 188M518 166L534 182',
]

export default {
  'sorvek/3.5.3/evaluationBg.png': head,
  'sorvek/orderSet/evaluationBg.png': scene({ width: 750, height: 340, ground: 'red' }),
  'sorvek/3.5.3/evaluation.png': picture(
    170,
    170,
    group(
      { x: 8, y: 8, turn: -5 },
      box(20, 20, 112, 136, { fill: white, radius: 16, lifted: true }),
      box(52, 10, 48, 22, { fill: 'gold', radius: 9 }),
      ...[60, 92, 124].map(ticked),
    ),
    circle(136, 128, 29, { fill: 'gold', lifted: true }),
    symbol('ph:heartbeat-fill', { x: 136, y: 129, size: 38, color: red }),
    symbol('ph:sparkle-fill', { x: 156, y: 24, size: 22, color: gold }),
  ),
  'sorvek/3.5.3/edit1.png': icon('ph:pencil-simple-line', { color: red, size: 30 }),
  'sorvek/3.5.3/demoSignature.png': picture(
    640,
    280,
    group({ y: 20, turn: -2 }, ...handwriting.map((path) => stroke(path, ink, 7))),
  ),
  // Behind a fitness profile
  'sorvek/3.7.16/info_bg.png': picture(
    750,
    500,
    shape('M0 0H750V440Q375 560 0 440Z', 'rose'),
    circle(660, 150, 190, { fill: white, opacity: 0.35 }),
    symbol('ph:barbell-fill', { x: 640, y: 210, size: 190, color: red, opacity: 0.08, turn: -28 }),
  ),
  'sorvek-miniapp/order/helpicon.png': icon('ph:question', { color: grey, size: 36 }),
}
