import { orderKind } from '../../../src/api/order'
import { coaches } from '../booking/coaches'
import { happen, keep, reschedule, ordersOf, timeOf, type Order } from './orders'
import { pastOrder } from './past'
import { now, seeded } from '../state'

interface RecordedPiece {
  /** The public address of the stored sound. */
  path: string
  isEnd: boolean
}

/** By the order's number. */
const recordings = seeded(() => new Map<string, RecordedPiece[]>())

/** Begins a lesson that was ready. Answers its order's number. */
export function startLesson(lesson: { userId: string; atHome: boolean; minutes: number }) {
  const { userId, atHome, minutes } = lesson
  const course = atHome ? '上门减脂塑形' : '增肌力量私教'
  const order = keep(pastOrder({ userId, minutes, course, coach: coaches[0], stage: 'ready' }))
  reschedule(order, now())
  happen(order, 'start', 'coach')
  return order.number
}

/** The user's lessons that run now, away from the screen, the latest first. */
export const runningLessons = (userId: string) =>
  ordersOf(userId)
    .filter(({ stage, kind }) => stage === 'running' && kind !== orderKind.online)
    .map((order) => ({
      orderNumber: order.number,
      /** Its sound is recorded. */
      atHome: order.kind === orderKind.door,
      minutes: order.minutes,
      startedAt: timeOf(order, 'running')!,
    }))

/** What is left of a lesson. Its time passes only while it runs. */
export function secondsLeft(order: Order) {
  if (timeOf(order, 'finished')) return 0
  const passed = order.history
    .map(({ stage, at }, index, all) =>
      stage === 'running' ? (all[index + 1]?.at ?? now()) - at : 0,
    )
    .reduce((sum, ms) => sum + ms)
  return Math.max(Math.round(order.minutes * 60 - passed / 1000), 0)
}

/** Keeps a piece of a lesson's recording, once; false when the user has no such lesson. */
export function addRecording(userId: string, orderNumber: string, piece: RecordedPiece) {
  const order = ordersOf(userId).find(({ number }) => number === orderNumber)
  if (!order || !timeOf(order, 'running')) return false
  const known = recordingOf(orderNumber)
  if (!known.some(({ path }) => path === piece.path))
    recordings().set(orderNumber, [...known, piece])
  return true
}

export const recordingOf = (orderNumber: string) => recordings().get(orderNumber) ?? []
