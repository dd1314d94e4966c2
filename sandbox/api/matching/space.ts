import * as api from '../../../src/api/pairLink'
import { answer, page } from '../../answer'
import {
  addTarget,
  checkPartners,
  editTarget,
  likesWorkout,
  pairFor,
  pairsOf,
  partnersIdOf,
  removeTarget,
  setBackground,
  toggleWorkoutLike,
} from '../../world/matching/pairs'
import { unpair } from '../../world/matching/swipes'
import { faceOf, spaceOf, targetDayOf } from '../../world/matching/views'
import { dateOf } from '../../world/sport/days'
import { itemOf } from '../../world/sport/views'
import { allWorkouts } from '../../world/sport/workouts'
import { timeText } from '../../world/state'

answer(api.pairlinkMatch, ({ user, query }) =>
  page(
    pairsOf(user.id).map((pair) => spaceOf(pair, user.id)),
    query,
  ),
)
answer(api.spacePair, ({ user, query }) => spaceOf(pairFor(user.id, query.id), user.id))
answer(api.bgUpd, ({ user, body }) => setBackground(pairFor(user.id, body.linkId), body.background))
answer(api.pairlinkDel, ({ user, body }) => unpair(user.id, pairFor(user.id, body.id)))

const daysAtOnce = 5

answer(api.targetList, ({ user, query }) => {
  const pair = pairFor(user.id, query.linkId)
  return [...new Set(pair.targets.map(({ date }) => date))]
    .filter((date) => !query.date || date < query.date)
    .sort((a, b) => b.localeCompare(a))
    .slice(0, daysAtOnce)
    .map((date) => targetDayOf(pair, date, user.id))
})
answer(api.sportTarget, ({ user, body }) => addTarget(pairFor(user.id, body.pairLinkId), body))
answer(api.updSportTarget, ({ user, body }) => editTarget(user.id, body.id, body))
answer(api.delSportTarget, ({ user, body }) => removeTarget(user.id, body.id))

answer(api.sportList, ({ user, query }) => {
  const userIds = query.userIds.split(',')
  checkPartners(user.id, userIds)
  const records = allWorkouts()
    .filter(({ userId }) => userIds.includes(userId))
    .map((workout) => ({
      ...itemOf(workout),
      id: workout.userId === user.id ? workout.id : partnersIdOf(workout.id),
      ...faceOf(workout.userId),
      sportTime: timeText(workout.startedAt),
      date: dateOf(workout.startedAt),
      isLike: likesWorkout(user.id, workout.id),
    }))
  return page(records, query)
})
answer(api.sportLike, ({ user, body }) => toggleWorkoutLike(user.id, body.id))
