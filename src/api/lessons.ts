import { get, post, postOnce } from './endpoint'
import type { PageQuery, PageResult } from './model'

/** The `status` of a package whose money was paid back. */
export const refundedPackage = 3

/** Lessons that the user has bought from a coach. */
export interface LessonPackage {
  id: string
  coachAvatar: string
  coachName: string
  courseTypeName: string
  /** Lessons left and lessons bought. */
  remainingClassHours: number
  classHour: number
  status: number
  /** 2: can't be refunded. */
  sourceType: number
}

/** A lesson taken from a package. */
export interface ClassRecord {
  courseName: string
  /** The order of the lesson. */
  orderNumber: string
  /** When it was booked. */
  startTime: string
}

/** The user's lesson packages. */
export const classList = get<PageQuery, PageResult<LessonPackage>>(
  '/qen-coach/api/user-lessons/list',
)

/** The lesson packages of a coach's students. */
export const myclassList = post('/qen-coach/api/user-lessons/list')

/** The lessons taken from a package. */
export const recordList = get<PageQuery & { userLessonsId: string }, PageResult<ClassRecord>>(
  '/qen-order/v3/api/gym-area-order/user/classRecords',
)

/** A coach's students. */
export const traineeList = get('/qen-coach/api/student/all/list')

/** The courses that a lesson package can be made of. */
export const courseList = get<{ type: 2 }>('/qen-coach/api/door-course-type/list')

/** The gyms and rooms in which a lesson can take place. */
export { getGym, getRoom } from './gym'

/** Sells a student a lesson package. */
export const addclassSave = post('/qen-coach/api/lessons-order/save')

/** Books a student's lesson from a package. */
export const saveClass = post('/qen-order/v3/api/gym-area-order/coach/create')

/** When a lesson from a package can start. */
export const classTime = get('/qen-coach/api/user-lessons/getTime')

/** Whether a student has a lesson package. */
export const classpd = get('/qen-coach/api/user-lessons/userLessons')

/** How long a lesson from a package takes. */
export const getDuration = get('/qen-coach/api/user-lessons/getDuration')

/** Asks for the money of a package back. `code` 2: not while one of its orders is open. */
export const refundOrder = postOnce<{ userLessonsId: string }, { code: number } | null>(
  '/qen-coach/api/user/lessons-order/refund',
)
