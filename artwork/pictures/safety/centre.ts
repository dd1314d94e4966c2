import { badge, icon, picture, scene } from '../../kinds'
import { blue, gold, ink, orange, red, slate, teal, white, type Ground } from '../../palette'
import { box, circle, group, shape, symbol, text } from '../../parts'

const outline = 'M0 -84Q36 -60 72 -58V0Q72 58 0 88Q-72 58 -72 0V-58Q-36 -60 0 -84Z'

/** A shield in a halo, 220 wide. */
const shield = (fill: Ground, sign: string, color: string, halo: number) =>
  picture(
    220,
    220,
    circle(110, 110, 106, { fill: white, opacity: halo }),
    group({ x: 110, y: 108 }, shape(outline, white)),
    group({ x: 110, y: 108, scale: 0.86 }, shape(outline, fill)),
    symbol(sign, { x: 110, y: 106, size: 72, color }),
    symbol('ph:sparkle-fill', { x: 198, y: 32, size: 26, color: gold }),
  )

const cover = (ground: Ground, emoji: string) =>
  scene({ width: 690, height: 380, ground, symbol: `emoji:${emoji}` })

/** A tint that fades into the page. */
const dawn = picture(
  750,
  620,
  box(0, 0, 750, 620, { fill: 'dawn' }),
  circle(640, 150, 210, { fill: white, opacity: 0.2 }),
  circle(40, 40, 130, { fill: white, opacity: 0.16 }),
)

export default {
  'sorvek/securityCenter/bg2.png': dawn,
  'sorvek/securityCenter/bg4.png': picture(
    702,
    160,
    box(0, 0, 702, 160, { fill: white }),
    circle(628, 80, 130, { fill: red, opacity: 0.03 }),
    circle(628, 80, 84, { fill: red, opacity: 0.03 }),
  ),
  'sorvek/securityCenter/icon2.png': icon('ph:chat-teardrop-dots-fill', { color: red, size: 56 }),
  'sorvek/securityCenter/icon3.png': icon('ph:shield-check-fill', { color: red, size: 36 }),
  'sorvek/securityCenter/icon4.png': badge('ph:identification-card-fill', {
    color: blue,
    size: 64,
  }),
  'sorvek/securityCenter/icon5.png': badge('ph:users-fill', { color: orange, size: 64 }),
  'sorvek/securityCenter/icon6.png': badge('ph:microphone-fill', { color: teal, size: 64 }),
  'sorvek/securityCenter/icon7.png': shield('red', 'ph:check-fat-fill', white, 0.35),

  'sorvek/securityCenter/articles/first-visit.jpg': cover('peach', 'house-with-garden'),
  'sorvek/securityCenter/articles/warning-signs.jpg': cover('rose', 'stethoscope'),
  'sorvek/securityCenter/articles/private-deals.jpg': cover('sky', 'locked-with-key'),
  'sorvek/securityCenter/articles/sprains.jpg': cover('mint', 'ice'),
  'sorvek/securityCenter/articles/night-runs.jpg': cover('night', 'crescent-moon'),

  // The alarm
  'sorvek-miniapp/securityCenter/transparentBg.png': scene({
    width: 750,
    height: 520,
    ground: 'red',
  }),
  'sorvek-miniapp/securityCenter/security.png': shield('rose', 'ph:siren-fill', red, 0.14),
  'sorvek/mine/call_btn.png': icon('ph:phone-call-fill', { color: white, size: 40 }),

  // The questionnaire
  'sorvek/3.5.1/user_bg.png': dawn,
  'sorvek/3.8.0/dobest.png': picture(
    520,
    520,
    box(0, 0, 520, 520, { fill: white, radius: 40 }),
    circle(260, 190, 124, { fill: 'rose' }),
    symbol('emoji:party-popper', { x: 260, y: 190, size: 150, lifted: true }),
    text('感谢您的反馈', 260, 396, { size: 42, color: ink, align: 'middle' }),
    text('我们会努力做得更好', 260, 450, { size: 26, color: slate, bold: false, align: 'middle' }),
  ),
}
