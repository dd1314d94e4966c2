import { submitGoal, userBodyRecord } from '../../../src/api/account'
import { checkInviteCode } from '../../../src/api/driftNotes'
import { female, male } from '../../../src/api/model'
import { answer, refuse } from '../../answer'
import { fitnessOf, saveFitness, trainingGoals } from '../../world/safety/fitness'
import { acceptInvitation, inviterWith } from '../../world/account/invitations'

answer(checkInviteCode, ({ user, body: { code } }) => {
  const inviter = inviterWith(code)
  if (!inviter) refuse('邀请码不存在，请核对后重试')
  if (inviter === user) refuse('不能使用自己的邀请码')
  if (!acceptInvitation(user, inviter)) refuse('您已使用过邀请码')
})

answer(submitGoal, ({ user, body: { trainingGoals: chosen } }) => {
  const goal = trainingGoals.find(({ id }) => id === chosen[0]?.id)
  if (chosen.length && !goal) refuse('训练目标不存在')
  const profile = fitnessOf(user.id)
  if (!goal || !profile) return
  saveFitness(user.id, {
    ...profile,
    trainingTarget: goal.goalName,
    trainingTargetId: goal.id,
  })
})

answer(userBodyRecord, ({ user, body: { sex } }) => {
  if (sex !== male && sex !== female) refuse('请选择性别')
  user.sex = sex
})
