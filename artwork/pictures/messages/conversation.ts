import { badge, icon, picture, spot } from '../../kinds'
import { blue, green, ink, orange, purple, red, silver, white } from '../../palette'
import { box, circle, stroke, symbol } from '../../parts'

const key = (name: string) => icon(name, { color: ink, size: 56 })

const tile = (name: string, color: string) =>
  picture(
    112,
    112,
    box(0, 0, 112, 112, { fill: white, radius: 32 }),
    symbol(name, { x: 56, y: 56, size: 56, color }),
  )

const waves = [10, 22, 14, 34, 48, 26].map((height, index) =>
  stroke(`M${7 + index * 14} ${28 - height / 2}v${height}`, white, 6, 0.4 + index * 0.12),
)

export default {
  // The composer
  'sorvek/3.7.7/audio.png': key('ph:microphone'),
  'sorvek/3.7.7/jq.png': key('ph:keyboard'),
  'sorvek/3.7.7/bq1.png': key('ph:smiley'),
  'sorvek/message/more.png': key('ph:plus-circle'),
  'sorvek/message/imgs.png': tile('ph:image-fill', blue),
  'sorvek/message/imgs1.png': tile('ph:camera-fill', orange),
  'sorvek/message/video.png': tile('ph:video-camera-fill', purple),
  'sorvek/message/location.png': tile('ph:map-pin-fill', green),
  'sorvek/3.7.7/record.png': picture(84, 56, ...waves),

  // Above the messages
  'sorvek-miniapp/order/phone.png': icon('ph:phone-call-fill', { color: red, size: 36 }),
  'sorvek-miniapp/order/lab.png': icon('ph:shield-warning-fill', { color: red, size: 28 }),
  'sorvek/3.6.4/notice.png': icon('ph:megaphone-fill', { color: red, size: 32 }),

  // Among them
  'sorvek/3.8.1/info_class.png': badge('ph:clipboard-text-fill', { color: red, size: 100 }),
  'sorvek/empty/chat.png': spot('emoji:waving-hand', { size: 320 }),
  'sorvek-miniapp/default/avatar2.png': picture(
    120,
    120,
    box(0, 0, 120, 120, { fill: silver }),
    symbol('ph:user-fill', { x: 60, y: 66, size: 84 }),
  ),
  'sorvek/community/delup.png': picture(
    56,
    56,
    circle(28, 28, 28, { fill: ink, opacity: 0.8 }),
    symbol('ph:x-bold', { x: 28, y: 28, size: 30 }),
  ),
}
