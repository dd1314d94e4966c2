import { appIcon, mark, wordmark } from '../../brand'
import { card } from '../../cards'
import { icon, picture } from '../../kinds'
import {
  blue,
  gold,
  green,
  grey,
  ink,
  line,
  orange,
  pastels,
  pink,
  red,
  silver,
  slate,
  white,
} from '../../palette'
import { box, circle, flat, group, shape, stroke, symbol, text, type Part } from '../../parts'
import { person } from '../../people'
import { illustration } from '../../poses'

/** A sign, as a face would be a blur where it stands beside a name. */
const sexSign = (name: string, color: string) =>
  picture(
    240,
    240,
    circle(120, 120, 120, { fill: color }),
    symbol(name, { x: 120, y: 120, size: 150, color: white }),
  )

/** A whole screen. Phones differ in height, so nothing that matters stands near an edge. */
const screen = (...parts: Part[]) => picture(750, 1624, ...parts)

/** The guide's pages: the lower third is left to the dots and the last page's button. */
const guide = (ground: string, title: string, subtitle: string, ...scenery: Part[]) =>
  screen(
    box(0, 0, 750, 1624, { fill: ground }),
    circle(660, 130, 240, { fill: white, opacity: 0.45 }),
    circle(40, 980, 200, { fill: white, opacity: 0.4 }),
    group({ x: 22, y: 44, scale: 0.94 }, ...scenery),
    text(title, 375, 1088, { size: 60, color: ink, align: 'middle' }),
    text(subtitle, 375, 1152, { size: 30, color: slate, align: 'middle', bold: false }),
  )

const stage = (ground: string): Part =>
  group(
    {},
    circle(375, 600, 340, { fill: white, opacity: 0.4 }),
    circle(375, 600, 280, { fill: ground }),
    circle(470, 480, 120, { fill: white, opacity: 0.1 }),
  )

/** A member's portrait in a white ring. */
const member = (seed: string, x: number, y: number, radius: number, ground: string): Part =>
  group(
    {},
    circle(x, y, radius + 8, { fill: white, lifted: true }),
    circle(x, y, radius, { fill: ground }),
    person(seed, { x: x - radius, y: y - radius, size: radius * 2, round: true }),
  )

/** A quieter line below a white headline. */
const below = (words: string, x: number, y: number): Part =>
  text(words, x, y, { size: 30, align: 'middle', bold: false, opacity: 0.9 })

/** The page behind the one-click login: number and button stand on the white sheet. */
const loginPage = screen(
  box(0, 0, 750, 1624, { fill: 'red' }),
  circle(640, 240, 360, { fill: white, opacity: 0.08 }),
  circle(60, 900, 300, { fill: white, opacity: 0.07 }),
  appIcon(254, 352, 96, { ground: 'paper', color: red, lifted: true }),
  text('Sorvek', 327, 374, { size: 62 }),
  below('专业教练，陪你练出好状态', 375, 454),
  shape('M0 960Q375 860 750 960V1624H0Z', white),
  illustration('figure:running', { x: 375, y: 712, size: 380 }),
)

