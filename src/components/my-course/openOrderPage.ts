import { courseKind } from '@/api/booking'
import { realNameGate } from '@/common/gates'
import { $p } from '@/common/public'
import { push, type Queries } from '@/host/pages'

/** Opens the order page for the course that the page in sight publishes as its `info`. */
export async function openOrderPage(query: Queries['subPackages/coachOrUser/freeCreateOrder']) {
  if (!realNameGate()) return
  if (query.courseType !== courseKind.gym)
    return push('subPackages/coachOrUser/freeCreateOrder', query)
  $p.lessonOrderClick('gym_coach_free_mode')
  return push('subPackages/coachOrUser/gymCreateOrder', query)
}
