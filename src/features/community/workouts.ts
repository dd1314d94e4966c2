import type { PostWorkout } from '@/api/community'
import type { ProjectType } from '@/api/sport'
import { treadmill } from '@/api/sports'

interface Sport {
  name: string
  icon: string
  /** The figure that tells most, with its label on a card and on the post's own page. */
  figure: keyof PostWorkout
  onCard: string
  onPage: string
  time: string
}

const running = {
  figure: 'sportSpeed',
  onCard: '平均配速:',
  onPage: '平均配速',
  time: '跑步用时',
} as const

/** How posts show a workout. */
export const sports: Record<ProjectType, Sport> = {
  0: { ...running, name: '户外跑步', icon: 'community/run.png' },
  1: {
    name: '徒步',
    icon: 'community/walk.png',
    figure: 'sportStep',
    onCard: '步数:',
    onPage: '步数',
    time: '徒步用时',
  },
  2: {
    name: '骑行',
    icon: 'community/mapicon1.png',
    figure: 'sportSpeed',
    onCard: '平均时速:',
    onPage: '时速 km/h',
    time: '骑行用时',
  },
  3: { ...running, name: '跑步机', icon: 'community/runj.png' },
}

/** A treadmill goes nowhere. */
export const mapOf = (imgPreview?: string | null, workout?: PostWorkout | null) =>
  workout?.projectType === treadmill.projectType ? '' : (imgPreview ?? '')
