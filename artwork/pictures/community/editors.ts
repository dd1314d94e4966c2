import { badge, icon } from '../../kinds'
import { grey, ink, red, slate, white } from '../../palette'

/** Publishing and searching. */
export default {
  'sorvek/community/addressh.png': icon('ph:map-pin', { color: ink, size: 40 }),
  'sorvek/community/r_arrow.png': icon('ph:caret-right-bold', { color: grey, size: 28 }),
  'sorvek/community/upimg.png': icon('ph:video-camera', { color: grey, size: 56 }),
  'sorvek/community/checkbtn.png': icon('ph:check-bold', { color: red, size: 40 }),
  'sorvek/mine/del_img.png': badge('ph:x-bold', {
    color: white,
    ground: slate,
    size: 40,
    round: true,
  }),
}
