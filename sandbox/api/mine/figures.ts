import { userCourseTotal } from '../../../src/api/common'
import { statistics } from '../../../src/api/mineSettings'
import { answer } from '../../answer'
import { daysKept, eatenKcal } from '../../world/diet/diary'
import { timeOf, type Order } from '../../world/orders/orders'
import { kindOf } from '../../world/orders/stages'
import { dateOf, daysInARow, lessonsOf, sumOf, sumOfLessons } from '../../world/sport/days'
import { workoutsOf } from '../../world/sport/workouts'

const totalOf = (lessons: Order[]) => ({
  count: lessons.length,
  duration: sumOfLessons(lessons).minutes,
})

answer(statistics, ({ user }) => {
  const lessons = totalOf(lessonsOf(user.id))
  const sport = sumOf(workoutsOf(user.id))
  return {
    userAvatar: user.avatar,
    userName: user.nickName,
    userCourseTotalKcal: lessons.count,
    userTotalHours: lessons.duration,
    userSportDistance: sport.km,
    userSportConsume: sport.kcal,
    userDays: daysKept(user.id).length,
    userFoodKcal: eatenKcal(user.id),
  }
})

answer(userCourseTotal, ({ user }) => {
  const lessons = lessonsOf(user.id)
  const { count, duration } = totalOf(lessons)
  const dates = new Set(lessons.map((order) => dateOf(timeOf(order, 'finished'))))
  const held = (way: keyof typeof kindOf) =>
    totalOf(lessons.filter(({ kind }) => kind === kindOf[way]))
  return {
    totalCount: count,
    totalDuration: duration,
    accumulatedDay: dates.size,
    consecutiveDay: daysInARow(dates),
    detail: { doorlesson: held('door'), coachArea: held('free'), onlie: held('online') },
  }
})
