import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { courseNamed } from '../../sandbox/world/booking/courses.ts'
import { keep, ordersOf } from '../../sandbox/world/orders/orders.ts'
import { pastOrder } from '../../sandbox/world/orders/past.ts'
import { kindOf, type Stage } from '../../sandbox/world/orders/stages.ts'

const courses = {
  door: '上门增肌力量',
  online: '线上减脂私教',
  gym: '增肌力量私教',
  package: '减脂塑形课包',
} as const

/** The user's latest order of a sort that is at this stage. Who has none gets one. */
export function sampleOrder(userId: string, sort: keyof typeof courses, stage: Stage) {
  const course = courses[sort]
  const atGym = sort === 'gym'
  const kind = kindOf[courseNamed(course).way]
  return (
    ordersOf(userId).find(
      (one) => one.kind === kind && one.stage === stage && !!one.gym === atGym,
    ) ?? keep(pastOrder({ userId, course, coach: coachNamed('林知远'), stage, atGym }))
  )
}
