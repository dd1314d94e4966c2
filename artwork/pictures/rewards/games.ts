import { button, confetti, golden, lacquer, rays, rim, stage } from '../../festive'
import { picture, spot, type Recipe } from '../../kinds'
import { white } from '../../palette'
import { box, circle, group, symbol, text } from '../../parts'

/** The top of a game's page, which fades into the page's own red. */
const head = (title: string, line: string, emoji: string) =>
  picture(
    750,
    400,
    rays(375, 420, 620),
    group({ y: 170 }, confetti(750, 220, 20)),
    symbol(`emoji:${emoji}`, { x: 84, y: 300, size: 112, turn: -14 }),
    symbol('emoji:money-bag', { x: 668, y: 300, size: 104, turn: 16 }),
    golden(title, 375, 296, 84),
    box(205, 326, 340, 50, { fill: lacquer, radius: 25, border: rim }),
    text(line, 375, 360, { size: 26, color: '#FFF3D0', align: 'middle' }),
  )

const heading = (words: string) =>
  picture(
    300,
    64,
    box(0, 0, 300, 64, { fill: 'gold', radius: 32 }),
    ...[40, 260].map((x) => symbol('ph:star-four-fill', { x, y: 32, size: 22, color: lacquer })),
    text(words, 150, 43, { size: 30, color: lacquer, align: 'middle', spacing: 4 }),
  )

const foilPattern = Array.from({ length: 35 }, (_, index) => {
  const row = Math.floor(index / 7)
  return symbol(index % 2 ? 'ph:lightning-fill' : 'ph:gift-fill', {
    x: (index % 7) * 90 + (row % 2) * 45,
    y: 32 + row * 80,
    size: 36,
    turn: -18,
    opacity: 0.35,
  })
})

const faded: [string, string, string] = ['#F3D9D2', '#CFA59C', '#A5675E']

/** The lottery and the scratch card. */
export default {
  'sorvek/power/cj_bg.png': head('幸运大抽奖', '越活跃 越幸运', 'wrapped-gift'),
  'sorvek/power/cj_stage.png': stage(690, 660, 220),
  'sorvek/power/cj_rule.png': picture(
    96,
    52,
    box(0, 0, 130, 52, { fill: '#8E0520', opacity: 0.55, radius: 26 }),
    text('规则', 54, 35, { size: 24, align: 'middle' }),
  ),
  'sorvek/power/cj_d_do1.png': button('活跃度不足', faded),
  'sorvek/power/cj_d_do2.png': button('立即抽奖'),
  'sorvek/power/cj_d_do3.png': button('开奖中…'),
  'sorvek/power/cj_d_do4.png': button('已抽奖', faded),
  'sorvek/power/cj_miss.png': spot('emoji:pleading-face', { size: 280, ground: 'cream' }),
  'sorvek/power/win.png': stage(
    560,
    808,
    350,
    confetti(560, 560, 24),
    circle(280, 340, 162, { fill: white, opacity: 0.2 }),
  ),
  'sorvek/power/gg_bg.png': head('天天刮好礼', '每天一次 刮出好运', 'star-struck'),
  'sorvek/power/gg_stage.png': stage(690, 580, 330),
  'sorvek/power/gg_cg.png': picture(
    580,
    385,
    box(0, 0, 580, 385, { fill: '#BCC1CB' }),
    ...[60, 330].map((x) => box(x, -120, 110, 640, { fill: white, opacity: 0.16, turn: 24 })),
    ...foilPattern,
    box(110, 136, 360, 112, { fill: white, opacity: 0.75, radius: 56 }),
    symbol('emoji:backhand-index-pointing-up', { x: 176, y: 192, size: 72, turn: -20 }),
    text('刮开有惊喜', 326, 207, { size: 40, color: '#5B6270', align: 'middle', spacing: 2 }),
  ),
  'sorvek/power/gg_dj.png': picture(
    72,
    36,
    box(0, 0, 72, 36, { fill: 'red', radius: 18 }),
    text('大奖', 36, 26, { size: 22, align: 'middle' }),
  ),
  'sorvek/power/gg_prizes.png': heading('奖品一览'),
  'sorvek/power/gg_rules.png': heading('活动规则'),
} satisfies Record<string, Recipe>
