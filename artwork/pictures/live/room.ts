import { badge, icon, picture } from '../../kinds'
import { brown, gold, grey, ink, slate, white } from '../../palette'
import { box, circle, symbol, text } from '../../parts'

/** A round button on the live picture. */
export const onVideo = (name: string) =>
  picture(
    76,
    76,
    circle(38, 38, 38, { fill: ink, opacity: 0.55 }),
    symbol(name, { x: 38, y: 38, size: 46 }),
  )

export const tool = (name: string) =>
  badge(name, { size: 96, color: white, ground: slate, round: true })

export default {
  'sorvek/live/star.png': icon('ph:star-fill', { color: white, size: 24 }),
  'sorvek/live/star2.png': picture(
    68,
    34,
    box(0, 0, 68, 34, { fill: 'sunset', radius: 17 }),
    symbol('ph:star-fill', { x: 19, y: 17, size: 20 }),
  ),
  'sorvek/live/dia.png': icon('ph:sketch-logo-fill', { color: white, size: 24 }),
  'sorvek/live/money.png': picture(
    36,
    36,
    circle(18, 18, 18, { fill: gold }),
    circle(18, 18, 14, { fill: 'gold' }),
    text('S', 18, 25.5, { size: 20, color: brown, align: 'middle' }),
  ),
  'sorvek/live/gift2.png': onVideo('emoji:wrapped-gift'),
  'sorvek/live/more.png': onVideo('ph:dots-three-bold'),
  'sorvek/live/clear.png': tool('ph:broom'),
  'sorvek/live/report.png': tool('ph:warning'),
  'sorvek/live/manages.png': tool('ph:user-gear'),
  'sorvek/live/return.png': icon('ph:arrow-u-up-left-bold', { color: white, size: 32 }),
  'sorvek/live/qixie.png': icon('ph:barbell-fill', { color: grey, size: 36 }),
}
