import { pic } from '@/settings'

const levels = ['', 'rz_my', 'qy_my', 'j1_my', 'j2_my']

/** The badge of a coach's level. Any level beyond the first four has the highest. */
export const coachLevelTagImg = (level?: number | null) =>
  pic(`3.8.1/${levels[level ?? 0] || 'j3_my'}.png`)
