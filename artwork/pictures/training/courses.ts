import { drills } from '../../clips/drills'
import { figure } from '../../clips/figure'
import { lookOf } from '../../clips/looks'
import { badge, icon, picture } from '../../kinds'
import { gold, ink, red, white } from '../../palette'
import { box, circle, group, symbol } from '../../parts'
import { tone } from '../../sound'

const resting = figure(
  drills['quad-stretch'],
  0.25,
  lookOf('rest-f', { tops: [red], isBarefoot: false }),
)

const step = (name: string) => icon(name, { size: 56, color: ink })
const mainControl = (name: string) =>
  badge(name, { size: 140, color: white, ground: 'red', round: true })

/** On a cover of any colour. */
const overCover = (name: string) =>
  picture(
    60,
    60,
    circle(30, 30, 30, { fill: ink, opacity: 0.4 }),
    symbol(name, { x: 30, y: 30, size: 34, color: white }),
  )

/** Courses, their player and the schedule. */
export default {
  'sorvek/3.6.5/back.png': overCover('ph:caret-left-bold'),
  'sorvek/3.7.6/more.png': overCover('ph:dots-three-bold'),
  'sorvek/3.6.5/create.png': mainControl('ph:plus-bold'),
  'sorvek/3.6.5/cover.png': picture(
    960,
    540,
    box(0, 0, 960, 540, { fill: 'night' }),
    circle(480, 270, 330, { fill: white, opacity: 0.05 }),
    circle(480, 270, 210, { fill: white, opacity: 0.07 }),
    symbol('ph:barbell-fill', { x: 480, y: 270, size: 240, color: white, turn: -20 }),
  ),

  'sorvek/3.7.7/prev.png': step('ph:skip-back-fill'),
  'sorvek/3.7.7/next.png': step('ph:skip-forward-fill'),
  'sorvek/3.7.7/pause.png': mainControl('ph:pause-fill'),
  'sorvek/3.7.7/play.png': mainControl('ph:play-fill'),
  'sorvek/3.7.7/stop.png': badge('ph:stop-fill', {
    size: 140,
    color: white,
    ground: 'night',
    round: true,
  }),
  'sorvek/3.7.7/tips_bg.png': picture(
    300,
    240,
    circle(150, 120, 116, { fill: 'rose' }),
    symbol('ph:sparkle-fill', { x: 258, y: 44, size: 30, color: gold }),
    group({ x: 150, y: 220, scale: 0.46 }, ...resting),
  ),
  'sorvek/3.7.8/miao.mp3': tone('A5', { seconds: 0.06 }),

  'sorvek/3.7.6/down.png': icon('ph:caret-down-fill', { size: 24, color: ink }),
  'sorvek/3.6.5/bg1.png': picture(
    750,
    420,
    box(0, 0, 750, 420, { fill: 'blush' }),
    circle(70, 20, 170, { fill: white, opacity: 0.3 }),
    symbol('ph:calendar-check-fill', {
      x: 700,
      y: 90,
      size: 190,
      color: white,
      opacity: 0.3,
      turn: 14,
    }),
  ),
}
