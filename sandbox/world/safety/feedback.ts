import type { QuestionnaireAnswer } from '../../../src/api/userBars'
import { refuse } from '../../answer'
import { now, seeded } from '../state'

/** Each question with the values that answer it. */
const afterTraining = {
  description: '训练后的反馈',
  questions: [
    { id: '8517868590469761001', values: ['1', '2', '3', '4', '5'], isSingle: true },
    { id: '8517868590469761002', values: ['GYM_COACH', 'DOOR_LESSON', 'BOTH'] },
    {
      id: '8517868590469761003',
      values: ['MORE_GUIDANCE', 'LOWER_PRICE', 'BETTER_ATTITUDE', 'OTHER'],
    },
    {
      id: '8517868590469761004',
      values: ['MORE_COACHES', 'CLOSER_LOCATION', 'HARD_TO_USE', 'OTHER'],
    },
  ],
}

export const questionnaireById = (id: string) =>
  id === '8517868590469760001' ? afterTraining : refuse('问卷不存在或已结束')

const feedback = seeded((): { userId: string; answers: QuestionnaireAnswer[]; at: number }[] => [])

export const feedbackOf = (userId: string) => feedback().filter((one) => one.userId === userId)

export function giveFeedback(userId: string, id: string, given: QuestionnaireAnswer[]) {
  const answers = questionnaireById(id).questions.map(({ id, values, isSingle }) => {
    const answer = given.find(({ questionId }) => questionId === id) ?? refuse('请回答全部问题')
    const chosen = isSingle ? [answer.answerValue] : answer.answerValue.split(',')
    const text = answer.customText ?? ''
    if (chosen.some((value) => !values.includes(value))) refuse('问卷答案无效')
    if (chosen.includes('OTHER') && !text.trim()) refuse('请填写其他建议')
    if ([...text].length > 200) refuse('建议不能超过200字')
    return answer
  })
  feedback().push({ userId, answers, at: now() })
}
