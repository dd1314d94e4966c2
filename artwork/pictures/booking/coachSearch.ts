import { picture, spot, type Recipe } from '../../kinds'
import { brown, ink, red, white } from '../../palette'
import { box, circle, group, inside, symbol, text, textWidth, type Part } from '../../parts'
import { person } from '../../people'

/** A coach's level, in the words of the certificate. */
const level = (words: string): Recipe => {
  const width = Math.ceil(textWidth(words, 22)) + 24
  return picture(
    width * 2,
    76,
    box(0, 0, width * 2, 76, { fill: 'gold', radius: 14 }),
    text(words, width, 54, { size: 44, color: brown, align: 'middle' }),
  )
}

/** A coach as a small card: who, and how far away. */
function coachTile(
  seed: string,
  tile: { x: number; y: number; ground: string; away: string; turn?: number; scale?: number },
): Part {
  return group(
    tile,
    box(-130, -170, 260, 340, { fill: white, radius: 36, lifted: true }),
    inside(
      -112,
      -152,
      224,
      226,
      24,
      box(-112, -152, 224, 226, { fill: tile.ground }),
      person(seed, { x: -112, y: -150, size: 224 }),
    ),
    symbol('ph:map-pin-fill', { x: -52, y: 122, size: 40, color: red }),
    text(tile.away, -24, 136, { size: 38, color: ink }),
  )
}

export default {
  'sorvek/empty/coach.png': spot('figure:lifting', { size: 320 }),
  'sorvek/3.8.1/rz_my.png': level('认证教练'),
  'sorvek/3.8.1/qy_my.png': level('签约教练'),
  'sorvek/3.8.1/j1_my.png': level('一级教练'),
  'sorvek/3.8.1/j2_my.png': level('二级教练'),
  'sorvek/3.8.1/j3_my.png': level('金牌教练'),
  'sorvek/3.8.1/skImg.png': picture(
    152,
    64,
    box(0, 0, 152, 64, { fill: red, radius: 12 }),
    text('体验价', 76, 46, { size: 40, color: white, align: 'middle' }),
  ),
  /** The round button that lets coaches take a posted order. */
  'sorvek/3.8.1/freeOrder.png': picture(
    240,
    240,
    circle(120, 112, 104, { fill: 'button', lifted: true }),
    symbol('ph:lightning-fill', { x: 120, y: 82, size: 84 }),
    text('一键下单', 120, 158, { size: 40, align: 'middle' }),
  ),
  /** Coaches near the user, to choose from. */
  'sorvek/3.8.1/guideCoach.png': picture(
    1308,
    600,
    box(0, 0, 1308, 600, { fill: 'rose' }),
    circle(654, 620, 560, { fill: white, opacity: 0.35 }),
    circle(654, 620, 380, { fill: white, opacity: 0.45 }),
    coachTile('周牧野', { x: 250, y: 350, turn: -9, ground: '#DCE8FF', away: '1km' }),
    coachTile('顾清和', { x: 1058, y: 350, turn: 9, ground: '#DFF4E6', away: '850m' }),
    coachTile('沈若溪', { x: 654, y: 320, scale: 1.22, ground: '#FFEED6', away: '500m' }),
  ),
} satisfies Record<string, Recipe>
