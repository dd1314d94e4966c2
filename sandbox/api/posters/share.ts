import dayjs from 'dayjs'
import {
  getCoachShare,
  getIndexNewShare,
  getShareOrderSInfo,
  shareCopy,
  type SharedLesson,
  type SharedMotion,
} from '../../../src/api/home'
import { answer } from '../../answer'
import { kmText } from '../../formats'
import type { Account } from '../../world/account/accounts'
import type { Order } from '../../world/orders/orders'
import { copyOfToday } from '../../world/posters/copy'
import { actionsOf, endOf, lessonToShare, ordinalOf } from '../../world/posters/lessons'
import { kcalOfLesson } from '../../world/safety/coachRecords'
import {
  consumptionOn,
  dateOf,
  lessonsOf,
  lessonsOn,
  sumOf,
  workoutsOn,
} from '../../world/sport/days'
import { kmPerHour } from '../../world/sport/figures'
import { workoutsOf, type Workout } from '../../world/sport/workouts'

const signature = ({ name, avatar }: Account) => ({ userName: name, userAvatar: avatar })

const sharedMotion = ({ km, kcal, projectType, seconds }: Workout): SharedMotion => ({
  distance: kmText(km),
  kcal,
  projectType,
  spendSecond: seconds,
  sportSpeed: kmPerHour(km * 1000, seconds).toFixed(1),
})

const sharedLesson = (lesson: Order): SharedLesson => ({
  name: '私教课',
  courseTypeName: lesson.course.name,
  dissipations: kcalOfLesson(lesson),
  time: dayjs(endOf(lesson)).format('YYYY-MM-DD HH:mm'),
})

function orderShare(user: Account, lesson: Order) {
  const { courseTypeName, dissipations, time: endTime } = sharedLesson(lesson)
  const orderCount = ordinalOf(lesson)
  return { ...signature(user), courseTypeName, dissipations, endTime, orderCount }
}

answer(shareCopy, copyOfToday)

answer(getIndexNewShare, ({ user }) => {
  const [workouts, lessons] = [workoutsOn(user.id, dateOf()), lessonsOn(user.id, dateOf())]
  return {
    ...signature(user),
    totalDistance: kmText(sumOf(workoutsOf(user.id)).km),
    totalDissipations: consumptionOn(user.id),
    motionList: workouts.toReversed().map(sharedMotion),
    list: lessons.toReversed().map(sharedLesson),
    orderCount: lessonsOf(user.id).length,
  }
})

answer(getShareOrderSInfo, ({ user, query }) =>
  orderShare(user, lessonToShare(user.id, query.orderNumber)),
)

answer(getCoachShare, ({ user, query }) => {
  const lesson = lessonToShare(user.id, query.orderNumber)
  return {
    ...orderShare(user, lesson),
    duration: lesson.minutes,
    trainingExercises: actionsOf(lesson),
  }
})
