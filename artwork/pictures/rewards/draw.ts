import { button, confetti, edge, golden, lacquer, rim, stage } from '../../festive'
import { picture, type Recipe } from '../../kinds'
import { white } from '../../palette'
import { box, circle, symbol, text } from '../../parts'

/** The draw that welcomes a new user. */
export default {
  'sorvek/draw/title.png': picture(
    690,
    210,
    confetti(690, 200, 22),
    symbol('emoji:party-popper', { x: 84, y: 140, size: 110 }),
    symbol('emoji:party-popper', { x: 606, y: 140, size: 110, mirror: true }),
    golden('新人幸运抽奖', 345, 112, 72),
    box(205, 142, 280, 50, { fill: lacquer, radius: 25, border: rim }),
    text('注册有礼 送你一次', 345, 176, { size: 26, color: '#FFF3D0', align: 'middle' }),
  ),
  'sorvek/draw/stage.png': stage(
    650,
    760,
    374,
    box(edge, 246, 598, 252, { fill: '#8E0520', opacity: 0.45 }),
  ),
  'sorvek/draw/button.png': button('立即抽奖'),
  'sorvek/draw/won.png': picture(
    690,
    210,
    confetti(690, 200, 22),
    golden('恭喜您中奖啦', 345, 140, 76),
  ),
  'sorvek/draw/award.png': stage(
    600,
    640,
    240,
    confetti(600, 420, 18),
    circle(300, 236, 162, { fill: white, opacity: 0.2 }),
    circle(300, 236, 140, { fill: 'cream', lifted: true }),
  ),
} satisfies Record<string, Recipe>
