import { orderKind, bookingMode } from '../../../src/api/order'
import dayjs from 'dayjs'
import { demoUser } from '../account/accounts'
import { coachNamed, priceOf, type Coach } from '../booking/coaches'
import { courseNamed, type CourseName } from '../booking/courses'
import { gymsFor, roomsFor } from '../booking/gyms'
import { isTaken, nextStart } from '../booking/slots'
import { demoUsedCoupon } from '../rewards/coupons'
import { distance } from '../shell/regions'
import { now } from '../state'
import { demoUsedCardNo } from '../wallet/countCards'
import { homeOf } from './door'
import type { Order } from './orders'
import { fareBetween, totalPrice } from './price'
import { kindOf, newOrderNumber, statuses, type Actor, type Stage } from './stages'

const minute = 60_000

type Leg = [stage: Stage, by: Actor, minutesAfterTheLast: number]

/** The way of an order that goes well. */
const road = (lesson: number): Leg[] => [
  ['unpaid', 'user', 0],
  ['paid', 'user', 1],
  ['accepted', 'coach', 3],
  ['ready', 'coach', 21 * 60 + 17],
  ['running', 'user', 9],
  ['finished', 'coach', lesson],
  ['evaluated', 'user', 24],
]

function wayTo(stage: Stage, lesson: number): Leg[] {
  const legs = road(lesson)
  if (stage === 'givenUp') return [legs[0], [stage, 'user', 6]]
  if (stage === 'paused') return [...legs.slice(0, 5), [stage, 'coach', 10]]
  if (stage === 'timeUp') return [...legs.slice(0, 5), [stage, 'clock', lesson]]
  const place = legs.findIndex(([passed]) => passed === stage)
  return place < 0 ? [...legs.slice(0, 2), [stage, 'user', 4]] : legs.slice(0, place + 1)
}

/** Every stage on the way to this one, the last of them at `at`. */
function historyUntil(stage: Stage, lesson: number, at: number) {
  const history: Order['history'] = []
  for (const [passed, by, minutes] of wayTo(stage, lesson).reverse()) {
    history.unshift({ stage: passed, by, at })
    at -= minutes * minute
    // What was booked the day before was not booked at night.
    if (passed === 'ready' && dayjs(at).hour() < 8) at -= 10 * 60 * minute
  }
  return history
}

/** Whether a lesson would leave less than an hour to one of the others. */
const crowds = (others: Order[], from: number, minutes: number) =>
  others.some(
    (other) =>
      other.startsAt &&
      from < other.startsAt + (other.minutes + 60) * minute &&
      other.startsAt < from + (minutes + 60) * minute,
  )

/** A lesson that has begun was booked for that half hour; any other, for the next day's evening. */
function bookedStart(history: Order['history'], isFree: (from: number) => boolean) {
  const begun = history.find(({ stage }) => stage === 'running')
  if (begun) return Math.floor(begun.at / (30 * minute)) * 30 * minute
  let start = dayjs(history.at(-1)!.at).add(1, 'day').hour(19).startOf('hour')
  while (!isFree(start.valueOf()))
    start = start.hour() > 9 ? start.subtract(1, 'hour') : start.add(34, 'hour')
  return start.valueOf()
}

interface Past {
  userId: string
  course: CourseName
  coach: Coach
  stage: Stage
  /** When it came there. */
  at?: number
  minutes?: number
  /** A free coach's course or a lesson of a package, booked in a room of the gym nearest to the coach. */
  atGym?: boolean
  /** What it was paid with, beside money. */
  cardNo?: string
  coupon?: typeof demoUsedCoupon
  /** The user's other lessons, which it keeps clear of. */
  beside?: Order[]
}

