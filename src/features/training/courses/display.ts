import { toRaw } from 'vue'
import type { CourseItem, TrainingCourseCard } from '@/api/trainingCourse'
import { pic } from '@/settings'

export const coverOf = ({ coverUrl }: Pick<TrainingCourseCard, 'coverUrl'>) =>
  coverUrl || pic('3.6.5/cover.png')

export const pictureOf = ({ imgs }: CourseItem) => imgs || pic('3.6.5/act.png')

/** "初级 · 12个动作" */
export const factsOf = ({ actionLevelStr, count }: TrainingCourseCard) =>
  [actionLevelStr, `${count}个动作`].filter(Boolean).join(' · ')

export const isTimed = ({ countUnit }: CourseItem) => countUnit === '计时'

/** The parts of a text that the backend joined by ",". */
export const partsOf = (joined?: string) => (joined ? joined.split(',') : [])

const keys = new WeakMap<object, symbol>()

/** The key of a row without an id of its own, which stays with it when it is moved. */
export function keyOf(row: object) {
  const raw = toRaw(row)
  return keys.get(raw) ?? keys.set(raw, Symbol()).get(raw)!
}
