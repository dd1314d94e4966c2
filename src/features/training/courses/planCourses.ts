import { arrangeSelf, scheduleDateList } from '@/api/trainingCourse'
import type { Day } from '@/common/beijing'
import { noteRecords } from '@/common/records'
import { useNoted } from '@/composables/useNoted'
import { answered } from '@/host/failure'
import type { PlanningEntry } from '../pages'

/** The courses in the schedule of a day. Its lessons come and go by themselves. */
async function coursesOn(date: Day) {
  const items = await scheduleDateList({ params: { date } }).then(answered)
  return { records: items.filter(({ tag }) => tag !== 'order') }
}

/** Puts courses into the schedule of the chosen day. */
export function usePlanCourses(day: () => Day) {
  const sendNoted = useNoted(
    (date) =>
      noteRecords(
        () => coursesOn(date),
        ({ linked }) => linked,
      ),
    day,
  )
  return (courses: Pick<PlanningEntry, 'datasetId' | 'time'>[]) => {
    const entries = courses.map(({ datasetId, time }) => ({
      datasetId,
      startTime: `${day()} ${time}:00`,
    }))
    return sendNoted(({ once }) => arrangeSelf(entries, once))
  }
}
