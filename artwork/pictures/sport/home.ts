import { colors } from '../../../src/styles/tokens'
import { exercises, type Exercise } from '../../clips/exercises'
import { figure } from '../../clips/figure'
import { lookOf } from '../../clips/looks'
import { badge, icon, picture } from '../../kinds'
import { blue, green, ink, orange, red, white, type Ground } from '../../palette'
import { box, circle, flat, group, shape, stroke, symbol, text, type Part } from '../../parts'

const yellow = '#FFC53D'

// prettier-ignore
const walking: Exercise = {
  seconds: 1, view: 8, anchor: 'hips',
  poses: [{ lean: 7, twist: 10, rightLeg: [28, 14, 1, 1, -12], leftLeg: [-16, -32, 1, 1, 38], rightArm: [-26, 6], leftArm: [26, 74] }],
}

/** What somebody is seen doing, and at which moment of it. */
const moves = {
  run: [exercises.jog, 0.375],
  hike: [walking, 0],
  ride: [exercises.cycling, 0.1],
  lift: [exercises.press, 0.5],
  lunge: [exercises.lunge, 0.25],
  stretch: [exercises['side-bend'], 0.25],
} satisfies Record<string, [Exercise, number]>
type Move = keyof typeof moves

/** `x`, `y`: where the feet are. `who`: "f" or "m". */
function athlete(move: Move, who: string, top: string, x: number, y: number, scale: number): Part {
  const [exercise, phase] = moves[move]
  const look = lookOf(`home-${who}`, { tops: [top], isBarefoot: false })
  return () =>
    group(
      { x, y, scale },
      flat(0, 2, move === 'ride' ? 190 : 120, 13, ink, 0.12),
      // A bicycle reaches further ahead of its rider than behind.
      group({ x: move === 'ride' ? -36 : 0 }, ...figure(exercise, phase, look)),
    )()
}

/** Drawn with two pixels a unit, since it holds lettering or fine lines. */
const sharp = (width: number, height: number, ...parts: Part[]) =>
  picture(width * 2, height * 2, group({ scale: 2 }, ...parts))

const sparkle = (x: number, y: number, size: number, color: string = white) =>
  symbol('ph:sparkle-fill', { x, y, size, color, opacity: 0.85 })

/** The top of the home tab: under way once something was burnt today, warming up before. */
const hero = (who: string, move: 'run' | 'stretch') =>
  sharp(
    750,
    660,
    box(0, 0, 750, 660, { fill: 'red' }),
    circle(548, 384, 290, { fill: white, opacity: 0.06 }),
    circle(548, 384, 216, { fill: white, opacity: 0.08 }),
    circle(548, 384, 146, { fill: white, opacity: 0.12 }),
    shape('M0 640Q380 520 750 548V660H0Z', colors.primaryDark, 0.4),
    stroke('M170 660Q450 572 750 590', white, 3, 0.22),
    stroke('M380 660Q560 622 750 630', white, 3, 0.22),
    ...(move === 'run'
      ? [stroke('M392 316h62M370 352h58M404 388h36', white, 7, 0.4), sparkle(676, 250, 30, yellow)]
      : [sparkle(410, 270, 30, yellow), sparkle(690, 420, 22)]),
    athlete(move, who, who === 'm' ? white : yellow, 556, 578, move === 'run' ? 0.9 : 0.8),
  )

/** The panel of the diet card, with the titles of its two tabs. */
const dietPanel = (chosen: 0 | 1) =>
  sharp(
    646,
    232,
    box(0, 0, 646, 232, { fill: colors.fill, radius: 24 }),
    box(0, 76, 646, 156, { fill: colors.primaryTint, radius: 24 }),
    shape(
      chosen
        ? 'M646 120V24q0-24-24-24H356q-20 0-25 20l-9 36q-5 20-25 20V120Z'
        : 'M0 120V24q0-24 24-24H290q20 0 25 20l9 36q5 20 25 20V120Z',
      colors.primaryTint,
    ),
    ...['我的推荐', '教练推荐'].map((title, tab) =>
      text(title, tab ? 486 : 160, 49, {
        size: 27,
        align: 'middle',
        bold: tab === chosen,
        color: tab === chosen ? red : colors.body,
      }),
    ),
  )

