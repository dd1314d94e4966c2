import { arrangeSelf, scheduleDateList } from '@/api/trainingCourse'
import type { Day } from '@/common/beijing'
import { answered } from '@/host/failure'
import type { PlanningEntry } from '../pages'

const countOn = async (date: Day) =>
  (await scheduleDateList({ params: { date } }).then(answered)).length

/** Puts courses into the schedule of a day. */
export async function planCourses(day: Day, courses: Pick<PlanningEntry, 'datasetId' | 'time'>[]) {
  const before = await countOn(day)
  await arrangeSelf(
    courses.map(({ datasetId, time }) => ({ datasetId, startTime: `${day} ${time}:00` })),
    { whatBecame: async () => (await countOn(day)) > before },
  )
}
