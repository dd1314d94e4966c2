/** Training courses to follow along, the user's schedule, and the labels that sort things. */
import { get, post, postOnce } from './endpoint'
import type { Flag, Numeric, PageQuery, PageResult } from './model'

/** A choice that the backend offers, such as a sport level. */
export interface ResourceLabel {
  id: string
  tagName: string
}

/** The `tagType`s of the labels that courses carry. */
export const courseLabelKinds = { level: '1929820954705113090', type: '1929823577583759362' }

/** A course in a list. */
export interface TrainingCourseCard {
  id: string
  name: string
  coverUrl: string
  /** The level in words. */
  actionLevelStr?: string
  /** Of its actions. */
  count: number
  /** 0 an official course, anything else a user's own. */
  source: number
  createUserName: string
  createUserAvatar: string
}

/** An action of a course. */
export interface CourseItem {
  actionId: string
  name: string
  /** Its picture. */
  imgs: string
  video?: string
  /** Made by the user, so it has no page of its own. */
  selfBuild: boolean
  /** "计时": `actionCount` is seconds. "计数": repetitions. */
  countUnit: '计时' | '计数'
  actionCount: number
  /** In kg. */
  weights?: number
}

export interface CourseGroup {
  /** The title, which is sent as `name` and comes back as `groupName`. */
  name?: string
  groupName?: string
  /** How often its actions are played in a row. */
  loopCount: number
  /** Seconds of rest after each loop. Empty once it was removed. */
  restDuration?: number | ''
  items: CourseItem[]
}

/** A course as its editor saves it. */
export interface TrainingCourseForm {
  name: string
  shortName: string
  coverUrl: string
  about: string
  /** A label id. */
  actionLevel: string
  /** Label ids joined by ",". */
  actionType: string
  /** The id of its music. */
  music?: string
  /** 0 saved, 1 published. */
  status: Flag
  group: CourseGroup[]
}

export interface TrainingCourse extends TrainingCourseCard, TrainingCourseForm {
  /** The names of its types, joined by ",". */
  actionTypeNames?: string
  musicName?: string
  publishTime: string
  /** The owner's user id. */
  updateUser: string
}

/** A course that the user has trained to its end. */
export interface CourseFinish {
  /** Actions played. */
  datasetCount: Numeric
  datasetGroupCount: number
  /** In seconds. */
  duration: Numeric
  /** Also show it to the community. */
  saveDiary: boolean
  /** How it felt, from "非常轻松" to "非常困难"; may be empty. */
  txt: string
}

/** A course at its place in the user's plan. */
export interface CourseArrangement {
  datasetId: string
  /** "yyyy-mm-dd HH:MM:00" */
  startTime: string
}

/** What a day of the schedule holds: a lesson with a coach or a course. */
export interface ScheduleItem {
  /** "order": a lesson with a coach. */
  tag: string
  /** Of a lesson: 1 at the user's door. */
  type: number
  /** The lesson's order number, or the id of the course's schedule entry. */
  linked: string
  /** Of the course. */
  id: string
  /** 0 a course still to be trained, 1 finished, 2 a lesson that isn't over. */
  status: 0 | 1 | 2
  title: string
  typeTag: string
  userName: string
  userAvatar: string
  startTime: string
}

/** The labels of one kind. */
export { resourceLabelList } from './courseOrder'

/** The courses of a tab: 1 official, 2 the user's own, 3 by coaches, 4 already trained. */
export const tagList = get<
  PageQuery & { tag: 1 | 2 | 3 | 4; actionType: string; name: string },
  PageResult<TrainingCourseCard>
>('/qen-basic-resource/v2/api/action/dataset/tag/query/page')

/** The courses that the user may plan. */
export const getCourseList = get<PageQuery, PageResult<TrainingCourseCard>>(
  '/qen-basic-resource/v2/api/action/dataset/query/page',
)

/** A course with its groups and actions. */
export const getCourseInfo = get<{ id: string }, TrainingCourse>(
  '/qen-basic-resource/v2/api/action/dataset/one/details',
)

/** Adds a course of the user's own. */
export const addCourse = postOnce<TrainingCourseForm, void>(
  '/qen-basic-resource/v2/api/action/dataset',
)

/** Changes a course of the user's own. */
export const updCourse = post<TrainingCourseForm & { id: string }, void>(
  '/qen-basic-resource/v2/api/action/dataset/upd',
)

/** Deletes courses of the user's own. */
export const delAction = postOnce<{ ids: string[] }, void>(
  '/qen-basic-resource/v2/api/action/dataset/batch/del',
)

/** Puts courses into the user's plan. */
export const arrangeSelf = postOnce<CourseArrangement[], void>(
  '/qen-basic-resource/v2/api/action/dataset/arrange/self',
)

/** Ticks off a planned course without a report. */
export const finishCourse = post<{ id: string }, void>(
  '/qen-basic-resource/v2/api/action/dataset/arrange/finish',
)

/** Reports a planned course as trained. */
export const actionFinish = postOnce<CourseFinish & { arrangeId: string }, void>(
  '/qen-basic-resource/v2/api/action/dataset/exercise/finish',
)

/** Reports a course as trained that wasn't planned. */
export const gfFinish = postOnce<CourseFinish & { datasetId: string }, void>(
  '/qen-basic-resource/v2/api/action/dataset/exercise/finish_2',
)

/** A course and how often the user has trained it. */
export const getTotal = get<{ id: string }, TrainingCourse & { total: number }>(
  '/qen-basic-resource/v2/api/action/dataset/exercise/total',
)

/** Sends a course to somebody as a chat message. `url`: the page that it opens. */
export const actionShare = postOnce<{ id: string; toUserId: string; url: string }, void>(
  '/qen-basic-resource/v2/api/action/im/share',
)

/** Music for a course. */
export { getMusicList } from './sport'

/** The days with lessons or courses, each a date that a time may follow. */
export const scheduleList = get<{ date?: string }, { date: string }[]>(
  '/qen-coach/v2/api/orders/day/schedule/count/table',
)

/** What the user has planned for a day. */
export const scheduleDateList = get<{ date: string }, ScheduleItem[]>(
  '/qen-coach/v2/api/orders/day/schedule/table',
)
