import { orderKind } from '../../../src/api/order'
import dayjs from 'dayjs'
import type { CourseArrangement, ScheduleItem } from '../../../src/api/trainingCourse'
import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { ordersOf, timeOf, type Order } from '../orders/orders'
import type { Stage } from '../orders/stages'
import { newId, now, seeded, timeText } from '../state'
import { courseCard, courseFor, coursesOpenTo, isByCoach } from './courses'
import { seededCourse } from './courseSeeds'

/** A course at its time in somebody's schedule. */
interface Entry {
  id: string
  userId: string
  courseId: string
  at: number
  isFinished: boolean
}

/** Days from today, the hour and the course. */
const demoPlan = [
  [-4, 20, '全身燃脂入门'],
  [-2, 13, '办公室肩颈放松'],
  [0, 20, '臀腿塑形'],
  [1, 7, '晨间唤醒操'],
  [1, 19, '我的下班训练'],
] as const

const entries = seeded(() =>
  demoPlan.map(([days, hour, name]): Entry => ({
    id: newId(),
    userId: demoUser.id,
    courseId: seededCourse(name).id,
    at: dayjs(now()).add(days, 'day').hour(hour).startOf('hour').valueOf(),
    isFinished: days < 0,
  })),
)

/** An entry goes with its course. */
export function entriesOf(userId: string) {
  const open = new Set(coursesOpenTo(userId).map(({ id }) => id))
  return entries().filter((entry) => entry.userId === userId && open.has(entry.courseId))
}

export const entryOf = (userId: string, id: string) =>
  entriesOf(userId).find((entry) => entry.id === id) ?? refuse('日程不存在')

function startOf(startTime: string) {
  const at = dayjs(startTime).valueOf()
  if (!at || timeText(at) !== startTime) refuse('时间无效')
  return dayjs(at).isBefore(now(), 'day') ? refuse('不能安排在今天之前') : at
}

/** All of them, or none. */
export function arrange(userId: string, plan: CourseArrangement[]) {
  if (!plan.length) refuse('请选择课程')
  const added = plan.map(({ datasetId, startTime }): Entry => ({
    id: newId(),
    userId,
    courseId: courseFor(userId, datasetId).id,
    at: startOf(startTime),
    isFinished: false,
  }))
  entries().push(...added)
}

/** Paid for and not called off. */
const standing: Stage[] = [
  'paid',
  'accepted',
  'ready',
  'running',
  'timeUp',
  'finished',
  'evaluated',
]

/** A package has no time of its own, and the schedule has no way to an online lesson's order. */
const lessonKinds: Partial<Record<Order['kind'], string>> = {
  [orderKind.door]: '上门私教',
  [orderKind.gym]: '场馆私教',
}

const clock = (at: number) => dayjs(at).format('HH:mm')

function lessonRows(order: Order): (ScheduleItem & { at: number })[] {
  const at = order.startsAt ?? timeOf(order, 'running')
  const typeTag = lessonKinds[order.kind]
  if (!at || !typeTag || !standing.includes(order.stage)) return []
  return [
    {
      at,
      tag: 'order',
      type: order.kind,
      linked: order.number,
      id: order.course.id,
      status: timeOf(order, 'finished') ? 1 : 2,
      title: order.course.name,
      typeTag,
      userName: order.coach?.name ?? '等待教练接单',
      userAvatar: order.coach?.avatar ?? '',
      startTime: clock(at),
    },
  ]
}

function courseRow({ id, userId, courseId, at, isFinished }: Entry): ScheduleItem & { at: number } {
  const course = courseFor(userId, courseId)
  const { name, createUserName, createUserAvatar } = courseCard(course)
  return {
    at,
    tag: 'dataset',
    type: 0,
    linked: id,
    id: courseId,
    status: isFinished ? 1 : 0,
    title: name,
    typeTag: course.isOfficial ? '官方课程' : isByCoach(course) ? '教练课程' : '自建课程',
    userName: createUserName,
    userAvatar: createUserAvatar,
    startTime: clock(at),
  }
}

/** The user's lessons and courses, past and to come, the earliest first. */
export const scheduleOf = (userId: string) =>
  [...ordersOf(userId).flatMap(lessonRows), ...entriesOf(userId).map(courseRow)].sort(
    (one, other) => one.at - other.at,
  )
