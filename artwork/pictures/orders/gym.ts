import { badge, picture, type Recipe } from '../../kinds'
import { blue, green, grey, orange, red, white } from '../../palette'
import { circle, group, symbol, text } from '../../parts'

/** A rubber stamp, pressed on at a slant. */
const stamp = (words: string, color: string) =>
  picture(
    144,
    144,
    group(
      { x: 72, y: 72, turn: -18 },
      circle(0, 0, 68, { fill: color, opacity: 0.06 }),
      circle(0, 0, 68, { fill: 'none', border: color, borderWidth: 4 }),
      circle(0, 0, 60, { fill: 'none', border: color, borderWidth: 1.5 }),
      ...[-1, 1].flatMap((side) =>
        [-20, 0, 20].map((x) =>
          symbol('ph:star-fill', { x, y: side * (x ? 33 : 38), size: x ? 11 : 15, color }),
        ),
      ),
      text(words, 0, 11, { size: 31, color, align: 'middle', spacing: 1 }),
    ),
  )

export default {
  'sorvek-miniapp/order/weishengxiao.png': stamp('未生效', orange),
  'sorvek-miniapp/order/meihexiao.png': stamp('未核销', green),
  'sorvek-miniapp/order/yihexiao.png': stamp('已核销', red),
  'sorvek-miniapp/order/yiguoqi.png': stamp('已过期', grey),
  'sorvek-miniapp/order/yishixiao.png': stamp('已失效', grey),
  'sorvek-miniapp/order/voucher_title.png': picture(
    200,
    40,
    text('健身房入场券', 100, 32, { size: 33, color: white, align: 'middle' }),
  ),
  'sorvek-miniapp/order/daohang.png': badge('ph:navigation-arrow-fill', {
    size: 64,
    color: blue,
    round: true,
  }),
  'sorvek-miniapp/order/gymphone.png': badge('ph:phone-fill', {
    size: 64,
    color: green,
    round: true,
  }),
  'sorvek-miniapp/Private/img1.png': badge('ph:barbell-fill', {
    size: 88,
    color: white,
    ground: 'red',
  }),
} satisfies Record<string, Recipe>
