import { refuse } from '../../answer'
import { bind } from '../booking/students'
import { onStep } from '../orders/orders'
import { steps, type StepName } from '../orders/stages'
import { newId, now, seeded } from '../state'
import { aboutStage, type NoticeDraft } from './noticeKinds'
import { earlierNotices } from './noticeSeeds'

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

export function sendTo(userId: string, type: number, draft: NoticeDraft) {
  const notice: Notice = { ...draft, id: newId(), userId, type, at: now(), read: false }
  notices().push(notice)
  return notice
}

for (const step of Object.keys(steps) as StepName[]) {
  onStep(step, (order) => {
    const told = aboutStage(order, steps[step].to)
    if (!told) return
    // Notices that are seeded only now know of this step already.
    const isKnown = everSentTo(order.userId).some(
      ({ type, serviceTag }) => type === told.type && serviceTag === order.number,
    )
    if (!isKnown) sendTo(order.userId, told.type, told.draft)
  })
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
