import { badge, icon, picture, spot } from '../../kinds'
import { grey, mist, red, slate, white } from '../../palette'
import { box, circle, symbol } from '../../parts'

const floating = (name: string) =>
  picture(
    112,
    112,
    circle(56, 56, 55, { fill: white }),
    circle(56, 56, 51, { fill: 'button' }),
    symbol(name, { x: 56, y: 56, size: 52, color: white }),
  )

/** A circle's pages. */
export default {
  'sorvek/community/zanicon1.png': icon('ph:thumbs-up-fill', { size: 40, color: red }),
  'sorvek/community/zanicon2.png': icon('ph:thumbs-up', { size: 40, color: grey }),
  'sorvek/3.5.3/edit.png': badge('ph:pencil-simple-line', {
    size: 104,
    ground: mist,
    color: slate,
    round: true,
  }),
  'sorvek/3.5.4/detailBg.png': picture(
    686,
    132,
    box(0, 0, 686, 132, { fill: 'rose' }),
    circle(590, 66, 190, { fill: white, opacity: 0.2 }),
    circle(590, 66, 130, { fill: white, opacity: 0.2 }),
  ),
  'sorvek/3.6.4/nojoin.png': spot('emoji:locked-with-key', { size: 320 }),
  'sorvek/3.6.4/noCircle.png': spot('emoji:handshake', { size: 320 }),
  'sorvek/3.6.4/addCommunity.png': floating('ph:plus-bold'),
  'sorvek/3.6.4/addAct.png': floating('ph:megaphone-fill'),
}
