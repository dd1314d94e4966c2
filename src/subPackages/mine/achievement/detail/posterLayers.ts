import type { AchievementRuleDetail } from '@/api/achievement'
import { dayjs } from '@/common/beijing'
import { posterCode } from '@/features/posters/code'
import { pic } from '@/settings'
import { colors } from '@/styles/tokens'

export const posterSize = { width: 600, height: 778 }

/** In the poster's pixels: a picture's upper left corner, or where a text's baseline begins. */
export type Layer = { x: number; y: number } & (
  | { src?: string; width: number; height: number; isRound?: boolean }
  | { text: string; color: string; size: number; weight: number }
)

/** From the lowest to the topmost. */
export const posterLayers = (
  { badgeImgUrl, description }: AchievementRuleDetail,
  obtainedOn: string,
  user: { name?: string; avatar?: string },
): Layer[] => [
  { src: pic('3.7.14/share_bg.png'), x: 0, y: 0, ...posterSize },
  { text: user.name ?? '', x: 118, y: 60, color: colors.night, size: 24, weight: 700 },
  { text: dayjs().format('YYYY/MM/DD'), x: 118, y: 94, color: colors.hint, size: 22, weight: 400 },
  { src: pic('3.7.14/share_bg1.png'), x: 98, y: 206, width: 400, height: 286 },
  { src: badgeImgUrl, x: 158, y: 152, width: 282, height: 282 },
  { text: description, x: 192, y: 504, color: colors.night, size: 40, weight: 500 },
  { text: `${obtainedOn}获得`, x: 196, y: 566, color: colors.body, size: 24, weight: 400 },
  { src: pic('3.7.14/share_line.png'), x: 120, y: 554, width: 40, height: 6 },
  { src: pic('3.7.14/share_line1.png'), x: 442, y: 554, width: 40, height: 6 },
  { src: pic('3.7.14/share_logo.png'), x: 40, y: 666, width: 282, height: 44 },
  { src: posterCode(), x: 480, y: 648, width: 80, height: 80 },
  { src: user.avatar, x: 40, y: 38, width: 60, height: 60, isRound: true },
]
