import { getLevel, getRank, getTask, type LevelView } from '../../../src/api/level'
import { answer, page } from '../../answer'
import { cityRanking } from '../../world/rewards/cityRanking'
import { levelAt, levels } from '../../world/rewards/levels'
import { experienceOf, isDoneToday } from '../../world/rewards/tasks'
import { taskNames, tasks } from '../../world/rewards/taskTable'

export function levelViews(userId: string): LevelView[] {
  const experience = experienceOf(userId)

  function standingAt(level: (typeof levels)[number]) {
    if (level === levelAt(experience)) {
      const remarks =
        level === levels.at(-1)
          ? '你已站上最高等级'
          : `再获得${level.until - experience}经验值即可升级`
      return { type: 0, isReach: '我的等级', remarks }
    }
    if (level.from <= experience) return { type: 1, isReach: '已达成', remarks: '你已超越该等级' }
    return { type: 2, isReach: '未达成', remarks: `经验值达到${level.from}即可解锁` }
  }

  return levels.map((level) => {
    const standing = standingAt(level)
    return {
      ...standing,
      level: `${level.name} ${level.title}`,
      userEquity: experience,
      // The way to a level that lies ahead ends where it begins.
      scheduleEquity: standing.type === 2 ? level.from : level.until,
      list: level.rights,
    }
  })
}

answer(getLevel, ({ user }) => levelViews(user.id))

answer(getTask, ({ user }) => ({
  taskList: taskNames
    .filter((name) => tasks[name].experience)
    .map((name) => ({
      taskType: tasks[name].type,
      taskName: tasks[name].title,
      taskDescription: `经验值 +${tasks[name].experience}，每日一次`,
      status: isDoneToday(user.id, name) ? 1 : 2,
    })),
}))

answer(getRank, ({ user, body }) => {
  const { own, rows } = cityRanking(user, body.cityCode)
  return {
    list: page(rows, body),
    selfSort: own.sort,
    selfName: own.name,
    selfAvatar: own.avatar,
    selfEnergy: own.energy,
  }
})
