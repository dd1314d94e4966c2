import { demoUser } from '../account/accounts'
import { coachNamed, priceOf, type Coach } from '../booking/coaches'
import { courseNamed, type CourseName } from '../booking/courses'
import type { Order } from './orders'
import { newId, now } from '../state'
import { totalPrice } from './price'
import { kindOf, statuses, type Actor, type Stage } from './stages'

/** The way of an order that goes well. */
const road: [Stage, Actor][] = [
  ['unpaid', 'user'],
  ['paid', 'user'],
  ['accepted', 'coach'],
  ['ready', 'coach'],
  ['running', 'user'],
  ['finished', 'coach'],
  ['evaluated', 'user'],
]

/** Every stage on the way to this one, an hour apart, the last of them at `at`. */
function historyUntil(stage: Stage, at: number): Order['history'] {
  const place = road.findIndex(([passed]) => passed === stage)
  const way: [Stage, Actor][] =
    place < 0
      ? [...road.slice(0, stage === 'givenUp' ? 1 : 2), [stage, 'user']]
      : road.slice(0, place + 1)
  return way.map(([passed, by], index) => ({
    stage: passed,
    by,
    at: at - (way.length - 1 - index) * 3_600_000,
  }))
}

interface Past {
  userId: string
  course: CourseName
  coach: Coach
  stage: Stage
  /** When it came there. */
  at?: number
  minutes?: number
}

/** An order that has come as far as `stage`. */
export function pastOrder({
  userId,
  course: name,
  coach,
  stage,
  at = now(),
  minutes,
}: Past): Order {
  const course = courseNamed(name)
  const kind = kindOf[course.way]
  const history = historyUntil(stage, at).filter((passed) => passed.stage in statuses[kind])
  return {
    number: newId(),
    kind,
    mode: 2,
    userId,
    coach,
    course,
    minutes: minutes ?? course.minutes,
    cityCode: coach.district.code,
    startsAt: course.way === 'door' || course.way === 'online' ? at : undefined,
    remark: '',
    price: totalPrice({ lesson: priceOf(course, coach), lessons: course.lessons }),
    stage,
    history,
  }
}

/** What the demo user has behind her, the oldest first. */
const past: [course: CourseName, coach: string, stage: Stage, daysAgo: number][] = [
  ['线上瑜伽私教', '江晚舟', 'refunded', 88],
  ['增肌力量私教', '程屿', 'refunded', 80],
  ['线上瑜伽私教', '沈若溪', 'evaluated', 71],
  ['上门增肌力量', '林知远', 'evaluated', 60],
  ['力量进阶课包', '魏长风', 'paid', 52],
  ['瑜伽私教', '江晚舟', 'evaluated', 45],
  ['拳击燃脂', '周牧野', 'cancelled', 33],
  ['上门增肌力量', '白景行', 'cancelled', 30],
  ['线上瑜伽私教', '沈若溪', 'finished', 21],
  ['上门增肌力量', '魏长风', 'givenUp', 16],
  ['瑜伽私教', '沈若溪', 'finished', 9],
  ['上门增肌力量', '林知远', 'finished', 6],
  ['线上瑜伽私教', '江晚舟', 'refunding', 3],
  ['拳击燃脂', '叶初晴', 'refunding', 2],
  ['上门增肌力量', '高远', 'refunding', 1],
]

export const demoOrders = () =>
  past.map(([course, name, stage, daysAgo]) =>
    pastOrder({
      userId: demoUser.id,
      course,
      coach: coachNamed(name),
      stage,
      at: now() - daysAgo * 86_400_000,
    }),
  )
