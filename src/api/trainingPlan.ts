/** The courses that the user has planned. */
import { get, post } from './endpoint'
import type { CourseArrangement, ScheduleItem } from './trainingCourse'

/** Puts courses into the user's plan. */
export { arrangeSelf } from './trainingCourse'

/** Plans one course. */
export const arrange = post<CourseArrangement, void>(
  '/qen-basic-resource/v2/api/action/dataset/arrange',
)

/** Takes a course out of the plan. */
export const arrangeDel = post<{ id: string }, void>(
  '/qen-basic-resource/v2/api/action/dataset/arrange/del',
)

/** Moves a planned course to another time. */
export const arrangeUpd = post<{ id: string; startTime: string }, void>(
  '/qen-basic-resource/v2/api/action/dataset/arrange/upd',
)

/** The plan of one day. */
export const arrangeList = get<{ date: string }, ScheduleItem[]>(
  '/qen-basic-resource/v2/api/action/dataset/arrange/list',
)
