import { refuse } from '../../answer'
import { button, typed } from '../../controls'
import { demoUser } from '../../world/account/accounts'
import { feedbackFrom } from '../../world/mine/feedback'
import { complaintsOf, isSettled, moveComplaintOn } from '../../world/safety/complaints'
import { now } from '../../world/state'

/** The staff answers the latest feedback that is open. */
export function replyToFeedback(content: string, userId = demoUser.id) {
  const open = feedbackFrom(userId).find(({ reply }) => !reply) ?? refuse('没有待解决的反馈')
  open.reply = { content, at: now() }
}

/** The staff takes up the latest complaint that isn't settled, or settles it. */
export function handleComplaint(userId = demoUser.id) {
  const open = complaintsOf(userId).find((one) => !isSettled(one))
  moveComplaintOn(open ?? refuse('没有处理中的投诉或举报'))
}

export const controls = [
  typed('客服回复反馈', '感谢你的反馈，问题已经处理。', ({ user }, text) =>
    replyToFeedback(text, user.id),
  ),
  button('推进投诉处理', ({ user }) => handleComplaint(user.id)),
]
