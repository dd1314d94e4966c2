import { colors } from '../../../src/styles/tokens'
import { mark } from '../../brand'
import { badge, icon, picture } from '../../kinds'
import { blue, green, ink, orange, red, white } from '../../palette'
import { box, circle, group, shape, stroke, symbol, text, type Part } from '../../parts'
import { athlete } from '../../poses'

const target = (name: string, ground: string) =>
  badge(`ph:${name}`, { size: 104, ground, color: white, round: true })

const signature = (x: number, y: number, color = white) => [
  mark(x + 22, y, 44, color),
  text('Sorvek', x + 58, y + 13, { size: 36, color }),
]

const dots = (x: number, y: number, columns: number, rows: number, fill: string, opacity: number) =>
  Array.from({ length: columns * rows }, (_, dot) =>
    circle(x + (dot % columns) * 26, y + Math.floor(dot / columns) * 26, 3.5, { fill, opacity }),
  )

const dashes = (x: number, y: number, count: number, fill: string) =>
  Array.from({ length: count }, (_, dash) => box(x + dash * 20, y, 10, 2, { fill }))

/** What is turned with the text on it, by 7° about a point. */
const aslant = (x: number, y: number, ...parts: Part[]) =>
  group({ x, y, turn: 7 }, group({ x: -x, y: -y }, ...parts))

/** A sheet on another, with a strip of tape. */
const note = (x: number, y: number, width: number, height: number) => [
  box(x + 6, y + 4, width, height, { fill: white, opacity: 0.5, radius: 28, turn: -5 }),
  box(x + 4, y + 12, width, height, { fill: ink, opacity: 0.07, radius: 28 }),
  box(x, y, width, height, { fill: white, radius: 28 }),
  box(x + width / 2 - 90, y - 26, 180, 52, { fill: colors.goldLight, opacity: 0.85, turn: -3 }),
]

const [dusk, deepBlue, paper, sand] = ['#3B3A86', '#1C2152', '#FFF9EE', '#E9DCC3']

const sky = (width: number, height: number, ...stops: string[]): Part => {
  const marks = stops.map(
    (color, at) => `<stop offset="${at / (stops.length - 1)}" stop-color="${color}"/>`,
  )
  return () =>
    `<linearGradient id="sky" x2="0" y2="1">${marks.join('')}</linearGradient>
     <rect width="${width}" height="${height}" fill="url(#sky)"/>`
}

/** The sun over ink mountains, 660 wide, standing on y = 0. */
const inkLandscape = [
  circle(450, -116, 62, { fill: '#FFC46B' }),
  shape('M0 0C50 -20 80 -120 130 -124S190 -50 240 -56S330 -20 380 0Z', ink, 0.1),
  shape('M300 0C380 -10 440 -84 490 -80S540 -130 570 -124S630 -30 660 0Z', ink, 0.14),
  shape('M20 0C90 -6 130 -58 180 -52S280 -14 360 -18S480 -50 540 -38S610 -6 650 0Z', ink, 0.14),
  stroke('M106 -186q14 -12 24 2q12 -14 26 -4M60 -156q10 -9 18 1q9 -10 19 -3', ink, 3, 0.5),
]

