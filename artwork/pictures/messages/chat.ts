import { icon } from '../../kinds'
import { grey, gold, orange } from '../../palette'

export default {
  // The card of a finished lesson
  'sorvek/index/close.png': icon('ph:x-bold', { color: grey, size: 40 }),
  'sorvek/index/pop/img1.png': icon('ph:lightning-fill', { color: gold, size: 32 }),
  'sorvek/index/pop/img2.png': icon('ph:fire-fill', { color: orange, size: 32 }),
}
