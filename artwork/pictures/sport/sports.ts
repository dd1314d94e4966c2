import { badge } from '../../kinds'
import { white } from '../../palette'

const sport = (name: string, ground: string) =>
  badge(name, { size: 96, ground, color: white, round: true })

export default {
  'sorvek/action/huwaipao.png': sport('ph:person-simple-run-fill', 'red'),
  'sorvek/action/tubu.png': sport('ph:person-simple-hike-fill', 'green'),
  'sorvek/action/qiX.png': sport('ph:person-simple-bike-fill', 'blue'),
  'sorvek/action/paobuji.png': sport('ph:sneaker-move-fill', 'violet'),
}