/** A lesson's posters, and the cards of the training records. */
export default {
  'sorvek/3.8.1/sharebg2.png': picture(
    750,
    1200,
    box(0, 0, 750, 1200, { fill: colors.night }),
    shape('M750 0V250L330 1200H60L590 0Z', white, 0.03),
    shape('M750 60V130L700 240H670ZM750 880V960L640 1200H604Z', red, 0.55),
    circle(540, 500, 176, { fill: red, opacity: 0.14 }),
    circle(540, 500, 140, { fill: 'red' }),
    ...dots(88, 350, 8, 3, white, 0.12),
    athlete('press', {
      x: 540,
      y: 660,
      scale: 0.68,
      phase: 0.5,
      sex: 'm',
      look: { bottom: '#59627A' },
    }),
  ),
  'sorvek/3.8.1/bg10.png': picture(
    750,
    1205,
    box(0, 0, 750, 1205, { fill: 'rose' }),
    circle(720, 40, 300, { fill: '#FFC9B0', opacity: 0.6 }),
    circle(20, 1010, 230, { fill: '#E5DBFF', opacity: 0.8 }),
    ...dots(520, 50, 8, 4, red, 0.25),
    aslant(
      750,
      1202,
      ...note(-14, 226, 690, 770),
      ...dashes(30, 574, 30, colors.edge),
      symbol('emoji:flexed-biceps', { x: 566, y: 880, size: 140, turn: -8 }),
    ),
    symbol('emoji:sports-medal', { x: 84, y: 130, size: 130, turn: -14, lifted: true }),
  ),
  // The stage is 750 wide, in the middle.
  'sorvek/3.8.1/sharebg4.png': picture(
    810,
    1300,
    sky(810, 420, '#4A45A8', '#C8629B', '#FF9A6B', '#FFD38A'),
    circle(560, 270, 130, { fill: white, opacity: 0.14 }),
    circle(560, 270, 88, { fill: '#FFF1C9' }),
    shape('M0 300L130 190L240 290L330 230L470 340L640 280L810 330V430H0Z', '#7A4FA3'),
    shape('M0 350L90 300L260 370L420 320L600 372L730 310L810 350V430H0Z', dusk),
    shape('M0 400Q200 366 420 396T810 390V1300H0Z', deepBlue),
    ...[0, 1, 2, 3].map((lane) =>
      stroke(
        `M-20 ${716 + lane * 30}C260 ${716 + lane * 30} 560 ${716 + lane * 34} 830 ${620 + lane * 50}`,
        '#FF9A6B',
        4,
        0.7 - lane * 0.15,
      ),
    ),
    athlete('jog', {
      x: 600,
      y: 790,
      scale: 0.54,
      phase: 0.4,
      top: '#FF7A4D',
      look: { bottom: '#8F9BE8' },
    }),
    box(82, 992, 646, 2, { fill: white, opacity: 0.14 }),
    ...signature(82, 1224),
  ),
  'sorvek/3.8.1/sharebg5.png': picture(
    810,
    1300,
    box(0, 0, 810, 1300, { fill: 'red' }),
    ...[120, 180, 240].map((radius) => circle(760, 20, radius, { fill: white, opacity: 0.06 })),
    ...signature(310, 88),
    box(44, 164, 722, 1070, { fill: paper, radius: 28 }),
    group({ x: 75, y: 750 }, ...inkLandscape),
    athlete('warrior', {
      x: 380,
      y: 748,
      scale: 0.52,
      phase: 0.5,
      top: red,
      look: { isBarefoot: true },
    }),
    ...dashes(100, 952, 31, sand),
    circle(44, 953, 22, { fill: red }),
    circle(766, 953, 22, { fill: colors.primaryDark }),
  ),

  'sorvek/3.8.9/bg3.png': picture(
    622,
    1192,
    box(0, 0, 622, 1192, { fill: 'violet' }),
    circle(600, 1130, 260, { fill: white, opacity: 0.1 }),
    ...dots(50, 1060, 8, 4, white, 0.3),
    aslant(
      582,
      172,
      ...note(80, 320, 560, 700),
      ...dashes(116, 634, 25, colors.edge),
      symbol('emoji:flexed-biceps', { x: 516, y: 500, size: 130, turn: -8 }),
    ),
    symbol('emoji:sports-medal', { x: 500, y: 1040, size: 150, turn: 12, lifted: true }),
  ),
  'sorvek/3.8.9/bg4.png': picture(
    622,
    1192,
    sky(622, 660, '#DCE8FF', '#FFEEDD', '#FFCFA3'),
    circle(480, 440, 130, { fill: white, opacity: 0.4 }),
    circle(480, 440, 92, { fill: '#FFB26B' }),
    shape('M0 600L110 540L220 590L340 520L470 580L622 500V700H0Z', '#9A86CF'),
    shape('M0 640L150 600L300 640L480 590L622 630V720H0Z', dusk),
    shape('M0 676Q200 640 380 660T622 654V1192H0Z', deepBlue),
    athlete('jog', {
      x: 460,
      y: 668,
      scale: 0.72,
      phase: 0.4,
      top: red,
      look: { bottom: '#5560B8' },
    }),
    ...[0, 1, 2].map((lane) =>
      stroke(
        `M240 1220C380 ${1120 + lane * 30} 500 ${1070 + lane * 36} 640 ${1050 + lane * 40}`,
        '#FF9A6B',
        3,
        0.4,
      ),
    ),
  ),
  'sorvek/3.8.9/bg5.png': picture(
    622,
    1192,
    box(0, 0, 622, 1192, { fill: 'sunset' }),
    ...signature(48, 88),
    box(20, 170, 582, 1002, { fill: paper, radius: 20 }),
    ...dashes(50, 400, 26, sand),
    circle(470, 580, 100, { fill: 'gold' }),
    athlete('tree', {
      x: 470,
      y: 716,
      scale: 0.56,
      phase: 0.5,
      top: red,
      look: { isBarefoot: true },
    }),
    group({ x: 290, y: 1150, scale: 0.45 }, ...inkLandscape),
  ),

  'sorvek/3.8.1/sq.png': target('planet-fill', 'red'),
  'sorvek/3.8.1/wx.png': target('wechat-logo-fill', 'green'),
  'sorvek/3.8.1/pyq.png': target('aperture-fill', 'sunset'),
  'sorvek/3.8.1/sj.png': target('download-simple-bold', 'blue'),
  'sorvek/3.8.9/share.png': icon('ph:export-bold', { size: 40, color: white }),
  'sorvek/3.8.9/share1.png': icon('ph:export-bold', { size: 40, color: ink }),
  'sorvek/3.8.1/people.png': icon('ph:user-circle-fill', { size: 40, color: blue }),
  'sorvek/3.8.1/health.png': icon('ph:heartbeat-fill', { size: 40, color: green }),
  'sorvek/3.8.1/course.png': icon('ph:clipboard-text-fill', { size: 40, color: orange }),
}
