import { write } from '../../sandbox/control/messages/chat.ts'
import { comment } from '../../sandbox/control/community/people.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { commentsReceivedBy } from '../../sandbox/world/community/comments.ts'
import { members } from '../../sandbox/world/community/people.ts'
import { noticesOf } from '../../sandbox/world/messages/notices.ts'
import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { confirmCoach, refuseCoach } from '../../src/api/message.ts'
import { commentSave } from '../../src/api/community.ts'
import { sendUserInfo } from '../../src/api/mineSettings.ts'
import { chatKind } from '../../src/host/im/message.ts'
import { fill, over } from '../samples.ts'
import type { Send } from '../sends.ts'
import { cardsSent, lin } from './chat.ts'

const answered = (userId: string) => noticesOf(userId).filter(({ answer }) => answer).length

export default {
  "a coach's request that is agreed to": {
    at: 'subPackages/message/coach',
    endpoint: confirmCoach,
    tap: '确认绑定',
    kept: ({ id }) => answered(id),
    shows: '已绑定',
  },
  "a coach's request that is refused": {
    at: 'subPackages/message/coach',
    endpoint: refuseCoach,
    tap: '拒绝',
    kept: ({ id }) => answered(id),
    shows: '已拒绝',
  },
  'the fitness information sent to a coach': {
    at: [
      'subPackages/im/imContent',
      over('pages/message/message', {
        query: { userId: lin.id, conversationType: chatKind.private },
        after: [async () => write('askForFitnessInfo', ordersOf(demoUser.id)[0].number)],
      }),
    ],
    endpoint: sendUserInfo,
    tap: '一键发送',
    kept: ({ id }) => cardsSent(id, 'PreClassFitnessInfoCard'),
    isRepeatable: true,
    shows: '这是我的课前健身信息',
  },
  'an answer to a comment': {
    given: () => comment('这是在哪里练的？'),
    at: 'subPackages/message/comment',
    endpoint: commentSave,
    before: [
      (view) => view.getByRole('button', { name: '回复' }).first().click(),
      fill('回复：', '在家'),
    ],
    tap: '发布',
    kept: () => commentsReceivedBy(members[0].id).length,
    shows: '回复成功',
  },
} satisfies Record<string, Send>
