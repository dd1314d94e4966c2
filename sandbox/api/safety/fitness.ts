import dayjs from 'dayjs'
import { getGoalList } from '../../../src/api/account'
import { sendUserInfo } from '../../../src/api/mineSettings'
import {
  addFitnessInfo,
  getFitnessInfo,
  getInfo,
  getInfo2,
  updFitnessInfo,
  type FitnessProfile,
  type FitnessProfileView,
} from '../../../src/api/order'
import type { Numeric } from '../../../src/api/model'
import { answer, refuse } from '../../answer'
import { isMeasure } from '../../checks'
import { accountById, type Account } from '../../world/account/accounts'
import { orderOf } from '../../world/orders/orders'
import { birthdayOf, fitnessOf, saveFitness, trainingGoals } from '../../world/safety/fitness'
import { sendProfile, sentProfile, type SentProfile } from '../../world/safety/sentProfiles'
import { now } from '../../world/state'

answer(getGoalList, () => trainingGoals)

function viewOf({ from, profile }: Pick<SentProfile, 'from' | 'profile'>): FitnessProfileView {
  const owner = accountById(from) ?? refuse('该用户已注销')
  const birthday = birthdayOf(owner)
  const age = birthday ? dayjs(now()).diff(birthday, 'year') : null
  return { ...profile, userId: from, avatar: owner.avatar, name: owner.name, age }
}

/** Of somebody else, only what they have sent. */
answer(getFitnessInfo, ({ query: { uid }, user }) => {
  if (uid && uid !== user.id) {
    return viewOf(sentProfile(user.id, ({ from }) => from === uid) ?? refuse('无权查看该信息'))
  }
  const profile = fitnessOf(user.id)
  return profile ? viewOf({ from: user.id, profile }) : {}
})

answer(getInfo, ({ query, user }) =>
  viewOf(sentProfile(user.id, ({ id }) => id === query.id) ?? refuse('无权查看该信息')),
)

answer(getInfo2, ({ query, user }) => {
  const { number } = orderOf(user.id, query.orderNumber)
  const sent = sentProfile(user.id, ({ orderNumber }) => orderNumber === number)
  return sent ? viewOf(sent) : null
})

answer(sendUserInfo, ({ body, user }) => void sendProfile(user.id, body.uid, body.orderNumber))

function save({ user, body }: { user: Account; body: FitnessProfile }) {
  const isFilled = (figure: Numeric) => isMeasure(figure) && Number(figure) > 0
  if (![1, 2].includes(body.sex) || !isFilled(body.height) || !isFilled(body.weight)) {
    refuse('请填写完整的身体信息')
  }
  saveFitness(user.id, body)
}
answer(addFitnessInfo, save)
answer(updFitnessInfo, save)
