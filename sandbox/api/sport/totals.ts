import {
  dateList,
  getrunRecor,
  getSportTotal,
  getSportTotalData,
  getSportTotalToday,
  getTotalDetail,
} from '../../../src/api/sport'
import { families } from '../../../src/api/sports'
import { answer, page } from '../../answer'
import { checkedDate, datesOf, inFamily, streakOf, sumOf, workoutsOn } from '../../world/sport/days'
import { targetsOf } from '../../world/sport/targets'
import { itemOf } from '../../world/sport/views'
import { workoutsOf, type Workout } from '../../world/sport/workouts'

/** Here 0 means outdoor runs alone and 3 the treadmill: the page that lists a day joins the two. */
const ofSport = (workouts: Workout[], code: string) =>
  workouts.filter(({ projectType }) => projectType === Number(code))

function figuresOf(workouts: Workout[]) {
  const { km, minutes, kcal } = sumOf(workouts)
  return { sportDistance: km, sportDuration: minutes, sportConsume: kcal }
}

answer(getSportTotal, ({ user }) => {
  const workouts = workoutsOf(user.id)
  const { km, minutes, kcal } = sumOf(workouts)
  const [runs, hikes, rides] = families.map(({ type }) => sumOf(inFamily(workouts, type)))
  return {
    sportDistance: km,
    sportDuration: minutes,
    sportConsumeSum: kcal,
    accumulatedDay: datesOf(workouts).length,
    consecutiveDay: streakOf(user.id),
    runDistance: runs.km,
    runConsume: runs.kcal,
    onFootDistance: hikes.km,
    onFootConsume: hikes.kcal,
    cyclingDistance: rides.km,
    cyclingConsume: rides.kcal,
  }
})

answer(getSportTotalToday, ({ query, user }) => ({
  ...figuresOf(workoutsOn(user.id, checkedDate(query.date))),
  targetStep: targetsOf(user.id).steps,
}))

answer(getTotalDetail, ({ query: { date, projectTypeParent }, user }) => {
  const workouts = ofSport(workoutsOn(user.id, checkedDate(date)), projectTypeParent)
  return {
    ...figuresOf(workouts),
    targetDuration: targetsOf(user.id).families.at(Number(projectTypeParent))?.minutes ?? 0,
    list: workouts.map(itemOf),
  }
})

answer(getSportTotalData, ({ query, user }) => {
  const workouts = workoutsOn(user.id, checkedDate(query.date))
  return {
    ...figuresOf(workouts),
    targetDuration: targetsOf(user.id).families.reduce((sum, { minutes }) => sum + minutes, 0),
    list: families.flatMap(({ type }) => {
      const done = inFamily(workouts, type)
      return done.length ? { projectTypeParent: type, ...figuresOf(done) } : []
    }),
  }
})

answer(getrunRecor, ({ query, user }) => {
  const workouts = workoutsOf(user.id)
  const family = families.at(Number(query.projectTypeParent))
  const listed = family
    ? inFamily(workouts, family.type)
    : ofSport(workouts, query.projectTypeParent)
  return page(listed.map(itemOf), query)
})

answer(dateList, ({ query: { projectTypeParent }, user }) => {
  const workouts = workoutsOf(user.id)
  return datesOf(projectTypeParent ? ofSport(workouts, projectTypeParent) : workouts)
})