/** An order that has come as far as `stage`. */
export function pastOrder({ userId, coach, stage, at = now(), atGym, ...past }: Past): Order {
  const course = courseNamed(past.course)
  const kind = atGym ? kindOf.free : kindOf[course.way]
  const minutes = past.minutes ?? course.minutes
  const history = historyUntil(stage, minutes, at).filter((one) => one.stage in statuses[kind])
  // An online lesson is begun by its coach.
  for (const entry of history)
    if (kind === orderKind.online && entry.stage === 'running') entry.by = 'coach'
  const door = course.way === 'door' ? homeOf(userId) : undefined
  const [gym] = atGym
    ? gymsFor(coach.district.code, course).sort((a, b) => distance(coach, a) - distance(coach, b))
    : []
  const room = gym && roomsFor(gym, course)[0]
  const place = door ?? gym
  const fare = place && fareBetween(coach, place)
  const diaries = room ? [coach.id, room.id] : [coach.id]
  const isFree = (from: number) =>
    !isTaken(diaries, from, minutes) && !crowds(past.beside ?? [], from, minutes)
  // A coach opens the classroom for the lesson that is next.
  const isNext = kind === orderKind.online && stage === 'ready'
  const startsAt = isNext ? nextStart() : bookedStart(history, isFree)
  return {
    number: newOrderNumber(kind),
    kind,
    mode: bookingMode.chosen,
    userId,
    coach,
    course,
    minutes,
    cityCode: coach.district.code,
    startsAt: place || kind === orderKind.online ? startsAt : undefined,
    door,
    gym,
    room,
    remark: '',
    price: totalPrice({
      lesson: priceOf(course, coach),
      lessons: course.lessons,
      room: room?.price,
      fare: fare?.price,
      coupon: past.coupon,
      hasCard: !!past.cardNo,
    }),
    couponId: past.coupon?.id,
    cardNo: past.cardNo,
    fareNote: fare?.remark,
    stage,
    history,
  }
}

/** A lesson that the coach has booked from a package, which pays for all of it. */
export function lessonFrom(pack: Order, stage: Stage, at = now()): Order {
  const { userId, coach, course, price } = pack
  const name = course.name as CourseName
  const lesson = pastOrder({ userId, course: name, coach: coach!, stage, at, atGym: true })
  lesson.history[0].by = 'coach'
  return {
    ...lesson,
    packageNumber: pack.number,
    price: totalPrice({ lesson: price.lesson, hasCard: true }),
    fareNote: undefined,
  }
}

/** The demo user's orders, the oldest first. */
const past: [course: CourseName, coach: string, stage: Stage, daysAgo: number, atGym?: true][] = [
  ['线上瑜伽私教', '江晚舟', 'refunded', 88],
  ['增肌力量私教', '程屿', 'refunded', 80],
  ['线上瑜伽私教', '沈若溪', 'evaluated', 71],
  ['上门增肌力量', '林知远', 'evaluated', 60],
  ['力量进阶课包', '魏长风', 'paid', 52],
  ['瑜伽私教', '江晚舟', 'evaluated', 45],
  ['拳击燃脂', '周牧野', 'refunded', 33],
  ['上门增肌力量', '白景行', 'refunded', 30],
  ['线上瑜伽私教', '沈若溪', 'finished', 21],
  ['上门增肌力量', '魏长风', 'givenUp', 16],
  ['瑜伽私教', '沈若溪', 'finished', 9],
  ['上门增肌力量', '林知远', 'finished', 6],
  ['线上瑜伽私教', '江晚舟', 'refunding', 3],
  ['拳击燃脂', '叶初晴', 'refunding', 2],
  ['上门增肌力量', '高远', 'refunding', 1],
  ['增肌力量私教', '程屿', 'accepted', 0, true],
  ['线上瑜伽私教', '江晚舟', 'ready', 0],
  ['上门肩颈舒缓', '韩以宁', 'ready', 0],
  // Online, so that nothing is recorded when the app starts.
  ['线上减脂私教', '苏棠', 'running', 0],
  ['上门减脂塑形', '宋知夏', 'unpaid', 0],
]

/** How many days ago the demo user took lessons from the package. */
const packageLessons = [49, 42, 37]

/** By the order's days ago. */
const paidWith = (daysAgo: number) =>
  ({ 71: { coupon: demoUsedCoupon }, 60: { cardNo: demoUsedCardNo } })[daysAgo]

const eveningOf = (daysAgo: number) =>
  dayjs(now()).subtract(daysAgo, 'day').hour(20).minute(2).valueOf()

export function demoOrders() {
  const orders: Order[] = []
  for (const [course, name, stage, daysAgo, atGym] of past) {
    const at = daysAgo ? eveningOf(daysAgo) : now()
    const lesson = { userId: demoUser.id, course, coach: coachNamed(name), stage, atGym, at }
    const order = pastOrder({ ...lesson, ...paidWith(daysAgo), beside: orders })
    const lessons = order.kind === orderKind.package ? packageLessons : []
    orders.push(order, ...lessons.map((days) => lessonFrom(order, 'evaluated', eveningOf(days))))
  }
  return orders.sort((one, other) => one.history.at(-1)!.at - other.history.at(-1)!.at)
}
