import { benefits } from '../../../src/api/rights'
import { colors } from '../../../src/styles/tokens'
import { badge, picture, type Recipe } from '../../kinds'
import { gold, ink, pink, purple, red, white, type Ground } from '../../palette'
import { box, circle, stroke, symbol, text, type Part } from '../../parts'

// The popups and pages of the drift-note and the matching right

/** For each benefit in its order: the icon of the list and the illustration of the slide. */
const looks = {
  dong_dong: {
    color: purple,
    ground: 'violet',
    soft: 'lilac',
    symbols: [
      ['funnel', 'bullseye'],
      ['paper-plane-tilt', 'love-letter'],
      ['sparkle', 'crown'],
      ['chat-circle-dots', 'speech-balloon'],
      ['broadcast', 'satellite-antenna'],
      ['megaphone', 'megaphone'],
    ],
  },
  pair_link: {
    color: pink,
    ground: 'pink',
    soft: 'rose',
    symbols: [
      ['cards', 'revolving-hearts'],
      ['heart', 'sparkling-heart'],
      ['eye', 'eyes'],
      ['crown', 'crown'],
      ['map-pin', 'round-pushpin'],
      ['rocket-launch', 'rocket'],
    ],
  },
} as const

const sparkle = (x: number, y: number, size: number) =>
  symbol('ph:sparkle-fill', { x, y, size, color: gold })

/** With a frame, its middle stays free for the user's portrait. */
const slide = (emoji: string, soft: Ground, frame?: Ground) =>
  picture(
    480,
    320,
    circle(240, 160, 152, { fill: white, opacity: 0.6 }),
    circle(240, 160, 122, { fill: soft }),
    sparkle(72, 220, 30),
    sparkle(410, 246, 22),
    sparkle(104, 62, 20),
    ...(frame
      ? [
          circle(240, 160, 84, { fill: frame, lifted: true }),
          circle(240, 160, 75, { fill: white }),
          symbol(`emoji:${emoji}`, { x: 344, y: 76, size: 104, turn: 14, lifted: true }),
        ]
      : [symbol(`emoji:${emoji}`, { x: 240, y: 160, size: 164, lifted: true })]),
  )

const memberships = (['dong_dong', 'pair_link'] as const).flatMap((code) => {
  const { color, ground, soft, symbols } = looks[code]
  return symbols.flatMap(([icon, emoji], index): [string, Recipe][] => [
    [`sorvek/vips/${code}/icon${index + 1}.png`, badge(`ph:${icon}-fill`, { size: 84, color })],
    [
      `sorvek/vips/${code}/slide${index + 1}.png`,
      slide(emoji, soft, benefits[code][index].withAvatar ? ground : undefined),
    ],
  ])
})

// The coach-booking right, as one long poster in eight strips

const { goldLight, goldTint, night } = colors
const panel = '#2B3040'

const strip = (height: number, ...parts: Part[]) =>
  picture(750, height, box(0, 0, 750, height, { fill: night }), ...parts)

const heading = (words: string, y: number, color = goldLight, x = 375) => [
  text(words, x, y, { size: 34, color, align: 'middle', spacing: 2 }),
  stroke(`M${x - 176} ${y - 12}h44M${x + 132} ${y - 12}h44`, color, 2, 0.5),
]

const line = (words: string, x: number, y: number, align: 'start' | 'middle' = 'start') =>
  text(words, x, y, { size: 25, bold: false, opacity: 0.7, align })

const benefit = (index: number, emoji: string) =>
  strip(
    196,
    box(30, 0, 690, 176, { fill: panel, radius: 28 }),
    circle(122, 88, 58, { fill: 'gold' }),
    symbol(`emoji:${emoji}`, { x: 122, y: 88, size: 72 }),
    text(benefits.sorvek_user[index].name, 212, 78, { size: 34, color: goldTint }),
    line(benefits.sorvek_user[index].remark, 212, 124),
  )

const poster = [
  strip(
    500,
    ...[190, 150, 112].map((radius) =>
      circle(375, 196, radius, { fill: goldLight, opacity: 0.06 }),
    ),
    symbol('emoji:crown', { x: 375, y: 176, size: 200, lifted: true }),
    sparkle(196, 120, 36),
    sparkle(566, 236, 28),
    text('约教练特权', 375, 400, { size: 72, color: goldLight, align: 'middle', spacing: 6 }),
    line('好教练随心约，把私教请到身边', 375, 456, 'middle'),
  ),
  strip(110, ...heading('尊享4项权益', 66)),
  ...['person-lifting-weights', 'house-with-garden', 'alarm-clock', 'crown'].map((emoji, index) =>
    benefit(index, emoji),
  ),
  strip(
    310,
    ...heading('三步开始训练', 76),
    stroke('M215 172h95M440 172h95', goldLight, 2, 0.4),
    ...[
      ['user-focus', '挑选教练'],
      ['calendar-check', '约好时间'],
      ['barbell', '开始上课'],
    ].flatMap(([icon, words], index) => [
      circle(150 + index * 225, 172, 48, { fill: panel }),
      symbol(`ph:${icon}-fill`, { x: 150 + index * 225, y: 172, size: 48, color: goldLight }),
      line(words, 150 + index * 225, 266, 'middle'),
    ]),
  ),
  strip(
    270,
    ...heading('开通须知', 56),
    ...[
      '1. 每次开通一个月，不会自动续费。',
      '2. 邀请好友所得的天数在到期日之后顺延。',
      '3. 特权不含课程费用，仅限本账号使用。',
    ].map((words, index) => line(words, 60, 122 + index * 48)),
  ),
]

export default {
  ...Object.fromEntries(memberships),
  'sorvek/vips/task.png': slide('camera-with-flash', 'lilac'),
  'sorvek/vips/pair_link/title.png': picture(
    300,
    76,
    text('搭子特权', 0, 62, { size: 64, color: ink, spacing: 4 }),
  ),
  'sorvek/vips/pair_link/badge.png': picture(
    180,
    180,
    circle(90, 96, 78, { fill: white, opacity: 0.6 }),
    circle(90, 96, 60, { fill: 'pink' }),
    symbol('ph:heart-fill', { x: 90, y: 99, size: 68, color: white }),
    symbol('emoji:crown', { x: 134, y: 38, size: 62, turn: 28 }),
  ),

  ...Object.fromEntries(
    poster.map((one, index) => [`sorvek/3.6.6/courseVip${index + 1}.jpg`, one]),
  ),

  // Inviting friends
  'sorvek/3.7.6/invit_bg3.png': picture(
    750,
    1624,
    box(0, 0, 750, 1624, { fill: 'red' }),
    circle(90, 330, 280, { fill: white, opacity: 0.07 }),
    circle(720, 860, 300, { fill: white, opacity: 0.07 }),
  ),
  'sorvek/3.7.6/invit_title1.png': picture(
    600,
    150,
    text('邀好友 得特权', 300, 72, { size: 72, color: goldTint, align: 'middle', spacing: 2 }),
    text('好友注册时填写邀请码，两人都有份', 300, 130, { size: 28, bold: false, align: 'middle' }),
  ),
  'sorvek/3.7.6/invit_title2.png': picture(360, 48, ...heading('我的邀请奖励', 36, red, 180)),
} satisfies Record<string, Recipe>
