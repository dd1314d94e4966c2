import { orderKind } from '../../../src/api/order'
import type { EvaluationAnswer } from '../../../src/api/evaluation'
import { refuse } from '../../answer'
import { accountById } from '../account/accounts'
import { now, seeded } from '../state'
import { faces, forms, praises } from './evaluationForms'
import { happen, latestFirst, timeOf, type Order } from './orders'

/** What a user thinks of a lesson, whether told in stars or in the scored form. */
export interface Evaluation {
  /** 1 to 5. */
  stars: number
  tags: string[]
  answers: Pick<EvaluationAnswer, 'questionName' | 'answerName'>[]
  content: string
  isAnonymous: boolean
  at: number
}

const gym = 6
/** As what an order's coach is evaluated. */
const kindOfCoach = ({ kind }: Order) => (kind === orderKind.gym ? 5 : kind)

/** By the order's number and the kind of evaluation. */
const evaluations = seeded(() => new Map<string, Evaluation>())
const keyOf = (order: Order, kind: number) => `${order.number} ${kind}`

const fits = (order: Order, kind: number) =>
  kind === kindOfCoach(order) || (kind === gym && !!order.gym)

/** What was said about an order that came into the world evaluated. */
const fromThePast = (order: Order, kind: number): Evaluation => ({
  stars: 5,
  tags: kind === gym ? [] : praises.slice(0, 3),
  answers: (forms[kind] ?? []).map(({ questionName, answerList }) => ({
    questionName,
    answerName: answerList[0].title,
  })),
  content:
    kind === gym
      ? '场馆很干净，器械也新，晚上人不算多。'
      : '教练很有耐心，每个动作都会先示范再帮我纠正，练完整个人都舒展了，下次还约。',
  isAnonymous: order.kind === orderKind.online,
  at: timeOf(order, 'evaluated')!,
})

export function evaluationOf(order: Order, kind: number = kindOfCoach(order)) {
  if (!fits(order, kind)) return undefined
  const isOld = order.stage === 'evaluated' && !evaluations().has(keyOf(order, kindOfCoach(order)))
  return evaluations().get(keyOf(order, kind)) ?? (isOld ? fromThePast(order, kind) : undefined)
}

/** The coach's evaluation completes the order; the gym's is an extra. Each is given once. */
function evaluate(order: Order, kind: number, evaluation: Omit<Evaluation, 'at'>) {
  if (!fits(order, kind)) refuse('评价类型与订单不符')
  if (evaluationOf(order, kind)) refuse('该订单已评价，请勿重复提交')
  if (!timeOf(order, 'finished')) refuse('课程结束后才能评价')
  if (kind !== gym) happen(order, 'evaluate', 'user')
  evaluations().set(keyOf(order, kind), { ...evaluation, at: now() })
}

export function giveStars(
  order: Order,
  kind: number,
  given: Pick<Evaluation, 'stars' | 'tags' | 'isAnonymous'>,
) {
  if (![1, 2, 3, 4, 5].includes(given.stars)) refuse('请选择1到5颗星')
  if (given.tags.some((tag) => !praises.includes(tag))) refuse('评价标签已更新，请重新选择')
  evaluate(order, kind, { ...given, tags: [...new Set(given.tags)], answers: [], content: '' })
}

interface FilledForm extends Pick<Evaluation, 'content' | 'isAnonymous'> {
  /** The `valueType` of the chosen one. */
  face: number
  answerIds: string[]
  score: number
}

export function giveScore(order: Order, kind: number, filled: FilledForm) {
  const face = faces.find(({ valueType }) => valueType === filled.face) ?? refuse('请选择整体评价')
  const chosen = (forms[kind] ?? []).map(({ questionName, answerList }) => ({
    questionName,
    ...(answerList.find(({ id }) => filled.answerIds.includes(id)) ?? refuse('请回答所有问题')),
  }))
  const total = chosen.reduce((sum, { score }) => sum + score, face.score)
  if (filled.score !== total) refuse('评价内容已更新，请重新填写')
  if (filled.content.length > 500) refuse('评价内容不能超过500字')
  evaluate(order, kind, {
    stars: face.valueType,
    tags: [],
    answers: chosen.map(({ questionName, title }) => ({ questionName, answerName: title })),
    content: filled.content.trim(),
    isAnonymous: filled.isAnonymous,
  })
}

/** What users have said about a coach, the latest first. An anonymous comment has no author. */
export const commentsOn = (coachId: string) =>
  latestFirst()
    .flatMap((order) => {
      const evaluation = order.coach?.id === coachId && evaluationOf(order)
      if (!evaluation) return []
      return {
        ...evaluation,
        author: evaluation.isAnonymous ? undefined : accountById(order.userId),
      }
    })
    .sort((one, other) => other.at - one.at)
