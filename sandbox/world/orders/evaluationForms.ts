import type { EvaluationQuestion, WholeEvaluationOption } from '../../../src/api/evaluation'

/** The words to praise a coach with. */
export const praises = [
  '专业耐心',
  '讲解清晰',
  '准时守约',
  '纠正动作细致',
  '强度合适',
  '氛围轻松',
  '训练有效果',
  '热情有活力',
]

/** As many stars as a face's `valueType`. With the best answers the best one makes 100. */
export const faces: WholeEvaluationOption[] = ['很差', '不满意', '一般', '满意', '超赞'].map(
  (title, index) => ({ title, valueType: index + 1, score: (index + 1) * 8 }),
)

/** Question → its answers, from the best to the worst. */
const form = (name: string, questions: Record<string, string[]>): EvaluationQuestion[] =>
  Object.entries(questions).map(([questionName, answers], index) => {
    const questionId = `${name}-${index + 1}`
    const answerList = answers.map((title, place) => ({
      id: `${questionId}-${place + 1}`,
      title,
      score: [20, 12, 4][place],
    }))
    return { questionId, questionName, answerList }
  })

const ofCoach = {
  '教练的讲解和示范是否清楚？': ['非常清楚', '基本清楚', '不太清楚'],
  '这节课的强度适合你吗？': ['正合适', '还可以', '不适合'],
}
const inPerson = { '教练是否准时到达？': ['准时到达', '稍有迟到', '迟到较久'], ...ofCoach }

/** By what is evaluated: 1 a door lesson, 2 an online one, 3 a group class, 5 a coach, 6 a gym. */
export const forms: Partial<Record<number, EvaluationQuestion[]>> = {
  1: form('door', inPerson),
  2: form('online', { '画面和声音是否流畅？': ['很流畅', '偶尔卡顿', '经常卡顿'], ...ofCoach }),
  3: form('group', { '课堂气氛怎么样？': ['很有活力', '还不错', '比较沉闷'], ...ofCoach }),
  5: form('coach', inPerson),
  6: form('gym', {
    '场馆是否干净整洁？': ['很干净', '还可以', '有待改善'],
    '器械是否齐全好用？': ['齐全好用', '基本够用', '不太够用'],
    '前台的服务怎么样？': ['热情周到', '中规中矩', '比较冷淡'],
  }),
}
