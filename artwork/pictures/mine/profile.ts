import { icon } from '../../kinds'
import { grey } from '../../palette'

export default {
  'sorvek/mine/code1.png': icon('ph:qr-code', { size: 40, color: grey }),
}
