import { badge, picture, spot } from '../../kinds'
import { blue, green, grey, orange, red, white } from '../../palette'
import { box, circle, symbol, text } from '../../parts'
import { ware } from '../../world/goods'

/** Where a prize stands. */
const state = (words: string, color: string) =>
  picture(
    112,
    44,
    box(0, 0, 112, 44, { fill: color, opacity: 0.12, radius: 22 }),
    text(words, 56, 31, { size: 24, color, align: 'middle' }),
  )

const status = (name: string) => badge(name, { size: 88, color: white, ground: 'red', round: true })

export default {
  'sorvek/energyStore/window.png': picture(
    300,
    220,
    circle(160, 130, 88, { fill: white, opacity: 0.16 }),
    ware('bottle', 'green', { x: 214, y: 198, scale: 0.46, turn: 6 }),
    ware('kettlebell', 'orange', { x: 124, y: 206, scale: 0.42 }),
    symbol('emoji:high-voltage', { x: 44, y: 70, size: 52, turn: -10 }),
    symbol('emoji:sparkles', { x: 278, y: 96, size: 36 }),
  ),
  'sorvek/energyStore/success.png': spot('emoji:wrapped-gift', { size: 320 }),
  'sorvek/energyStore/failure.png': spot('emoji:low-battery', { size: 320, ground: 'mist' }),
  'sorvek/energyStore/noOrders.png': spot('emoji:package', { size: 320 }),
  'sorvek/energyStore/packing.png': status('ph:package-fill'),
  'sorvek/energyStore/underWay.png': status('ph:truck-fill'),
  'sorvek/energyStore/done.png': status('ph:check-bold'),
  'sorvek/energyStore/address.png': badge('ph:map-pin-fill', { size: 68, color: red, round: true }),

  'sorvek/mine/prize_sw_wdj.png': state('未兑奖', red),
  'sorvek/mine/prize_sw_dfh.png': state('待发货', orange),
  'sorvek/mine/prize_sw_dsh.png': state('待收货', blue),
  'sorvek/mine/prize_sw_ywc.png': state('已完成', green),
  'sorvek/mine/ddj.png': state('待兑奖', red),
  'sorvek/mine/ydj.png': state('已兑奖', green),
  'sorvek/mine/ygq.png': state('已过期', grey),
}
