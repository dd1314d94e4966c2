import { feedbackFrom } from '../../sandbox/world/mine/feedback.ts'
import { questions } from '../../sandbox/world/mine/questions.ts'
import { complaintsOf } from '../../sandbox/world/safety/complaints.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/mine/siderBar/helpDetail': () => ({ id: questions[1].id }),
  'subPackages/mine/siderBar/msgDetail': (user) => ({ id: feedbackFrom(user.id)[1].id }),
  'subPackages/mine/siderBar/handleDetail': (user) => ({ id: complaintsOf(user.id)[1].id }),
} satisfies Samples
