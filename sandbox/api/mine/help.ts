import {
  answerdetail,
  answerList,
  feedbackdetail,
  feedbackList,
  feedbackSave,
  feedbackTypeList,
} from '../../../src/api/mine'
import { answer, page, refuse } from '../../answer'
import { feedbackFrom, feedbackTypes, sendFeedback, type Feedback } from '../../world/mine/feedback'
import { questions } from '../../world/mine/questions'
import { timeText } from '../../world/state'

answer(answerList, () => questions.map(({ id, title }) => ({ id, title })))
answer(answerdetail, ({ query }) => {
  const { id, title, html } = questions.find(({ id }) => id === query.id) ?? refuse('问题不存在')
  return { id, title, content: Buffer.from(html).toString('base64') }
})

const recordOf = ({ id, content, at, reply }: Feedback) => ({
  id,
  content,
  feedbackDate: timeText(at),
  isStatus: reply ? 1 : 0,
})

answer(feedbackTypeList, () => feedbackTypes)
answer(feedbackSave, ({ body, user }) => sendFeedback(user.id, body))
answer(feedbackList, ({ query, user }) => page(feedbackFrom(user.id).map(recordOf), query))
answer(feedbackdetail, ({ query, user }) => {
  const one = feedbackFrom(user.id).find(({ id }) => id === query.id) ?? refuse('反馈不存在')
  return {
    ...recordOf(one),
    typeName: one.type.name,
    replyContent: one.reply?.content ?? null,
    replyDate: one.reply ? timeText(one.reply.at) : null,
  }
})