export default {
  // First run
  'static/img/index/user/one.png': guide(
    'rose',
    '专业教练 上门陪练',
    '在家、在公园，约好时间就开练',
    stage('red'),
    illustration('figure:lifting', { x: 375, y: 630, size: 330 }),
    card(210, 350, {
      icon: 'ph:check-circle-fill',
      color: green,
      title: '教练已接单',
      line: '今天 14:30 上门',
    }),
    card(560, 880, {
      icon: 'ph:star-fill',
      color: gold,
      title: '4.9 分好评',
      line: '已上课 326 节',
    }),
  ),
  'static/img/index/user/two.png': guide(
    'sky',
    '每一步 都算数',
    '跑步、徒步、骑行，轨迹和消耗自动记录',
    stage('blue'),
    stroke('M150 770C240 830 300 700 400 770S560 830 610 740', white, 12, 0.5),
    symbol('ph:map-pin-fill', { x: 610, y: 700, size: 76 }),
    illustration('figure:running', { x: 365, y: 600, size: 350 }),
    card(200, 370, { icon: 'ph:path-bold', color: blue, title: '5.02 公里', line: '户外跑步' }),
    card(570, 880, {
      icon: 'ph:fire-fill',
      color: orange,
      title: '328 千卡',
      line: '比昨天多 12%',
    }),
  ),
  'static/img/index/user/three.png': guide(
    'peach',
    '遇见一起运动的人',
    '加入圈子，打卡、分享、互相鼓劲',
    circle(375, 600, 330, { fill: 'none', border: white, borderWidth: 4 }),
    circle(375, 600, 220, { fill: 'none', border: white, borderWidth: 4 }),
    circle(375, 600, 130, { fill: 'sunset', lifted: true }),
    symbol('emoji:raising-hands', { x: 375, y: 600, size: 150 }),
    member('lin', 200, 440, 76, pastels[0]!),
    member('su', 575, 500, 88, pastels[2]!),
    member('chen', 180, 745, 84, pastels[4]!),
    member('he', 520, 800, 70, pastels[3]!),
    member('wu', 400, 300, 58, pastels[6]!),
    card(375, 960, {
      icon: 'ph:users-three-fill',
      color: red,
      title: '晨跑圈',
      line: '1,208 人今天打卡',
    }),
  ),

  // Login
  'static/login_box.png': loginPage,
  'sorvek/3.8.20/login_close.png': icon('ph:x-bold', { size: 40, color: grey }),
  'static/login_btn.png': picture(626, 88, box(0, 0, 626, 88, { fill: 'button', radius: 44 })),
  'static/login_btn1.png': picture(232, 72, box(0, 0, 232, 72, { fill: 'button', radius: 36 })),
  'static/login_btn2.png': picture(
    232,
    72,
    box(1, 1, 230, 70, { fill: white, radius: 35, border: silver }),
  ),
  'static/other.png': picture(
    70,
    36,
    box(1, 1, 68, 34, { fill: white, radius: 17, border: red, borderWidth: 1.5 }),
    text('换号', 35, 25, { size: 20, color: red, align: 'middle' }),
  ),
  'static/check.png': icon('ph:circle', { size: 36, color: silver }),
  'static/check1.png': icon('ph:check-circle-fill', { size: 36, color: red }),
  'sorvek/login/logo.png': picture(240, 240, appIcon(120, 120, 240)),
  'sorvek/login/login_bg.png': screen(
    box(0, 0, 750, 1624, { fill: 'red' }),
    circle(640, 240, 360, { fill: white, opacity: 0.08 }),
    circle(60, 1300, 420, { fill: white, opacity: 0.07 }),
    appIcon(375, 560, 176, { ground: 'paper', color: red, lifted: true }),
    wordmark(375, 750, 76),
    below('专业教练，陪你练出好状态', 375, 816),
  ),
  // White digits and labels stand on this one.
  'sorvek/login/login_bg1.png': screen(
    box(0, 0, 750, 1624, { fill: 'night' }),
    circle(690, 160, 320, { fill: red, opacity: 0.2 }),
    circle(40, 1500, 380, { fill: red, opacity: 0.12 }),
    group({ opacity: 0.05 }, mark(470, 1180, 820)),
  ),

  // Invitation code
  'sorvek/3.7.6/invit_bg.png': screen(
    box(0, 0, 750, 1624, { fill: 'red' }),
    circle(640, 200, 340, { fill: white, opacity: 0.08 }),
    circle(40, 1320, 360, { fill: white, opacity: 0.07 }),
  ),
  'sorvek/3.7.6/invit_bg2.png': picture(
    690,
    640,
    box(0, 0, 690, 640, { fill: white, radius: 40 }),
    box(0, 0, 690, 240, { fill: 'blush', radius: 40 }),
  ),
  'sorvek/3.7.6/invit1.png': picture(
    420,
    320,
    circle(210, 170, 140, { fill: white, opacity: 0.14 }),
    symbol('emoji:wrapped-gift', { x: 210, y: 178, size: 210, lifted: true }),
    symbol('emoji:party-popper', { x: 352, y: 90, size: 84 }),
    symbol('emoji:ticket', { x: 70, y: 110, size: 84, turn: -18 }),
    symbol('emoji:sparkles', { x: 62, y: 250, size: 52 }),
  ),
  'sorvek/3.7.6/invit_title.png': picture(
    600,
    150,
    text('好友邀你来运动', 300, 66, { size: 64, align: 'middle' }),
    below('两个人练，更容易坚持', 300, 126),
  ),

  // Sex and training goal
  'sorvek/3.7.16/age_bg.png': screen(
    box(0, 0, 750, 1624, { fill: white }),
    box(0, 0, 750, 620, { fill: 'blush' }),
    circle(660, 120, 220, { fill: red, opacity: 0.05 }),
  ),
  'sorvek/3.7.7/man.png': sexSign('ph:gender-male-bold', blue),
  'sorvek/3.7.7/girl.png': sexSign('ph:gender-female-bold', pink),
  'sorvek/3.8.1/selected.png': icon('ph:check-circle-fill', { size: 40, color: red }),
  'sorvek/login/tzc.png': picture(
    400,
    300,
    flat(200, 262, 160, 14, ink, 0.1),
    box(60, 40, 280, 216, { fill: 'paper', radius: 44, border: line, borderWidth: 3 }),
    box(140, 66, 120, 56, { fill: ink, radius: 16 }),
    text('55.5', 200, 106, { size: 34, align: 'middle' }),
    ...[104, 296].flatMap((x) => [
      box(x - 20, 80, 40, 60, { fill: silver, radius: 18, opacity: 0.7 }),
      box(x - 20, 170, 40, 60, { fill: silver, radius: 18, opacity: 0.7 }),
    ]),
    symbol('ph:footprints-fill', { x: 200, y: 186, size: 96, color: red, opacity: 0.85 }),
  ),
}
