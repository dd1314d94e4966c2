import { spot } from '../../kinds'

export default {
  'sorvek/mine/noCollection.png': spot('emoji:glowing-star', { size: 320 }),
}
