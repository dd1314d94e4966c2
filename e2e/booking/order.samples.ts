import { coaches, coursesOf } from '../../sandbox/world/booking/coaches.ts'
import type { CourseWay } from '../../sandbox/world/booking/courses.ts'
import type { Samples } from '../samples.ts'

/** A coach who gives lessons in this way, and one of them. */
function lesson(way: CourseWay) {
  const coach = coaches.find((one) => coursesOf(one, way).length)!
  return { coachId: coach.id, coachName: coach.name, courseId: coursesOf(coach, way)[0].id }
}

export default {
  'subPackages/coachOrUser/freeCreateOrder': () => ({ ...lesson('door'), courseType: 1 }),
  'subPackages/coachOrUser/gymCreateOrder': () => ({ ...lesson('free'), courseType: 3 }),
  'subPackages/coachOrUser/bookTime1': () => ({ ...lesson('door'), type: 1 }),
} satisfies Samples
