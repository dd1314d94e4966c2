import { icon, picture } from '../../kinds'
import { red, white } from '../../palette'
import { circle, symbol } from '../../parts'

/** It stands on any video, light or dark. */
const onDisc = (name: string, size: number) =>
  picture(
    size,
    size,
    circle(size / 2, size / 2, size / 2, { fill: '#000000', opacity: 0.4 }),
    symbol(name, { x: size / 2, y: size / 2, size: size * 0.52 }),
  )

export default {
  'static/img/index/play.png': onDisc('ph:play-fill', 160),
  'sorvek/navbar/backb.png': icon('ph:caret-left-bold', { color: white, size: 46 }),
  'sorvek/community/share.png': icon('ph:share-fat', { color: white, size: 46 }),
  'sorvek/video/hidden.png': onDisc('ph:eye-slash', 72),
  'sorvek/video/hidden1.png': onDisc('ph:eye', 72),
  'sorvek/video/like.png': icon('ph:heart', { color: white, size: 52 }),
  'sorvek/community/dz (2).png': icon('ph:heart-fill', { color: red, size: 52 }),
  'sorvek/video/comment.png': icon('ph:chat-circle-dots', { color: white, size: 52 }),
}
