import { noticesOf } from '../../sandbox/world/messages/notices.ts'
import { timeText } from '../../sandbox/world/state.ts'
import type { Samples } from '../samples.ts'

const noticeOf = (userId: string, type: number) =>
  noticesOf(userId).find((notice) => notice.type === type)!

export default {
  'subPackages/message/detail': () => ({ category: 1100 }),
  'subPackages/message/content': (user) => ({ id: noticeOf(user.id, 13).serviceTag! }),
  'subPackages/message/auditing': (user) => ({ id: noticeOf(user.id, 17).serviceTag! }),
  'subPackages/message/coach': (user) => {
    const { id, at, serviceTag = '', type, text, card } = noticeOf(user.id, 6)
    return { info: { id, time: timeText(at), serviceTag, content: { type, text, content: card } } }
  },
  'subPackages/message/week': (user) => ({ time: noticeOf(user.id, 93).reportDate }),
  'subPackages/message/weekLook': (user) => ({
    id: noticeOf(user.id, 83).coachId!,
    date: timeText().slice(0, 10),
  }),
} satisfies Samples