const meal = (emoji: string, ground: Ground) =>
  picture(
    96,
    96,
    circle(48, 48, 48, { fill: ground }),
    symbol(`emoji:${emoji}`, { x: 48, y: 48, size: 56 }),
  )

const trainingTile = (ground: Ground, ...parts: Part[]) =>
  sharp(
    314,
    190,
    box(0, 0, 314, 190, { fill: ground }),
    circle(248, 120, 104, { fill: white, opacity: 0.14 }),
    ...parts,
  )

const outdoors = [
  { ground: 'rose', color: red, move: 'run', who: 'f' },
  { ground: 'mint', color: green, move: 'hike', who: 'm' },
  { ground: 'sky', color: blue, move: 'ride', who: 'f' },
] as const

/** Somebody before hills, under as much sky as the tile's words need. */
const outdoorTile = ({ ground, color, move, who }: (typeof outdoors)[number], sky: number) =>
  sharp(
    204,
    180 + sky,
    box(0, 0, 204, 180 + sky, { fill: ground }),
    group(
      { y: sky },
      circle(172, 24, 18, { fill: white, opacity: 0.75 }),
      shape('M0 126L52 68L92 108L140 48L204 120V180H0Z', color, 0.14),
      shape('M0 144Q102 126 204 142V180H0Z', color, 0.24),
      athlete(move, who, color, 102, 164, 0.38),
    ),
  )

const outdoorPictures = outdoors.flatMap((sport, index) => [
  [`sorvek/3.5/img${index + 1}.png`, outdoorTile(sport, 70)],
  [`sorvek/sport/recommend${index + 1}.png`, outdoorTile(sport, 103)],
])

/** The kinds of the today-data card, from 1 on. */
const kinds = [
  { glyph: 'person-simple-run', color: red, button: '开始跑步', move: 'run', who: 'f' },
  { glyph: 'person-simple-hike', color: green, button: '开始徒步', move: 'hike', who: 'm' },
  { glyph: 'person-simple-bike', color: blue, button: '开始骑行', move: 'ride', who: 'f' },
  { glyph: 'barbell', color: orange, button: '预约课程', move: 'lift', who: 'm' },
] as const

const cloud = (x: number, y: number, scale: number) =>
  group({ x, y, scale }, stroke('M-40 0H40', white, 24), stroke('M-12-15H12', white, 30))

const kindPictures = kinds.flatMap(({ glyph, color, button, move, who }, index) => [
  [`sorvek/3.5/menu${index + 1}.png`, icon(`ph:${glyph}-bold`, { size: 44, color })],
  [`sorvek/3.5/show${index + 2}.png`, badge(`ph:${glyph}-bold`, { size: 112, color })],
  [
    `sorvek/3.5/btn${index || ''}.png`,
    sharp(
      460,
      100,
      box(0, 0, 460, 100, { fill: 'button', radius: 50 }),
      symbol(move === 'lift' ? 'ph:calendar-check-fill' : 'ph:play-fill', {
        x: 154,
        y: 50,
        size: 34,
      }),
      text(button, 184, 63, { size: 34, spacing: 2 }),
    ),
  ],
  [
    `sorvek/3.5/kind${index + 1}.png`,
    sharp(
      690,
      380,
      circle(345, 200, 168, { fill: white, opacity: 0.55 }),
      circle(345, 200, 120, { fill: color, opacity: 0.08 }),
      cloud(110, 130, 1),
      cloud(580, 90, 0.75),
      sparkle(548, 230, 30, yellow),
      sparkle(160, 260, 20, yellow),
      athlete(move, who, color, 345, 360, move === 'lift' ? 0.66 : 0.76),
    ),
  ],
])

