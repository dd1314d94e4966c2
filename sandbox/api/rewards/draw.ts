import {
  registerDraw,
  registerDrawRead,
  registerDrawRecord,
  registerList,
} from '../../../src/api/registerDraw'
import { answer, refuse } from '../../answer'
import { drawAward } from '../../world/rewards/awards'
import { awardFor, endDraw, hasDraw, prizes, winners } from '../../world/rewards/draws'
import { win } from '../../world/rewards/wins'

answer(registerList, ({ user }) => (hasDraw(user.id) ? prizes : []))
answer(registerDrawRecord, () => winners)
answer(registerDrawRead, ({ user }) => endDraw(user.id))
answer(registerDraw, ({ user }) => {
  if (!hasDraw(user.id)) refuse('您已参与过抽奖')
  endDraw(user.id)
  return { awardData: drawAward(win(user.id, awardFor(user.id), '新人抽奖').award) }
})
