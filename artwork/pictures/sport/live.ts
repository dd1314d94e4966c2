import { badge, icon, picture, type Recipe } from '../../kinds'
import { blue, green, orange, red, silver, white } from '../../palette'
import { box, circle, shape, stroke, symbol } from '../../parts'
import { chime } from '../../sound'

const handle = (path: string) => picture(64, 24, stroke(path, silver, 7))

const pin = (color: string, name: string) =>
  picture(
    88,
    108,
    shape('M44 108C30 90 0 76 0 44a44 44 0 0 1 88 0C88 76 58 90 44 108Z', white),
    shape('M44 97C32 83 7 71 7 44a37 37 0 0 1 74 0C81 71 56 83 44 97Z', color),
    symbol(name, { x: 44, y: 45, size: 46 }),
  )

/** The lanes of a stadium's bend, seen from above. */
const lanes = Array.from({ length: 6 }, (_, lane) => {
  const radius = 300 + lane * 105
  const ring = `M${375 - radius} 812a${radius} ${radius} 0 0 1 ${2 * radius} 0a${radius} ${radius} 0 0 1 ${-2 * radius} 0`
  return stroke(ring, white, 3, 0.26 - lane * 0.035)
})

export default {
  'sorvek/action/bacg.png': picture(
    750,
    1624,
    box(0, 0, 750, 1624, { fill: 'red' }),
    circle(375, 812, 300, { fill: white, opacity: 0.1 }),
    ...lanes,
  ),
  'sorvek/action/321go(1).mp3': chime('A5 A5 A5 A6', { beat: 1 }),

  'sorvek/action/downXia.png': handle('M6 7L32 17L58 7'),
  'sorvek/action/upjian.png': handle('M6 17L32 7L58 17'),
  'sorvek/action/museicIcon.png': icon('ph:music-notes-fill', { size: 40, color: red }),
  'sorvek/action/Pause.png': badge('ph:pause-fill', {
    size: 60,
    color: white,
    ground: 'red',
    round: true,
  }),
  'sorvek/action/starer.png': badge('ph:play-fill', {
    size: 60,
    color: white,
    ground: 'red',
    round: true,
  }),
  'sorvek/action/tab01.png': icon('ph:gauge-duotone', { size: 48, color: blue }),
  'sorvek/action/tab02.png': icon('ph:timer-duotone', { size: 48, color: green }),
  'sorvek/action/tab03.png': icon('ph:fire-duotone', { size: 48, color: orange }),
  'sorvek/3.7.13/slide.png': badge('ph:pause-fill', {
    size: 100,
    color: white,
    ground: 'red',
    round: true,
  }),

  'static/stoprun.png': pin(green, 'ph:flag-fill'),
  'static/orientation.png': pin(blue, 'ph:navigation-arrow-fill'),
  'static/grasp_trace_line.png': icon('ph:path-bold', { size: 48, color: white }),
} satisfies Record<string, Recipe>
