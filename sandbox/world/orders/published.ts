import { refuse } from '../../answer'
import { coachesIn, coursesOf, resting } from '../booking/coaches'
import { courses, type CourseWay } from '../booking/courses'
import { isBooked, isTaken, slotDays } from '../booking/slots'
import type { Order } from './orders'

// Orders that name no coach, for any to take.

/** What at least one coach of the city gives. */
export function coursesIn(cityCode: string, way: CourseWay) {
  const given = coachesIn(cityCode).flatMap((coach) => coursesOf(coach, way))
  return courses.filter((course) => given.includes(course))
}

/** The dispatchers' diary: at some hours they take no more orders. */
const dispatch = ['dispatch']

export const isDispatchFull = (from: number) => isTaken(dispatch, from, 30)

/** When such an order can start. Online lessons know only the first day, so it has a free hour. */
export function publishedDays() {
  const days = slotDays(dispatch, 30)
  return days.slice(days.findIndex(({ isSelect }) => !isSelect))
}

/**
 * Who takes it: a coach of the city who gives the course, is wanted, and has the time. The made-up
 * lessons of a diary don't count, or an hour that the dispatchers offered might find nobody.
 */
export function takerOf({
  cityCode,
  course,
  wantedSex,
  blockedCoachIds,
  startsAt,
  minutes,
}: Order) {
  return (
    coachesIn(cityCode)
      .filter((coach) => coach.courses.includes(course) && !resting().has(coach.id))
      .filter(({ id, sex }) => (!wantedSex || sex === wantedSex) && !blockedCoachIds?.includes(id))
      .find(({ id }) => !startsAt || !isBooked([id], startsAt, minutes)) ??
    refuse('没有符合要求且有空的教练')
  )
}
