import { badge } from '../../kinds'
import { white } from '../../palette'

/** By the backend's code; the last stands for a day's steps. */
export const sportBadges = [
  ['ph:person-simple-run-fill', 'red'],
  ['ph:person-simple-hike-fill', 'green'],
  ['ph:person-simple-bike-fill', 'blue'],
  ['ph:sneaker-move-fill', 'violet'],
  ['ph:footprints-fill', 'sunset'],
].map(([name, ground]) => badge(name, { size: 96, ground, color: white, round: true }))

export default {
  'sorvek/action/huwaipao.png': sportBadges[0],
  'sorvek/action/tubu.png': sportBadges[1],
  'sorvek/action/qiX.png': sportBadges[2],
  'sorvek/action/paobuji.png': sportBadges[3],
}
