import { colors } from '../../../src/styles/tokens'
import { badge, icon, picture, spot, type Recipe } from '../../kinds'
import { blue, gold, orange, red, silver, white } from '../../palette'
import { box, circle, symbol, text } from '../../parts'

export default {
  'sorvek/wallet/bg.png': picture(
    702,
    400,
    box(0, 0, 702, 400, { fill: 'red' }),
    circle(640, 30, 210, { fill: white, opacity: 0.08 }),
    circle(470, 400, 170, { fill: white, opacity: 0.06 }),
    symbol('ph:wallet-fill', { x: 610, y: 330, size: 200, turn: -16, opacity: 0.1 }),
  ),
  'sorvek/live/euro.png': picture(
    128,
    128,
    circle(64, 64, 62, { fill: gold }),
    circle(64, 62, 58, { fill: colors.goldLight }),
    circle(64, 62, 45, { fill: colors.star, border: colors.goldTint, borderWidth: 4 }),
    text('S', 64, 86, { size: 66, align: 'middle' }),
  ),
  'sorvek/coachMine/eye1.png': icon('ph:eye-slash-bold', { size: 36, color: white }),
  'sorvek/coachMine/eye2.png': icon('ph:eye-bold', { size: 36, color: white }),
  'sorvek/wallet/minors.png': badge('ph:hand-coins-fill', { size: 88, color: orange }),
  'sorvek/wallet/record.png': icon('ph:receipt-fill', { size: 44, color: blue }),
  'sorvek/wallet/img1.png': icon('ph:radio-button-fill', { size: 36, color: red }),
  'sorvek/wallet/img2.png': picture(
    36,
    36,
    circle(18, 18, 11, { fill: white, border: silver, borderWidth: 3 }),
  ),
  'sorvek/empty/wallet.png': spot('emoji:purse', { size: 320 }),
  'sorvek/empty/coins.png': spot('emoji:coin', { size: 320 }),
  'sorvek/empty/payee.png': spot('emoji:credit-card', { size: 320 }),
} satisfies Record<string, Recipe>
