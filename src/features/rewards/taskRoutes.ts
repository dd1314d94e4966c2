import { openTabAt } from '@/common/pushEvent'
import { startSport } from '@/components/my-todayData/startSport'
import { push, switchTab } from '@/host/pages'

const partnerDeck = '6'

/** By a task's type: where it is done. */
const taskRoutes: Partial<Record<number, () => unknown>> = {
  1: () => startSport(1),
  2: () => startSport(2),
  3: () => startSport(3),
  4: () => push('subPackages/community/release_video'),
  5: () => push('subPackages/coachOrUser/coachList'),
  7: () => push('subPackages/food/detail'),
  8: () => switchTab('pages/community/index'),
  10: () => push('subPackages/sport/index'),
  15: () => push('subPackages/dd/index'),
  17: () => openTabAt('pages/community/index', partnerDeck),
  18: () => push('subPackages/train/index'),
  19: () => push('subPackages/coachOrUser/coachList'),
}

/** Leads to where a task is done. Some are done nowhere in particular. */
export const make = (type: number) => void taskRoutes[type]?.()
