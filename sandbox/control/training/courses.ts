import { refuse } from '../../answer'
import { typed } from '../../controls'
import { courses } from '../../world/training/courses'
import { types } from '../../world/training/labels'

/** The staff adopts a course, which can then be played. */
export function makeOfficial(name: string) {
  const course = courses().find((known) => known.name === name) ?? refuse('没有叫这个名字的课程')
  course.isOfficial = course.isPublished = true
  // The official tab lists by type.
  if (!course.types.length) course.types = [types[0]]
  return course
}

export const controls = [
  typed('把课程设为官方', '我的下班训练', (_, name) => void makeOfficial(name.trim())),
]
