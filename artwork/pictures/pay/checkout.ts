import { badge, picture, type Recipe } from '../../kinds'
import { blue, green } from '../../palette'
import { box, text } from '../../parts'

export default {
  'sorvek/pay/wechat.png': badge('ph:wechat-logo-fill', { size: 64, color: green }),
  'sorvek/pay/alipay.png': picture(
    64,
    64,
    box(0, 0, 64, 64, { fill: blue, opacity: 0.1, radius: 19 }),
    text('支', 32, 45, { size: 36, color: blue, align: 'middle' }),
  ),
} satisfies Record<string, Recipe>
