import { exercises } from '../../clips/exercises'
import { figure } from '../../clips/figure'
import { lookOf } from '../../clips/looks'
import { icon, picture } from '../../kinds'
import { blue, gold, ink, red, slate, white } from '../../palette'
import { box, circle, flat, group, shape, stroke, symbol, text, type Part } from '../../parts'
import { chime } from '../../sound'

const go = picture(
  216,
  216,
  circle(108, 108, 108, { fill: 'red' }),
  text('GO', 108, 136, { size: 78, align: 'middle', spacing: 2 }),
)

/** The map fades into the white on which the buttons stand. */
const fade: Part = () =>
  `<linearGradient id="fade" x2="0" y2="1"><stop stop-color="${white}" stop-opacity="0"/>
    <stop offset="0.25" stop-color="${white}" stop-opacity="0.75"/><stop offset="0.5" stop-color="${white}"/>
  </linearGradient><rect width="750" height="500" fill="url(#fade)"/>`
const ground = picture(750, 500, fade)

const runner = lookOf('treadmill-f', { tops: [red], isBarefoot: false })
const onTreadmill = picture(
  620,
  620,
  circle(310, 320, 280, { fill: 'rose' }),
  symbol('ph:sparkle-fill', { x: 548, y: 110, size: 44, color: gold }),
  symbol('ph:sparkle-fill', { x: 52, y: 400, size: 30, color: gold }),
  ...[0, 1, 2].map((i) => stroke(`M${96 + i * 14} ${230 + i * 44}h${70 - i * 14}`, white, 10)),
  flat(310, 582, 250, 14, ink, 0.08),
  stroke('M516 548 476 304', slate, 20),
  stroke('M482 336H410', ink, 14),
  box(440, 262, 96, 40, { fill: 'night', radius: 14, turn: -28 }),
  box(70, 534, 480, 40, { fill: 'night', radius: 20 }),
  ...[92, 528].map((x) => circle(x, 554, 9, { fill: white, opacity: 0.5 })),
  stroke('M130 554H490', red, 5),
  () => group({ x: 280, y: 532, scale: 1.08 }, ...figure(exercises.jog, 0.05, runner))(),
)

const [music, goal] = ['ph:music-notes-fill', 'ph:target-bold'].map((name) =>
  icon(name, { size: 48, color: ink }),
)
const dot = (color: string) =>
  picture(
    64,
    64,
    circle(32, 32, 32, { fill: color, opacity: 0.2 }),
    circle(32, 32, 22, { fill: white }),
    circle(32, 32, 16, { fill: color }),
  )
const chart = icon('ph:chart-bar-fill', { size: 28, color: red })

export default {
  'sorvek/action/GO.png': go,
  'sorvek/action/goBacg.png': ground,
  'sorvek/action/museic.png': music,
  'sorvek/action/goal.png': goal,
  'sorvek/action/zxIcon.png': chart,
  'sorvek/3.7.15/nvRun.png': onTreadmill,
  'sorvek/3.8.6/audio.png': icon('ph:speaker-high-fill', { size: 28, color: red }),
  'static/cityIcon.png': picture(
    48,
    80,
    flat(24, 76, 11, 4, red, 0.25),
    stroke('M24 44V75', red, 4),
    circle(24, 24, 24, { fill: white }),
    shape('M14 41H34L24 56Z', red),
    circle(24, 24, 21, { fill: 'red' }),
    circle(24, 24, 8, { fill: white }),
  ),

  // The early and test pages
  'sorvek/sport/sphgo.png': go,
  'sorvek/sport/sphbg.png': ground,
  'sorvek/sport/sphyy.png': music,
  'sorvek/sport/sphmb.png': goal,
  'sorvek/sport/bl.png': chart,
  'sorvek/sport/nv.png': onTreadmill,
  'sorvek/sport/pdsj.png': icon('ph:vibrate-fill', { size: 48, color: red }),
  'sorvek/sport/mubiaobg.png': picture(
    200,
    60,
    box(0, 0, 200, 48, { fill: 'night', radius: 24 }),
    shape('M90 47H110L100 58Z', '#1E2230'),
  ),
  'sorvek/sport/shang.png': icon('ph:caret-up-bold', { size: 40, color: slate }),
  'sorvek/sport/xia.png': icon('ph:caret-down-bold', { size: 40, color: slate }),
  'sorvek/sport/sample.mp3': chime('C5 - E5 - G5 - C6 E6', { beat: 0.5 }),
  'sorvek/sport/cb.png': picture(
    750,
    1334,
    box(0, 0, 750, 1334, { fill: 'red' }),
    ...[520, 380, 240].map((radius) => circle(375, 667, radius, { fill: white, opacity: 0.07 })),
  ),
  'sorvek/sport/ssj.png': icon('ph:timer', { size: 40, color: slate }),
  'sorvek/sport/ssu.png': icon('ph:gauge', { size: 40, color: slate }),
  'sorvek/sport/dwlogo.png': dot(red),
  'static/drdingwei.png': dot(blue),
  'sorvek/sport/yinle.png': icon('ph:music-notes-fill', { size: 32, color: red }),
}