const cardGround = picture(
  750,
  1200,
  box(0, 0, 750, 1200, { fill: 'dawn' }),
  circle(690, 120, 260, { fill: white, opacity: 0.2 }),
  circle(690, 120, 160, { fill: white, opacity: 0.2 }),
)

/** The home tab, its menu, the today-data card and the dashboard. */
export default {
  'sorvek/3.8.20/bg1.png': hero('m', 'run'),
  'sorvek/3.8.20/bg2.png': hero('m', 'stretch'),
  'sorvek/3.8.20/indexbg1.png': hero('f', 'run'),
  'sorvek/3.8.20/indexbg2.png': hero('f', 'stretch'),
  'sorvek/3.8.20/index_bg1.png': picture(750, 200, box(0, 0, 750, 200, { fill: 'rose' })),
  'sorvek/3.5/allMenu.png': icon('ph:squares-four-fill', { size: 44, color: ink }),
  'sorvek/3.5/down1.png': icon('ph:caret-down-bold', { size: 24, color: ink }),
  'sorvek/3.5/share.png': icon('ph:export-bold', { size: 40, color: ink }),
  'sorvek/3.5/xh.png': badge('ph:fire-fill', {
    size: 56,
    color: yellow,
    ground: '#FFFFFF33',
    round: true,
  }),
  'sorvek/3.5/bs.png': badge('ph:footprints-fill', {
    size: 56,
    color: white,
    ground: '#FFFFFF33',
    round: true,
  }),

  'sorvek/3.6.5/indexBg1.png': dietPanel(0),
  'sorvek/3.6.5/indexBg4.png': dietPanel(1),
  'sorvek/3.6.5/indexIcon1.png': meal('sandwich', 'cream'),
  'sorvek/3.6.5/indexIcon2.png': meal('bento-box', 'peach'),
  'sorvek/3.6.5/indexIcon3.png': meal('green-salad', 'mint'),
  'sorvek/3.6.5/indexIcon4.png': meal('red-apple', 'rose'),

  'sorvek/3.6.5/indexBg2.png': trainingTile('sunset', athlete('lift', 'f', white, 250, 178, 0.33)),
  'sorvek/3.6.5/indexBg3.png': trainingTile(
    'violet',
    flat(242, 172, 56, 11, white, 0.25),
    athlete('lunge', 'm', yellow, 258, 172, 0.4),
  ),

  /** The glass of the energy button, through which its filling shows. */
  'sorvek/energyStore/lucency.png': picture(
    108,
    108,
    stroke('M18 40a40 40 0 0 1 22-23', white, 5, 0.9),
    symbol('emoji:high-voltage', { x: 54, y: 42, size: 50 }),
    text('能量', 54, 90, { size: 21, color: colors.primaryDark, align: 'middle' }),
  ),

  'sorvek/3.7.13/index1.png': picture(
    1308,
    600,
    box(0, 0, 1308, 600, { fill: 'rose' }),
    circle(654, 620, 560, { fill: white, opacity: 0.35 }),
    circle(654, 620, 380, { fill: white, opacity: 0.45 }),
    athlete('hike', 'm', green, 260, 540, 0.95),
    athlete('run', 'f', red, 640, 550, 1.12),
    athlete('ride', 'm', blue, 1030, 540, 0.92),
  ),

  'sorvek/3.5/show1.png': badge('ph:sun-fill', { size: 112, color: colors.gold }),
  ...Object.fromEntries([...kindPictures, ...outdoorPictures]),
  'sorvek/3.8.20/index_bg.png': cardGround,
  'sorvek/3.5/bg3.png': cardGround,
  'sorvek/sport/dashboard.png': sharp(
    702,
    290,
    circle(580, 250, 220, { fill: white, opacity: 0.07 }),
    circle(580, 250, 140, { fill: white, opacity: 0.1 }),
    symbol('emoji:trophy', { x: 580, y: 186, size: 150, turn: 8, lifted: true }),
    sparkle(476, 140, 24, yellow),
  ),
}
