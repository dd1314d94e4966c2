import { badge } from '../../kinds'
import { mist, slate, white } from '../../palette'

const target = (name: string, ground: string, color: string) =>
  badge(name, { size: 104, ground, color, round: true })

/** The share sheet. */
export default {
  'sorvek/action/wechat.png': target('ph:wechat-logo-fill', 'green', white),
  'sorvek/3.7.6/wechat.png': target('ph:wechat-logo-fill', 'green', white),
  'sorvek/action/pyq.png': target('ph:aperture-fill', 'sunset', white),
  'sorvek/3.7.6/pyq.png': target('ph:aperture-fill', 'sunset', white),
  'sorvek/sport/weixinpyq.png': target('ph:aperture-fill', 'sunset', white),
  'sorvek/community/jb.png': target('ph:warning', mist, slate),
  'sorvek/community/bxh.png': target('ph:heart-break', mist, slate),
  'sorvek/community/sc.png': target('ph:trash', mist, slate),
}
