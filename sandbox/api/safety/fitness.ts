import { getGoalList } from '../../../src/api/account'
import {
  addFitnessInfo,
  getFitnessInfo,
  updFitnessInfo,
  type FitnessProfile,
} from '../../../src/api/order'
import { answer, refuse } from '../../answer'
import { accountById, type Account } from '../../world/account/accounts'
import { fitnessOf, saveFitness, trainingGoals } from '../../world/safety/fitness'

answer(getGoalList, () => trainingGoals)

answer(getFitnessInfo, ({ query, user }) => {
  const id = query.uid || user.id
  const profile = fitnessOf(id)
  const owner = accountById(id)
  if (!profile || !owner) return {}
  return { ...profile, userId: id, avatar: owner.avatar, name: owner.name }
})

function save({ user, body }: { user: Account; body: FitnessProfile }) {
  if (![1, 2].includes(body.sex) || !Number(body.height) || !Number(body.weight)) {
    refuse('请填写完整的身体信息')
  }
  saveFitness(user.id, body)
}
answer(addFitnessInfo, save)
answer(updFitnessInfo, save)
