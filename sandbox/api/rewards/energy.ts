import dayjs from 'dayjs'
import {
  getActiveCurrent,
  getActiveReceiveAward,
  getDetail,
  getPowerCenter,
  type EnergyTask,
} from '../../../src/api/energy'
import { getScheduleApi } from '../../../src/api/home'
import { answer, page } from '../../answer'
import { activityOn, claimTier, tiersOf } from '../../world/rewards/activity'
import { energyOf, energyProgress, ledgerOf } from '../../world/rewards/energy'
import { signedDates } from '../../world/rewards/signIns'
import { deedsOf, isDoneToday } from '../../world/rewards/tasks'
import { taskNames, tasks } from '../../world/rewards/taskTable'
import { daysInARow } from '../../world/sport/days'
import { now, timeText } from '../../world/state'
import { levelViews } from './levels'
import { signDays } from './signIns'

answer(getScheduleApi, ({ user }) => ({ schedule: energyProgress(user.id) }))

const dailyTasks = (userId: string) =>
  taskNames.map((name): EnergyTask => {
    const task = tasks[name]
    return {
      type: task.type,
      title: task.title,
      displayCopy: task.hint,
      rewardEnergy: task.energy,
      rewardExperience: task.experience,
      activeValue: task.activity,
      firstOrder: task.firstOfMonth,
      complete: isDoneToday(userId, name),
    }
  })

/** None once all are done. */
function welcomeTasks(userId: string) {
  const offered = taskNames.flatMap((name): EnergyTask | [] => {
    const { type, welcome } = tasks[name]
    if (!welcome) return []
    return {
      type: welcome.type ?? type,
      title: welcome.title,
      displayCopy: welcome.title,
      rewardEnergy: welcome.energy,
      complete: deedsOf(userId).some(({ task }) => task === name),
    }
  })
  return offered.every(({ complete }) => complete) ? [] : offered
}

answer(getPowerCenter, ({ user }) => {
  const dailyRecordList = dailyTasks(user.id)
  return {
    availablePoint: energyOf(user.id),
    continuousSignDays: daysInARow(signedDates(user.id)),
    currentComplete: dailyRecordList.filter(({ complete }) => complete).length,
    totalComplete: dailyRecordList.length,
    dailyRecordList,
    newPeopleRecordList: welcomeTasks(user.id),
    userLevelViews: levelViews(user.id),
    // Today stands in the middle, so tomorrow is in sight on every day of the week.
    fullSignRecords: signDays(user.id, dayjs(now()).subtract(3, 'day'), 7),
  }
})

/** Energy that a yuan is worth. */
const energyPerYuan = 100

answer(getDetail, ({ user, query }) => {
  const period = [query.year, query.month].filter(Boolean).join('-')
  const entries = ledgerOf(user.id)
    .map(({ at, reason, change, orderNo = '' }) => ({
      reason,
      createTime: timeText(at),
      pointsChange: change,
      cashAmount: Math.max(-change, 0) / energyPerYuan,
      orderNo,
    }))
    .filter(({ createTime }) => createTime.startsWith(period))
  return page(entries, query).records
})

answer(getActiveCurrent, ({ user }) => ({
  activeValue: activityOn(user.id),
  activeData: tiersOf(user.id).map(({ grade, award, isReached, isClaimed }) => ({
    configAwardClassify: grade,
    configAwardName: award.name,
    configAwardPicUrl: award.picture,
    isCanReceive: isReached ? (1 as const) : (0 as const),
    isReceived: isClaimed ? (1 as const) : (0 as const),
  })),
}))

// Of all that comes back, only the tier's number is believed.
answer(getActiveReceiveAward, ({ user, body }) => claimTier(user.id, body.configAwardClassify))
