import {
  registerDraw,
  registerDrawRead,
  registerDrawRecord,
  registerList,
} from '../../../src/api/registerDraw'
import { answer, refuse } from '../../answer'
import { awardFor, endDraw, hasDraw, prizes, winners } from '../../world/rewards/draws'

answer(registerList, ({ user }) => (hasDraw(user.id) ? prizes : []))
answer(registerDrawRecord, () => winners)
answer(registerDrawRead, ({ user }) => endDraw(user.id))
answer(registerDraw, ({ user }) => {
  if (!hasDraw(user.id)) refuse('您已参与过抽奖')
  endDraw(user.id)
  return { awardData: awardFor(user.id) }
})
