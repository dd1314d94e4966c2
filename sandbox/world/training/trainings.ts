import type { CourseFinish } from '../../../src/api/trainingCourse'
import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { reportTask } from '../rewards/reports'
import { now, seeded } from '../state'
import { coursesOpenTo, postAbout, type Course } from './courses'
import { entriesOf } from './schedule'

/** Who trained which course to its end, the latest first: at first what the schedule calls done. */
const trainings = seeded(() =>
  entriesOf(demoUser.id)
    .filter(({ isFinished }) => isFinished)
    .map(({ userId, courseId, at }) => ({ userId, courseId, at }))
    .reverse(),
)

export const trainingsOf = (userId: string) =>
  trainings().filter((training) => training.userId === userId)

const trainedIds = (userId: string) => trainingsOf(userId).map(({ courseId }) => courseId)

export const timesTrained = (userId: string, course: Course) =>
  trainedIds(userId).filter((id) => id === course.id).length

/** Each once, the one trained last first. */
export const trainedCourses = (userId: string) =>
  [...new Set(trainedIds(userId))].flatMap((id) =>
    coursesOpenTo(userId).filter((course) => course.id === id),
  )

/** Every finished training goes through here. */
export function countTraining(userId: string, course: Course) {
  trainings().unshift({ userId, courseId: course.id, at: now() })
  reportTask(userId, 'course')
}

export function reportTraining(userId: string, course: Course, report: CourseFinish) {
  const { duration, saveDiary, txt } = report
  const seconds = Number(duration)
  if (!Number.isSafeInteger(seconds) || seconds < 0) refuse('训练时长无效')
  if (txt.length > 10) refuse('训练感受无效')
  countTraining(userId, course)
  if (!saveDiary) return
  const time = seconds < 60 ? `${seconds} 秒` : `${Math.round(seconds / 60)} 分钟`
  postAbout(course, userId, `完成了「${course.name}」，用时 ${time}${txt && `，感觉${txt}`}。`)
}
