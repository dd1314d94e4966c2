import { icon, picture, scene, type Recipe } from '../../kinds'
import { gold, green, grey, ink, red, silver, slate, white } from '../../palette'
import { box, circle, shape, symbol, text } from '../../parts'
import { voice } from '../../sound'

const status = (name: string, color = red) => icon(`ph:${name}`, { size: 48, color })

/** The entries of the bar below an order. */
const entries = {
  jjqz: status('siren-duotone'),
  sx1: status('chat-circle-dots', ink),
  zdxy: status('phone-call', ink),
  contact: status('headset', ink),
  edit: status('heartbeat', ink),
  cancel: status('x-circle', ink),
  tsjb: status('warning-circle', ink),
  xljl: status('clipboard-text', ink),
  ds: status('gift', ink),
  success: status('stop-circle', ink),
}

const sparkle = (x: number, y: number, size: number) =>
  symbol('ph:sparkle-fill', { x, y, size, color: white, opacity: 0.85 })

export default {
  ...Object.fromEntries(
    Object.entries(entries).map(([name, it]) => [`sorvek/3.5/${name}.png`, it]),
  ),
  'sorvek-miniapp/order/sx1.png': entries.sx1,
  'sorvek-miniapp/order/zdxy.png': entries.zdxy,
  'sorvek-miniapp/order/contact.png': entries.contact,
  'sorvek-miniapp/order/tsjb.png': entries.tsjb,
  'sorvek-miniapp/order/ds.png': entries.ds,
  'sorvek-miniapp/order/sk.png': status('video-camera-fill'),
  /** Both an entry and the status of a cancelled order. */
  'sorvek-miniapp/order/cancel.png': entries.cancel,

  'sorvek-miniapp/model/time.png': status('clock-fill'),
  'sorvek-miniapp/coach/people1.png': status('user-circle-check-fill'),
  'sorvek-miniapp/coach/time2.png': status('clock-user-fill'),
  'sorvek-miniapp/order/ydd.png': status('calendar-check-fill'),
  'sorvek-miniapp/order/success.png': status('check-circle-fill', green),
  'sorvek-miniapp/order/time.png': status('timer-bold'),

  'sorvek-miniapp/order/coupon.png': status('ticket-fill'),
  'sorvek-miniapp/order/card.png': status('credit-card-fill'),
  'sorvek-miniapp/empty/emptyImg.png': scene({
    width: 400,
    height: 300,
    ground: 'rose',
    symbol: 'emoji:person-lifting-weights',
  }),
  'sorvek/3.5.2/tips.png': status('info', silver),
  'sorvek/3.8.2/share-my-course.png': status('export-bold', slate),
  'sorvek/3.7.9/img3.png': picture(64, 36, text('千卡', 0, 28, { size: 28, color: grey })),

  /** The energy card: its head, what lies beside the number, and its way out. */
  'sorvek/3.8.1/getPower2.png': picture(
    1180,
    800,
    box(0, 0, 1180, 800, { fill: 'sunset' }),
    circle(590, 520, 330, { fill: white, opacity: 0.12 }),
    circle(590, 520, 230, { fill: white, opacity: 0.18 }),
    shape('M0 700Q590 830 1180 700V801H0Z', white),
    text('恭喜完成课程', 590, 160, { size: 84, align: 'middle', spacing: 4 }),
    text('每一次坚持，都有能量奖励', 590, 245, { size: 48, align: 'middle', bold: false }),
    circle(590, 520, 165, { fill: white, lifted: true }),
    symbol('emoji:high-voltage', { x: 590, y: 520, size: 230 }),
    sparkle(230, 430, 70),
    sparkle(960, 380, 50),
    sparkle(900, 590, 80),
  ),
  'sorvek/3.8.1/left_course.png': picture(
    96,
    96,
    symbol('emoji:party-popper', { x: 48, y: 54, size: 72 }),
    symbol('ph:sparkle-fill', { x: 14, y: 14, size: 22, color: gold }),
  ),
  'sorvek/3.8.1/close_1.png': status('x-circle-light', white),
  'sorvek-miniapp/mp3/calssOver.mp3': voice('课程已结束，感谢您的坚持', 'G5 E5 C5'),
} satisfies Record<string, Recipe>
