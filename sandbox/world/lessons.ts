import { now, seeded } from './state'

/** A lesson that has begun. */
export interface Lesson {
  orderNumber: string
  userId: string
  /** At the user's home: its sound is recorded. */
  atHome: boolean
  minutes: number
  startedAt: number
  ended: boolean
  recording: RecordedPiece[]
}

interface RecordedPiece {
  /** The public address of the stored sound. */
  path: string
  isEnd: boolean
}

const lessons = seeded(() => new Map<string, Lesson>())

export function startLesson(lesson: Pick<Lesson, 'orderNumber' | 'userId' | 'atHome' | 'minutes'>) {
  lessons().set(lesson.orderNumber, { ...lesson, startedAt: now(), ended: false, recording: [] })
}

export function endLesson(orderNumber: string) {
  const lesson = lessons().get(orderNumber)
  if (lesson) lesson.ended = true
}

const runs = ({ ended, startedAt, minutes }: Lesson) =>
  !ended && now() < startedAt + minutes * 60_000

/** The user's lessons that run now, the latest first. */
export const runningLessons = (userId: string) =>
  [...lessons().values()].filter((lesson) => lesson.userId === userId && runs(lesson)).reverse()

/** Keeps a piece of a lesson's recording; false when the user has no such lesson. */
export function addRecording(userId: string, orderNumber: string, piece: RecordedPiece) {
  const lesson = lessons().get(orderNumber)
  if (lesson?.userId !== userId) return false
  lesson.recording.push(piece)
  return true
}

export const recordingOf = (orderNumber: string) => lessons().get(orderNumber)?.recording ?? []
