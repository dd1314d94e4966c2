import { badge, icon, picture, spot, type Recipe } from '../../kinds'
import {
  blue,
  gold,
  green,
  orange,
  purple,
  red,
  silver,
  slate,
  white,
  type Ground,
} from '../../palette'
import { box, circle, inside, stroke, symbol, text } from '../../parts'

const tile = (name: string, ground: Ground) => badge(name, { size: 104, color: white, ground })
const category = (name: string, color: string) => badge(name, { size: 84, color, round: true })
const sport = (name: string, color: string) => badge(name, { size: 56, color })

export default {
  // The message tab
  'sorvek/3.8.20/msg_bg.png': picture(
    750,
    520,
    box(0, 0, 750, 520, { fill: 'rose' }),
    circle(690, 20, 230, { fill: white, opacity: 0.35 }),
    circle(20, 420, 170, { fill: white, opacity: 0.3 }),
  ),
  'sorvek/3.8.20/msg5.png': tile('ph:heart-fill', 'red'),
  'sorvek/3.8.20/msg6.png': tile('ph:chat-circle-dots-fill', 'sunset'),
  'sorvek/3.8.20/msg7.png': tile('ph:user-plus-fill', 'blue'),
  'sorvek/3.8.20/msg8.png': tile('ph:paper-plane-tilt-fill', 'violet'),
  'sorvek/3.5.1/msg7.png': category('ph:bell-ringing-fill', red),
  'sorvek/message/img1.png': category('ph:megaphone-fill', blue),
  'sorvek/3.5.1/msg6.png': category('ph:wallet-fill', gold),
  'sorvek/3.5.1/msg5.png': category('ph:package-fill', green),
  'sorvek/message/coach.png': category('ph:barbell-fill', purple),
  'sorvek/3.5.5/icon1.png': icon('ph:bell-slash-fill', { color: silver, size: 28 }),

  // Notices and comments
  'sorvek/empty/empty.png': spot('emoji:open-mailbox-with-lowered-flag', { size: 320 }),
  'sorvek/3.5.1/like.png': icon('ph:heart-bold', { color: slate, size: 28 }),
  'sorvek/3.5.1/like1.png': icon('ph:heart-fill', { color: red, size: 28 }),
  'sorvek/3.5.1/comment.png': icon('ph:chat-circle-dots-bold', { color: slate, size: 28 }),
  'sorvek/message/tips.png': icon('ph:bell-ringing-duotone', { color: red, size: 40 }),

  // Weekly reports: the lanes of a running track behind the week's dates
  'sorvek/3.7.7/weekBg.png': picture(
    750,
    760,
    box(0, 0, 750, 760, { fill: 'dawn' }),
    ...[210, 270, 330].map((radius) =>
      stroke(
        `M${760 - radius} 0V150A${radius} ${radius} 0 0 0 760 ${150 + radius}`,
        '#FFFFFF80',
        6,
      ),
    ),
    symbol('emoji:running-shoe', { x: 600, y: 300, size: 190, lifted: true }),
    symbol('ph:sparkle-fill', { x: 694, y: 206, size: 34, color: gold }),
  ),
  'sorvek/3.7.7/week_tips.png': picture(
    1404,
    240,
    inside(
      0,
      0,
      1404,
      240,
      56,
      box(0, 0, 1404, 240, { fill: 'night' }),
      circle(1290, 120, 190, { fill: white, opacity: 0.06 }),
    ),
    text('每一滴汗水都算数', 60, 112, { size: 60 }),
    text('回顾这一周，看看你的进步', 60, 184, { size: 44, bold: false, opacity: 0.7 }),
    symbol('emoji:sports-medal', { x: 1280, y: 120, size: 160 }),
  ),
  'sorvek/3.7.7/week1.png': sport('ph:person-simple-run-fill', orange),
  'sorvek/3.7.7/week2.png': sport('ph:person-simple-hike-fill', green),
  'sorvek/3.7.7/week3.png': sport('ph:person-simple-bike-fill', blue),
} satisfies Record<string, Recipe>
