import { ride, hike, outdoorRun } from '@/api/sports'
import { openTabAt } from '@/common/pushEvent'
import { startSport } from '@/components/my-todayData/startSport'
import { push, switchTab } from '@/host/pages'

const partnerDeck = '6'

/** By a task's type: where it is done. */
const taskRoutes: Partial<Record<number, () => unknown>> = {
  1: () => startSport(outdoorRun.moveType),
  2: () => startSport(hike.moveType),
  3: () => startSport(ride.moveType),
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
