import { register } from '../../sandbox/world/account/accounts.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import type { CourseName } from '../../sandbox/world/booking/courses.ts'
import { keep } from '../../sandbox/world/orders/orders.ts'
import { pastOrder } from '../../sandbox/world/orders/past.ts'
import type { Stage } from '../../sandbox/world/orders/stages.ts'
import { now } from '../../sandbox/world/state.ts'
import { male } from '../../src/api/model.ts'
import type { Phone } from '../phone.ts'

export const newcomerPhone = '13900139000'

/** Signs in somebody without orders, and answers how to give them one. */
export async function signInNewcomer(phone: Phone) {
  const { account: user } = register(newcomerPhone)
  // Links open nothing before the first questions are answered.
  user.sex = male
  await phone.signIn(user.phone)
  const coach = coachNamed('林知远')
  return (course: CourseName, stage: Stage, minutesAgo = 0) =>
    keep(pastOrder({ userId: user.id, course, coach, stage, at: now() - minutesAgo * 60_000 }))
}
