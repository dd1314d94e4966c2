import { notify } from '../../sandbox/control/messages/notices.ts'
import type { Account } from '../../sandbox/world/account/accounts.ts'
import { noticesOf } from '../../sandbox/world/messages/notices.ts'
import { timeText } from '../../sandbox/world/state.ts'
import type { Samples } from '../samples.ts'

const noticeOf = (user: Account, type: number) =>
  noticesOf(user.id).find((notice) => notice.type === type) ?? notify(type, {}, user.phone)

export default {
  'subPackages/message/detail': () => ({ category: 1100 }),
  'subPackages/message/content': (user) => ({ id: noticeOf(user, 13).serviceTag! }),
  'subPackages/message/auditing': (user) => ({ id: noticeOf(user, 17).serviceTag! }),
  'subPackages/message/coach': (user) => {
    const { id, at, serviceTag = '', type, text, card } = noticeOf(user, 6)
    return { info: { id, time: timeText(at), serviceTag, content: { type, text, content: card } } }
  },
  'subPackages/message/week': (user) => ({ time: noticeOf(user, 93).reportDate }),
  'subPackages/message/weekLook': (user) => ({
    id: noticeOf(user, 83).coachId!,
    date: timeText().slice(0, 10),
  }),
} satisfies Samples
