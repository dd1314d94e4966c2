import { handleComplaint, replyToFeedback } from '../../sandbox/control/mine/help.ts'
import { feedbackFrom, sendFeedback } from '../../sandbox/world/mine/feedback.ts'
import { questions } from '../../sandbox/world/mine/questions.ts'
import { causesOf, complain, complaintsOf } from '../../sandbox/world/safety/complaints.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/mine/siderBar/helpDetail': () => ({ id: questions[1].id }),
  'subPackages/mine/siderBar/msgDetail': ({ id }) => {
    sendFeedback(id, { type: '2', port: 1, content: '希望训练计划可以按周重复。', imgs: '' })
    replyToFeedback('感谢你的建议，已经转给产品同事。', id)
    return { id: feedbackFrom(id)[0].id }
  },
  'subPackages/mine/siderBar/handleDetail': ({ id }) => {
    complain(id, {
      serviceId: '',
      type: 1,
      cause: causesOf(1)[0],
      content: '教练迟到了半小时。',
      imgUrls: '',
    })
    handleComplaint(id)
    return { id: complaintsOf(id)[0].id }
  },
} satisfies Samples
