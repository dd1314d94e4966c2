import { refuse } from '../../answer'
import { bind } from '../booking/students'
import { onStep, type Order } from '../orders/orders'
import { steps, type StepName } from '../orders/stages'
import { newId, now, seeded } from '../state'
import type { NoticeDraft } from './noticeKinds'
import { earlierNotices } from './noticeSeeds'
import { aboutOrder, stageNews, type News } from './orderNews'

/** What the backend tells one user, and what the user made of it. */
export interface Notice extends NoticeDraft {
  id: string
  userId: string
  type: number
  at: number
  read: boolean
  /** Deleted from the message tab. A link to what it is about stays good. */
  cleared?: boolean
  /** To a coach's request: 1 agreed, 2 refused. */
  answer?: 1 | 2
}

/** The oldest first. */
const notices = seeded(earlierNotices)

const everSentTo = (userId: string) => notices().filter((notice) => notice.userId === userId)

/** The latest first. */
export const noticesOf = (userId: string, category?: number) =>
  everSentTo(userId)
    .filter((notice) => !notice.cleared && (category === undefined || notice.category === category))
    .reverse()

/** The backend's own way to send a notice. */
export function sendTo(userId: string, type: number, draft: NoticeDraft) {
  const notice: Notice = { ...draft, id: newId(), userId, type, at: now(), read: false }
  notices().push(notice)
  return notice
}

export function tellOf(order: Order, news?: News) {
  const type = news?.types[order.kind]
  if (!type) return
  // Notices that are seeded only now know of it already.
  const isKnown = everSentTo(order.userId).some(
    (notice) => notice.type === type && notice.serviceTag === order.number,
  )
  if (!isKnown) sendTo(order.userId, type, aboutOrder(news, order))
}

for (const step of Object.keys(steps) as StepName[]) {
  onStep(step, (order) => tellOf(order, stageNews[steps[step].to]))
}

export function clearCategory(userId: string, category: number) {
  for (const notice of noticesOf(userId, category)) notice.cleared = true
}

export function refusalOf(userId: string, postId: string) {
  const { card, refusal } = everSentTo(userId).find(({ serviceTag }) => serviceTag === postId) ?? {}
  return refusal ? { ...refusal, card } : refuse('动态不存在或已被删除')
}

interface Asked {
  messageId: string
  coachId: string
}

export const requestTo = (userId: string, { messageId, coachId }: Asked) =>
  everSentTo(userId).find((notice) => notice.id === messageId && notice.coachId === coachId) ??
  refuse('这条请求不存在')

/** A request is answered once. What it is about is known from the notice, whatever the call adds. */
export function answerRequest(userId: string, asked: Asked, agrees: boolean) {
  const request = requestTo(userId, asked)
  if (request.answer) refuse('您已处理过这条请求')
  request.answer = agrees ? 1 : 2
  if (agrees && request.type === 6) bind(userId, asked.coachId)
}
