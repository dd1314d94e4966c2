import { appIcon, mark } from '../../brand'
import { gif } from '../../gif'
import { icon, picture } from '../../kinds'
import { green, grey, ink, line, red, white } from '../../palette'
import { box, circle, flat, group, inside, stroke, symbol } from '../../parts'
import { voice } from '../../sound'

const tab = (name: string, color: string) => icon(name, { size: 48, color })

export default {
  'static/logo.png': picture(512, 512, appIcon(256, 256, 512)),
  // For home screens, which cut their own shape out of it: full to the edge, the mark well inside.
  'static/tile.png': picture(
    512,
    512,
    box(0, 0, 512, 512, { fill: 'button' }),
    mark(256, 256, 280),
  ),

  // The tab bar. The coach tab's button stands out above it; its barbell is lifted twice a round.
  'sorvek/3.8.20/tabbar1.png': tab('ph:house-fill', grey),
  'sorvek/3.8.20/tabbar1_active.png': tab('ph:house-fill', red),
  'sorvek/3.8.20/tabbar2.png': tab('ph:planet-fill', grey),
  'sorvek/3.8.20/tabbar2_active.png': tab('ph:planet-fill', red),
  'sorvek/3.8.20/tabbar4.png': tab('ph:chat-teardrop-dots-fill', grey),
  'sorvek/3.8.20/tabbar4_active.png': tab('ph:chat-teardrop-dots-fill', red),
  'sorvek/3.8.20/tabbar5.png': tab('ph:user-fill', grey),
  'sorvek/3.8.20/tabbar5_active.png': tab('ph:user-fill', red),
  'sorvek/tabbar/tabbar2.gif': gif(
    { width: 120, height: 120, frames: 50, duration: 3000 },
    (time) => {
      const lift = time < 0.4 ? Math.sin((time / 0.4) * Math.PI * 2) ** 2 : 0
      return [
        circle(60, 60, 59, { fill: white }),
        circle(60, 60, 50, { fill: 'button' }),
        symbol('ph:barbell-fill', { x: 60, y: 62 - lift * 9, size: 60 + lift * 4 }),
      ]
    },
  ),
  'sorvek/3.8.0/nonage.png': picture(
    360,
    260,
    circle(180, 136, 120, { fill: 'rose' }),
    symbol('emoji:boy', { x: 124, y: 132, size: 120 }),
    symbol('emoji:girl', { x: 236, y: 132, size: 120 }),
    symbol('ph:shield-fill', { x: 180, y: 206, size: 104, color: white }),
    symbol('ph:shield-check-fill', { x: 180, y: 206, size: 84, color: green }),
    symbol('emoji:sparkles', { x: 52, y: 60, size: 44 }),
  ),

  // Waiting
  'sorvek/3.7.15/load1.gif': gif({ width: 120, height: 120, frames: 24, duration: 960 }, (time) => {
    const lift = Math.sin(time * Math.PI) ** 2
    const width = 34 - lift * 12
    return [
      flat(60, 102, width, 5, line),
      symbol('ph:barbell-fill', { x: 60, y: 72 - lift * 32, size: 88, color: red }),
    ]
  }),
  'sorvek/3.7.15/load2.gif': gif({ width: 120, height: 120, frames: 24, duration: 960 }, (time) => [
    circle(60, 60, 50, { fill: white, border: '#FBD5DB', borderWidth: 7 }),
    group({ x: 60, y: 60, turn: time * 360 }, stroke('M0 -50A50 50 0 0 1 50 0', red, 7)),
    symbol('ph:barbell-fill', { x: 60, y: 60, size: 58, color: red }),
  ]),

  // Notices above all pages: the ground of their card, which the notice writes on.
  'sorvek/model/modelbg1.png': picture(
    620,
    420,
    inside(
      0,
      0,
      620,
      420,
      20,
      box(0, 0, 620, 420, { fill: 'blush' }),
      circle(560, 30, 130, { fill: red, opacity: 0.05 }),
      circle(40, 20, 70, { fill: red, opacity: 0.04 }),
    ),
  ),
  'static/update.png': picture(
    240,
    240,
    symbol('ph:star-four-fill', { x: 48, y: 74, size: 34, opacity: 0.7 }),
    symbol('ph:star-four-fill', { x: 208, y: 176, size: 24, opacity: 0.7 }),
    circle(30, 150, 6, { fill: white, opacity: 0.5 }),
    circle(196, 34, 7, { fill: white, opacity: 0.5 }),
    symbol('emoji:rocket', { x: 126, y: 120, size: 176, lifted: true }),
  ),

  // Bars and folds
  'sorvek/navbar/navleft.png': icon('ph:caret-left-bold', { size: 48, color: ink }),
  'sorvek/3.6.5/down.png': icon('ph:caret-down-bold', { size: 32, color: grey }),
  'sorvek/3.6.5/up.png': icon('ph:caret-up-bold', { size: 32, color: grey }),

  // Heard during a lesson: half of it is over, ten minutes are left, the recording begins.
  'sorvek-miniapp/order/userOrder1.mp3': voice('课程已经进行一半，继续加油', 'G4 C5 E5'),
  'sorvek-miniapp/order/userOrder2.mp3': voice('课程还剩十分钟', 'E5 C5 E5 G5'),
  'sorvek-miniapp/order/userOrder3.mp3': voice('为保障您的安全，本次课程将全程录音', 'C5 G5'),
}
