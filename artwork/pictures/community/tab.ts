import { colors } from '../../../src/styles/tokens'
import { badge, icon, picture, spot } from '../../kinds'
import { grey, ink, orange, pastels, red, white } from '../../palette'
import { box, circle, group, inside, symbol, text, type Part } from '../../parts'
import { person } from '../../people'
import { illustration } from '../../poses'

const face = (seed: string, x: number, y: number, size: number, ground: number): Part =>
  group(
    {},
    circle(x, y, size / 2 + 6, { fill: white, lifted: true }),
    circle(x, y, size / 2, { fill: pastels[ground] }),
    person(seed, { x: x - size / 2, y: y - size / 2, size, round: true }),
  )

/** A post as it lies on a table, around the origin. */
const snapshot = (motif: string, ground: number, place: Parameters<typeof group>[0]): Part =>
  group(
    place,
    box(-150, -190, 300, 380, { fill: white, radius: 28, lifted: true }),
    box(-130, -170, 260, 250, { fill: pastels[ground], radius: 18 }),
    illustration(motif, { x: 0, y: -45, size: 170 }, red),
    symbol('ph:heart-fill', { x: -102, y: 134, size: 52, color: red }),
    box(-62, 122, 180, 24, { fill: colors.line, radius: 12 }),
  )

const notesTab = (color: string, bold: boolean) =>
  picture(
    70,
    32,
    text('动动', 2, 26.5, { size: 28, color, bold }),
    symbol('ph:sparkle-fill', { x: 63, y: 8, size: 14, color: orange }),
  )

/** A colour that fades into the page, from the top down. */
const fading = (fill: string, height: number) =>
  picture(
    750,
    height,
    box(0, 0, 750, height, { fill: colors.page }),
    ...Array.from({ length: height / 4 }, (_, row) =>
      box(0, row * 4, 750, 4, { fill, opacity: 1 - ((row + 1) * 4) / height }),
    ),
  )

/** The community tab. */
export default {
  'sorvek/3.5.1/search.png': icon('ph:magnifying-glass-bold', { size: 40, color: ink }),
  'sorvek/3.5.1/community_add.png': icon('ph:plus-circle-fill', {
    size: 40,
    color: red,
    fill: 1.2,
  }),
  'sorvek/3.6.6/tabs.png': notesTab(ink, true),
  'sorvek/3.6.6/tabs1.png': notesTab(colors.body, false),
  'sorvek/3.8.20/community_bg.png': fading(colors.primarySoft, 176),
  'sorvek/community/topicon1.png': icon('ph:image-duotone', { size: 48, color: red }),
  'sorvek/community/topicon2.png': icon('ph:video-camera-duotone', { size: 48, color: orange }),
  'sorvek/community/all.png': badge('ph:caret-right-bold', { size: 88, color: grey, round: true }),
  'sorvek/community/zblogo.png': picture(
    96,
    124,
    circle(48, 48, 46, { fill: white, border: red, borderWidth: 4 }),
    circle(48, 48, 38, { fill: colors.primaryTint }),
    symbol('ph:video-camera-fill', { x: 48, y: 47, size: 46, color: red }),
    box(2, 86, 92, 36, { fill: 'button', radius: 18 }),
    text('直播中', 48, 112, { size: 22, align: 'middle' }),
  ),
  'sorvek/empty/emptysq1.png': picture(
    690,
    286,
    inside(
      0,
      0,
      690,
      286,
      28,
      box(0, 0, 690, 286, { fill: white }),
      circle(580, 150, 170, { fill: 'rose' }),
    ),
    text('还没有关注的动态', 40, 88, { size: 34, color: ink }),
    text('关注喜欢的人，一起动起来', 40, 134, { size: 24, color: grey, bold: false }),
    box(40, 176, 208, 64, { fill: 'button', radius: 32 }),
    text('去广场看看', 144, 217, { size: 26, align: 'middle' }),
    face('跑友', 535, 92, 100, 0),
    face('瑜伽', 490, 200, 84, 2),
    face('铁友', 608, 204, 96, 3),
  ),
  'sorvek/3.7.13/index2.png': picture(
    1308,
    600,
    box(0, 0, 1308, 600, { fill: 'rose' }),
    circle(654, 620, 560, { fill: white, opacity: 0.35 }),
    circle(654, 620, 380, { fill: white, opacity: 0.45 }),
    snapshot('emoji:green-salad', 2, { x: 290, y: 330, turn: -9 }),
    snapshot('figure:boxing', 0, { x: 1018, y: 330, turn: 9 }),
    snapshot('figure:running', 3, { x: 654, y: 305, scale: 1.22 }),
  ),

  // Circles
  'sorvek/3.5.2/banner1.png': fading('#FFD9B8', 624),
  'sorvek/3.5.2/banner.png': picture(
    750,
    370,
    box(0, 0, 750, 370, { fill: 'sunset' }),
    circle(600, 150, 210, { fill: white, opacity: 0.12 }),
    circle(600, 150, 130, { fill: white, opacity: 0.14 }),
    text('找到你的运动圈子', 52, 104, { size: 46 }),
    text('有人一起，更容易坚持', 52, 154, { size: 26, bold: false, opacity: 0.9 }),
    box(52, 194, 208, 68, { fill: white, radius: 34 }),
    symbol('ph:plus-bold', { x: 90, y: 228, size: 26, color: red }),
    text('创建圈子', 112, 238, { size: 28, color: red }),
    face('跑友', 552, 100, 112, 0),
    face('瑜伽', 512, 222, 92, 2),
    face('铁友', 642, 212, 104, 3),
  ),
  'sorvek/3.5.2/topbox2.png': picture(
    690,
    220,
    box(0, 0, 690, 220, { fill: white }),
    symbol('emoji:fire', { x: 176, y: 46, size: 34 }),
  ),
  'sorvek/empty/empty_coupon.png': spot('emoji:magnifying-glass-tilted-left', { size: 320 }),
  'sorvek/community/time.png': icon('ph:clock', { size: 32, color: grey }),
  'sorvek/community/people.png': icon('ph:users', { size: 32, color: grey }),
  'sorvek/community/zanicon.png': icon('ph:thumbs-up-fill', { size: 40, color: red }),
  'sorvek/sport/wdianzan.png': icon('ph:thumbs-up', { size: 40, color: grey }),
}
