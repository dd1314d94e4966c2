import type { QuestionnaireAnswer } from '@/api/userBars'

/** The backend knows the questionnaire, its questions and their options by these ids. */
export const questionnaireId = '8517868590469760001'
const ratingId = '8517868590469761001'

export const emptyForm = () => ({
  starNum: 0,
  course: '',
  courseType: [] as string[],
  suggest: [] as string[],
  sorvek: [] as string[],
  coachSuggest: '',
  sorvekSuggest: '',
})
export type Form = ReturnType<typeof emptyForm>

interface ChoiceQuestion {
  id: string
  title: string
  field: 'courseType' | 'suggest' | 'sorvek'
  options: { label: string; id: string; code: string }[]
  missing: string
  /** The text that the option "其他" needs. */
  other?: { field: 'coachSuggest' | 'sorvekSuggest'; missing: string }
}

export const choiceQuestions: ChoiceQuestion[] = [
  {
    id: '8517868590469761002',
    title: '2、您参加的是场地私教课程还是教练到家课程？【多选】',
    field: 'courseType',
    options: [
      { label: '场地私教', id: '8517868590469761102', code: 'GYM_COACH' },
      { label: '教练到家', id: '8517868590469761103', code: 'DOOR_LESSON' },
      { label: '都有', id: '8517868590469761104', code: 'BOTH' },
    ],
    missing: '请选择参加的课程类型',
  },
  {
    id: '8517868590469761003',
    title: '3、对教练有什么建议吗？【多选】',
    field: 'suggest',
    options: [
      { label: '希望教练能给更多运动指导', id: '8517868590469761105', code: 'MORE_GUIDANCE' },
      { label: '希望定价低一些', id: '8517868590469761106', code: 'LOWER_PRICE' },
      { label: '希望态度更温和一点', id: '8517868590469761107', code: 'BETTER_ATTITUDE' },
      { label: '其他', id: '8517868590469761108', code: 'OTHER' },
    ],
    missing: '请选择对教练的建议',
    other: { field: 'coachSuggest', missing: '请填写对教练的其他建议' },
  },
  {
    id: '8517868590469761004',
    title: '4、对Sorvek有什么建议吗？【多选】',
    field: 'sorvek',
    options: [
      { label: '教练太少', id: '8517868590469761109', code: 'MORE_COACHES' },
      { label: '教练位置不够近', id: '8517868590469761110', code: 'CLOSER_LOCATION' },
      { label: '产品功能不会用', id: '8517868590469761111', code: 'HARD_TO_USE' },
      { label: '其他', id: '8517868590469761112', code: 'OTHER' },
    ],
    missing: '请选择对Sorvek的建议',
    other: { field: 'sorvekSuggest', missing: '请填写对Sorvek的其他建议' },
  },
]

const chosenIn = (form: Form, { options, field }: ChoiceQuestion) =>
  options.filter(({ id }) => form[field].includes(id))

/** Null unless "其他" is chosen. */
const otherText = (form: Form, question: ChoiceQuestion) =>
  question.other && chosenIn(form, question).some(({ code }) => code === 'OTHER')
    ? form[question.other.field]
    : null

/** All that is still missing, as the user reads it: first the choices, then the texts. */
export const validateFormStrict = (form: Form) =>
  [
    !form.starNum && '请对课程内容进行评分',
    ...choiceQuestions.map((one) => !chosenIn(form, one).length && one.missing),
    ...choiceQuestions.map((one) => otherText(form, one)?.trim() === '' && one.other?.missing),
  ].filter((message) => typeof message === 'string')

export function buildSubmitData(form: Form) {
  const rating: QuestionnaireAnswer = {
    questionId: ratingId,
    type: 'STAR_RATING',
    answerValue: String(form.starNum),
    optionIds: null,
    customText: form.course || null,
  }
  const choices = choiceQuestions.map((question): QuestionnaireAnswer => {
    const chosen = chosenIn(form, question)
    return {
      questionId: question.id,
      type: 'MULTIPLE_CHOICE',
      answerValue: chosen.map(({ code }) => code).join(','),
      optionIds: chosen.map(({ id }) => id).join(','),
      customText: otherText(form, question),
    }
  })
  return { questionnaireId, answers: [rating, ...choices] }
}
