import { orderKind } from '../../../src/api/order'
import { getIndexDetails, sportStatistics } from '../../../src/api/home'
import {
  getNowStepNumber,
  getTargetList,
  updateSportTarget,
  updateStepTotal,
  type ProjectTypeParent,
} from '../../../src/api/sport'
import { families } from '../../../src/api/sports'
import { answer } from '../../answer'
import { dailyNeed } from '../../world/diet/balance'
import { eatenKcal } from '../../world/diet/diary'
import {
  consumptionOn,
  dateOf,
  inFamily,
  lessonsOf,
  lessonsOn,
  sumOf,
  sumOfLessons,
  weekAround,
  workoutsOn,
} from '../../world/sport/days'
import { rounded } from '../../world/sport/figures'
import { reportSteps, stepsOn } from '../../world/sport/steps'
import { setTargets, targetsOf } from '../../world/sport/targets'
import { workoutsOf } from '../../world/sport/workouts'

answer(updateStepTotal, ({ body, user }) => reportSteps(user.id, body.sportStep))
answer(getNowStepNumber, ({ user }) => stepsOn(user.id))

function dailyTargets(userId: string) {
  const { families, steps, kcal } = targetsOf(userId)
  return {
    targetRunningDistance: families[0].km,
    targetWalkingDistance: families[1].km,
    targetCyclingDistance: families[2].km,
    todayTargetSportStep: steps,
    todayTargetSportConsumeKcal: kcal,
  }
}

answer(getTargetList, ({ user }) => dailyTargets(user.id))
answer(updateSportTarget, ({ body, user }) => setTargets(user.id, body))

answer(getIndexDetails, ({ user }) => {
  const workouts = workoutsOn(user.id, dateOf())
  const { km } = sumOf(workouts)
  const [runs, hikes, rides] = families.map(({ type }) => sumOf(inFamily(workouts, type)))
  const targets = targetsOf(user.id).families
  return {
    ...dailyTargets(user.id),
    todaySportConsumeKcal: consumptionOn(user.id),
    todaySportStep: stepsOn(user.id),
    todaySportDistance: km,
    todayTargetSportDistance: targets.reduce((sum, target) => sum + target.km, 0),
    runningDistance: runs.km,
    runningDuration: runs.minutes,
    targetRunningDuration: targets[0].minutes,
    walkingDistance: hikes.km,
    walkingDuration: hikes.minutes,
    targetWalkingDuration: targets[1].minutes,
    cyclingDistance: rides.km,
    cyclingDuration: rides.minutes,
    targetCyclingDuration: targets[2].minutes,
    recommendKcal: dailyNeed(user),
    userFoodKcal: eatenKcal(user.id),
  }
})

const noLessons = {
  todayLessonCount: 0,
  todayGymCoachCount: 0,
  todayDoorCount: 0,
  lessonTotalCount: 0,
}
const noDistances = {
  sportDistance: 0,
  todaySportDistance: 0,
  targetSportDistance: 0,
  targetSportSubtractDistance: 0,
}

function familyStatistics(userId: string, family: ProjectTypeParent) {
  const on = (date: string) => sumOf(inFamily(workoutsOn(userId, date), family))
  const [today, ever] = [on(dateOf()), sumOf(inFamily(workoutsOf(userId), family))]
  const target = targetsOf(userId).families[family].km
  return {
    ...noLessons,
    weekStatistics: weekAround().map((sportDate) => ({
      sportDate,
      sportDistance: on(sportDate).km,
      lessonCount: 0,
    })),
    sportDistance: ever.km,
    sportConsume: ever.kcal,
    todaySportDistance: today.km,
    todaySportConsume: today.kcal,
    todaySportDuration: today.minutes,
    targetSportDistance: target,
    targetSportSubtractDistance: rounded(Math.max(target - today.km, 0), 2),
  }
}

function lessonStatistics(userId: string) {
  const [today, ever] = [lessonsOn(userId, dateOf()), lessonsOf(userId)]
  const { minutes, kcal } = sumOfLessons(today)
  return {
    ...noDistances,
    weekStatistics: weekAround().map((sportDate) => ({
      sportDate,
      sportDistance: 0,
      lessonCount: lessonsOn(userId, sportDate).length,
    })),
    sportConsume: sumOfLessons(ever).kcal,
    todaySportConsume: kcal,
    todaySportDuration: minutes,
    todayLessonCount: today.length,
    todayGymCoachCount: today.filter(({ kind }) => kind === orderKind.gym).length,
    todayDoorCount: today.filter(({ kind }) => kind === orderKind.door).length,
    lessonTotalCount: ever.length,
  }
}

answer(sportStatistics, ({ query, user }) => {
  const family = families.find(({ type }) => type === Number(query.type))
  return family ? familyStatistics(user.id, family.type) : lessonStatistics(user.id)
})
