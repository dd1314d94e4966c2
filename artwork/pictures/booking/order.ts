import { picture, spot, type Recipe } from '../../kinds'
import { red, white } from '../../palette'
import { circle, inside, symbol, type Part } from '../../parts'

/** A tint that fades into whatever ground the page has. */
const fading: Part = () => `
  <linearGradient id="fading" x2="0" y2="1">
    <stop offset="0" stop-color="#FFD3DA"/>
    <stop offset="0.45" stop-color="#FFE6EA" stop-opacity="0.85"/>
    <stop offset="1" stop-color="#FFF3F5" stop-opacity="0"/>
  </linearGradient>
  <rect width="750" height="560" fill="url(#fading)"/>`

export default {
  /** Behind the top of the pages on which a lesson is booked. */
  'sorvek/3.5/order_bg.png': picture(
    750,
    560,
    fading,
    inside(
      0,
      0,
      750,
      560,
      0,
      circle(700, 40, 190, { fill: white, opacity: 0.25 }),
      symbol('ph:barbell-fill', {
        x: 640,
        y: 150,
        size: 220,
        color: red,
        opacity: 0.06,
        turn: -18,
      }),
    ),
  ),
  'sorvek-miniapp/empty/group_class.png': spot('emoji:calendar', { size: 320 }),
  'sorvek/empty/coupon.png': spot('emoji:ticket', { size: 320 }),
} satisfies Record<string, Recipe>
