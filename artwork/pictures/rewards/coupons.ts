import { picture, scene, spot, type Recipe } from '../../kinds'
import { slate, white } from '../../palette'
import { box, circle, group, symbol, text } from '../../parts'

const star = (x: number, y: number) => symbol('ph:star-fill', { x, y, size: 14, color: slate })

const stamp = (words: string) =>
  picture(
    128,
    128,
    group(
      { x: 64, y: 64, turn: -20 },
      circle(0, 0, 60, { fill: white, border: slate, borderWidth: 4 }),
      circle(0, 0, 51, { fill: white, border: slate, borderWidth: 1.5 }),
      ...[-18, 0, 18].flatMap((x) => [star(x, x ? -28 : -33), star(x, x ? 28 : 33)]),
      text(words, 0, 10, { size: 28, color: slate, align: 'middle' }),
    ),
  )

/** The old coupons, and the web pages behind the banners. */
export default {
  'sorvek/coupon/used.png': stamp('已使用'),
  'sorvek/coupon/lapsed.png': stamp('已失效'),
  'sorvek/coupon/userBg.png': picture(
    750,
    400,
    box(0, 0, 750, 400, { fill: 'red' }),
    circle(680, 30, 190, { fill: white, opacity: 0.1 }),
    circle(60, 230, 130, { fill: white, opacity: 0.08 }),
  ),
  'sorvek/site/gift.png': spot('emoji:wrapped-gift', { size: 360, ground: 'gold' }),
  'sorvek/site/run.jpg': scene({
    width: 750,
    height: 420,
    ground: 'green',
    symbol: 'figure:running',
    headline: '城市公益跑',
    line: '每一公里，都算数',
  }),
  'sorvek/site/guide-coach.png': spot('figure:lifting', { size: 160 }),
  'sorvek/site/guide-run.png': spot('emoji:running-shoe', { size: 160, ground: 'sky' }),
  'sorvek/site/guide-food.png': spot('emoji:green-salad', { size: 160, ground: 'mint' }),
  'sorvek/site/guide-friends.png': spot('emoji:handshake', { size: 160, ground: 'lilac' }),
  'sorvek/site/guide-energy.png': spot('emoji:high-voltage', { size: 160, ground: 'cream' }),
} satisfies Record<string, Recipe>
