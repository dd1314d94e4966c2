import type { SportMusicItem } from '../../../src/api/sport'
import { refuse } from '../../answer'

/** The artwork's name of each piece, its title and its line. */
const entries = [
  ['sunrise', '迎着晨光', '150 BPM · 明亮的钢琴，唤醒身体'],
  ['neon', '霓虹夜跑', '160 BPM · 电子节拍，穿过整座城'],
  ['sprint', '最后一公里', '180 BPM · 踩准步频，全力冲刺'],
  ['breeze', '江畔微风', '132 BPM · 轻快木琴，适合慢跑'],
  ['valley', '山谷回声', '104 BPM · 笛声悠扬，一路向上'],
  ['coast', '海岸线', '124 BPM · 顺风骑行，踏频刚好'],
  ['heartbeat', '心跳加速', '170 BPM · 节奏跑的好搭档'],
  ['bamboo', '竹林小径', '112 BPM · 国风弹拨，且行且听'],
  ['stars', '星空漫游', '140 BPM · 长距离，慢慢跑'],
  ['blaze', '燃脂时刻', '165 BPM · 鼓点不停，汗水不止'],
  ['rain', '雨后初晴', '118 BPM · 快走与热身'],
  ['breath', '深呼吸', '84 BPM · 放松拉伸，平复心率'],
]

export const pieces = entries.map(([name, type, introduction], index): SportMusicItem => ({
  id: String(1_871_000_000_000_870_001n + BigInt(index)),
  img: `/files/world/music/${name}.jpg`,
  type,
  introduction,
  audio: `/files/world/music/${name}.mp3`,
}))

/** For an id that a call names. */
export const pieceWith = (id: string) =>
  pieces.find((piece) => piece.id === id) ?? refuse('该音乐已下架')
