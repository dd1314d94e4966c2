import dayjs from 'dayjs'
import type { ProjectType } from '../../../src/api/sport'
import { button, choice } from '../../controls'
import { userWith } from '../../world/account/accounts'
import { coachNamed } from '../../world/booking/coaches'
import { keep } from '../../world/orders/orders'
import { pastOrder } from '../../world/orders/past'
import { writeTraining } from '../../world/safety/coachRecords'
import { effortOf } from '../../world/sport/efforts'
import { keepWorkout } from '../../world/sport/workouts'
import { now } from '../../world/state'

const plans: Record<ProjectType, { km: number; minutes: number }> = {
  0: { km: 5.2, minutes: 31 },
  1: { km: 6.4, minutes: 85 },
  2: { km: 18.6, minutes: 52 },
  3: { km: 4, minutes: 26 },
}

/** What has just ended counts for today only if it began today. */
const beginning = (minutes: number) =>
  Math.max(now() - minutes * 60_000, dayjs(now()).startOf('day').valueOf())

export function workOutToday(projectType: ProjectType, phone?: string) {
  const { id: userId, weight, height } = userWith(phone)
  const plan = plans[projectType]
  const startedAt = beginning(plan.minutes)
  const effort = effortOf({ projectType, weight: Number(weight), height: Number(height), ...plan })
  return keepWorkout({
    ...effort,
    userId,
    startedAt,
    finishedAt: startedAt + plan.minutes * 60_000,
  })!
}

export function takeLessonToday(phone?: string) {
  const minutes = 60
  const lesson = pastOrder({
    userId: userWith(phone).id,
    course: '增肌力量私教',
    coach: coachNamed('程屿'),
    stage: 'finished',
    minutes,
    at: beginning(minutes) + minutes * 60_000,
  })
  keep(lesson)
  writeTraining(lesson)
  return lesson
}

const done = '已记录，重新打开海报即可看到'

export const controls = [
  choice('今天完成运动', { 户外跑: 0, 徒步: 1, 骑行: 2, 室内跑: 3 } as const, ({ user }, sport) => {
    workOutToday(sport, user.phone)
    return done
  }),
  button('今天上完一节私教课', ({ user }) => {
    takeLessonToday(user.phone)
    return done
  }),
]
