import {
  achievementDetail,
  achievementOwn,
  achievementOwnList,
  type Badge,
} from '../../../src/api/achievement'
import { answer, refuse } from '../../answer'
import {
  achievementCountOf,
  badgesIn,
  badgeWith,
  countEarned,
  type UsersBadge,
} from '../../world/rewards/achievements'
import { achievementTypes } from '../../world/rewards/achievementTable'
import { timeText } from '../../world/state'

const lookOf = ({ id, earnedAt }: UsersBadge): Badge => ({
  badgeImgUrl: `/files/world/badges/${id}.png`,
  blackBadgeImgUrl: `/files/world/badges/grey/${id}.png`,
  achievementTime: earnedAt ? timeText(earnedAt) : null,
})

answer(achievementOwn, ({ user }) => ({
  avatar: user.avatar,
  name: user.name,
  achievementCount: achievementCountOf(user.id),
  achievementTypeList: achievementTypes.map(({ id, name }) => ({ id, name })),
}))

answer(achievementOwnList, ({ query, user }) => {
  const type = achievementTypes.find(({ id }) => id === query.typeId) ?? refuse('该成就分类不存在')
  const subtypeList = type.series.map((series) => {
    const badges = badgesIn(series, user.id)
    return {
      name: series.name,
      obtainedCount: countEarned(badges),
      count: badges.length,
      rules: badges.map((one) => ({ id: one.id, description: one.description, ...lookOf(one) })),
    }
  })
  return { subtypeList }
})

answer(achievementDetail, ({ query, user }) => {
  const { badge, inSeries } = badgeWith(query.ruleId, user.id)
  return {
    ...lookOf(badge),
    description: badge.description,
    progressCount: badge.progress,
    achievementList: inSeries.map((one) => ({ ruleId: one.id, ...lookOf(one) })),
  }
})
