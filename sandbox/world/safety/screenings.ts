import { orderKind, type ScreeningAnswer, type ScreeningRecord } from '../../../src/api/order'
import { refuse } from '../../answer'
import { happen, type Order } from '../orders/orders'
import { seeded } from '../state'
import { earlierLessons } from './earlierLessons'

/** What users said about their health before a lesson at the door or a gym. */
interface Screening extends ScreeningRecord {
  /** In the form of six questions, which earlier versions of the app asked. */
  isOlder?: boolean
}

const questionCount = 7

const older: Screening = {
  isOlder: true,
  signature: '',
  response: [[2], [2], [2], [2], [1, 2, 5], [6]].map((chosen, index) => ({
    questionSeq: index + 1,
    yesNo: false,
    response: { response: chosen },
  })),
}

const signed = (details: Record<number, string>): Screening => ({
  signature: '/files/sorvek/3.5.3/demoSignature.png',
  response: Array.from({ length: questionCount }, (_, index) => ({
    questionSeq: index + 1,
    yesNo: index + 1 in details,
    response: { response: details[index + 1] ?? '' },
  })),
})

const screenings = seeded(() => {
  const first = [older, signed({ 6: '右膝下蹲时偶有酸痛' })]
  return new Map(earlierLessons().map(({ number }, index) => [number, first[index] ?? signed({})]))
})

export const screeningOf = (order: Order) => screenings().get(order.number)

/** Until the lesson has begun, a second screening replaces the first. */
export function saveScreening(order: Order, answers: ScreeningAnswer[], signature: string) {
  if (order.kind === orderKind.online || order.stage !== 'ready')
    refuse('订单状态已变化，请刷新后重试')
  const isWhole =
    answers.length === questionCount &&
    answers.every((one, index) => one.questionSeq === index + 1 && one.response.length <= 20)
  if (!isWhole) refuse('请完整填写问卷')
  if (signature && !/^data:image\/png;base64,[\w+/=]+$/.test(signature)) refuse('签名无效，请重签')
  screenings().set(order.number, {
    signature,
    response: answers.map(({ questionSeq, yesNo, response }) => ({
      questionSeq,
      yesNo,
      response: { response },
    })),
  })
}

/** The user starts a lesson only after its screening. */
export function startScreened(order: Order) {
  if (!screeningOf(order)) refuse('请先完成健康筛查')
  happen(order, 'start', 'user')
}
