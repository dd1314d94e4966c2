import { write } from '../../sandbox/control/messages/chat.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { listMessages } from '../../sandbox/world/messages/chat.ts'
import { noticesOf } from '../../sandbox/world/messages/notices.ts'
import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { confirmCoach, refuseCoach } from '../../src/api/message.ts'
import { sendUserInfo } from '../../src/api/mineSettings.ts'
import { over } from '../samples.ts'
import type { Send } from '../sends.ts'
import { lin } from './chat.ts'

const cardsSent = (userId: string) =>
  listMessages(userId, {
    type: 1,
    targetId: lin.id,
    sentTime: Infinity,
    order: 0,
    count: 99,
  }).filter(({ extra }) => extra?.includes('PreClassFitnessInfoCard')).length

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
        query: { userId: lin.id, conversationType: 1 },
        after: [async () => write('askForFitnessInfo', ordersOf(demoUser.id)[0].number)],
      }),
    ],
    endpoint: sendUserInfo,
    tap: '一键发送',
    kept: ({ id }) => cardsSent(id),
    isRepeatable: true,
    shows: '这是我的课前健身信息',
  },
} satisfies Record<string, Send>
