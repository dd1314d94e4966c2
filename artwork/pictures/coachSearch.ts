import { picture, spot, type Recipe } from '../kinds'
import { brown, ink, red, white } from '../palette'
import { box, circle, symbol, text, textWidth } from '../parts'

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

export default {
  'sorvek/empty/coach.png': spot('emoji:person-lifting-weights', { size: 320 }),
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
  'sorvek/3.8.1/guideCoach.png': picture(
    620,
    440,
    box(0, 40, 620, 330, { fill: white, radius: 40 }),
    symbol('emoji:man-lifting-weights', { x: 150, y: 200, size: 210 }),
    text('在这里约教练', 290, 160, { size: 46, color: ink }),
    text('按距离、价格和模式挑选', 290, 222, { size: 28, color: '#8A8F99', bold: false }),
    text('最快今天就能上课', 290, 266, { size: 28, color: '#8A8F99', bold: false }),
    symbol('ph:caret-down-fill', { x: 310, y: 388, size: 80 }),
  ),
} satisfies Record<string, Recipe>
