import { getRecommendCoachList, getRecommendCourseList } from '../../../src/api/order'
import { answer } from '../../answer'
import { coachById, coachesIn, coursesOf, priceOf, resting } from '../../world/booking/coaches'
import { coverOf } from '../../world/booking/courses'
import { ordersOf } from '../../world/orders/orders'

answer(getRecommendCourseList, ({ query }) => {
  const coach = coachById(query.coachId)
  if (!coach) return []
  const ways = query.type === '1' ? (['door', 'free'] as const) : (['free', 'door'] as const)
  return ways
    .flatMap((way) => coursesOf(coach, way))
    .filter(({ id }) => id !== query.courseId)
    .slice(0, 3)
    .map((course) => ({
      id: course.id,
      coachId: coach.id,
      type: course.way === 'door' ? (1 as const) : (2 as const),
      name: course.name,
      cover: coverOf(course),
      coursePrice: priceOf(course, coach),
      duration: course.minutes,
      content: course.content,
    }))
})

/** Coaches of the same city who give the same courses. Without a coach, the waiting order tells. */
answer(getRecommendCoachList, ({ user, query }) => {
  const coach = coachById(query.currentCoachId)
  const waiting = ordersOf(user.id).find((order) => !order.coach)
  const wanted = coach?.courses ?? [waiting?.course]
  return coachesIn(coach?.district.code ?? waiting?.cityCode ?? '')
    .filter((other) => other !== coach && other.courses.length && !resting().has(other.id))
    .filter(({ id }) => coach || !waiting?.blockedCoachIds?.includes(id))
    .map((other) => ({ other, shared: other.courses.filter((one) => wanted.includes(one)).length }))
    .sort((a, b) => b.shared - a.shared)
    .slice(0, 4)
    .map(({ other }) => ({
      coachId: other.id,
      coachName: other.name,
      coachAvatar: other.avatar,
      coachLevel: other.level,
      courseList: other.courses.map(({ name }) => ({ name })),
    }))
})
