import type { SharedLesson, SharedMotion } from '@/api/home'
import type { Numeric } from '@/api/model'
import type { ShareData } from '@/features/posters/shareData'

export const Model = {
  waiting: 0,
  several: 1,
  run: 2,
  hike: 3,
  lesson: 4,
  indoorRun: 5,
  ride: 6,
  nothing: 7,
  coachLesson: 9,
} as const
export type Model = (typeof Model)[keyof typeof Model]

/** By `projectType`; any other is the first. */
const kinds = [
  { model: Model.run, typeName: '户外跑步', img: 'share/img1.png' },
  { model: Model.hike, typeName: '徒步', img: 'share/img3.png' },
  { model: Model.ride, typeName: '骑行', img: 'share/img2.png' },
  { model: Model.indoorRun, typeName: '室内跑', img: 'share/img4.png' },
]
const kindOf = ({ projectType }: SharedMotion) => kinds[projectType] ?? kinds[0]

export interface PosterRow {
  typeName?: string
  img: string
  /** 1 a workout, 2 a lesson. */
  type: 1 | 2
  /** A workout's km, a lesson's course. */
  name: Numeric
  kcal: Numeric
}

const sportRow = (motion: SharedMotion): PosterRow => {
  const { typeName, img } = kindOf(motion)
  return { type: 1, typeName, img, name: motion.distance, kcal: motion.kcal }
}

const lessonRow = ({ name, courseTypeName, dissipations }: SharedLesson): PosterRow => ({
  type: 2,
  typeName: name,
  img: 'share/new/img8.png',
  name: courseTypeName,
  kcal: dissipations,
})

export interface Layout {
  model: Model
  /** Above the big figure. */
  heading?: string
  kcal?: Numeric
  totalList?: PosterRow[]
  /** The one workout. */
  motionObj?: SharedMotion
  /** The count of lessons to show. */
  listLength?: number
  /** In place of today's date. */
  time?: string
}

/** What a poster makes of its record. The preview has no layout of its own for a coach's lesson. */
export function getList(data: ShareData, { isPreview = false } = {}): Layout {
  const { motionList, list } = data
  if (!motionList || !list) return { model: Model.waiting }
  const listLength = Number(data.orderCount) || list.length
  const ofTheDay = { heading: '今日运动消耗', kcal: data.totalDissipations }

  if (motionList.length + list.length > 1) {
    const workouts = motionList.filter(({ kcal }) => Number(kcal))
    const totalList = [...workouts.map(sportRow), ...list.map(lessonRow)]
    return { model: Model.several, ...ofTheDay, totalList, listLength }
  }
  const [lesson, motionObj] = [list.at(0), motionList.at(0)]
  const ofTheLesson = { kcal: lesson?.dissipations, time: lesson?.time, listLength }
  if (data.type === 1 && !isPreview) {
    return { model: Model.coachLesson, heading: '本次课程消耗', ...ofTheLesson }
  }
  if (lesson) return { model: Model.lesson, heading: lesson.courseTypeName, ...ofTheLesson }
  if (!motionObj) return { model: Model.nothing, ...ofTheDay }
  const { model, typeName } = kindOf(motionObj)
  return { model, heading: typeName, kcal: motionObj.kcal, motionObj }
}
