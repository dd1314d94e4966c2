import { get, post } from './endpoint'

export interface QuestionnaireAnswer {
  questionId: string
  type: 'STAR_RATING' | 'MULTIPLE_CHOICE'
  /** The stars, "1" to "5", or the codes of the chosen options, joined by ",". */
  answerValue: string
  /** Of the chosen options, joined by ",". Null for stars. */
  optionIds: string | null
  /** What the user wrote beside the answer. */
  customText: string | null
}

/** Sends the feedback after a training. */
export const submitQuestionnaire = post<
  { questionnaireId: string; answers: QuestionnaireAnswer[] },
  void
>('/qen-user/v2/api/user/questionnaire/submit')

/** The heading of a questionnaire. Its questions stand in the app. */
export const getQuestionnaire = get<{ id: string }, { description: string; questions: unknown[] }>(
  '/qen-user/v2/api/user/questionnaire/one',
)

/** The bars that the mine tab offers the user. A questionnaire's bar has its id as `code`. */
export const getQuestionnaireShow = get<object, { userBars: { code: string }[] | null }>(
  '/qen-user/v2/api/user/bars/show',
)

/** Puts a bar away. */
export const closeQuestionnaireBar = post<{ code: string }, void>('/qen-user/v2/api/user/close/bar')

/** The user has left the app. */
export const userOffline = post<object, void>('/qen-user/v2/api/user/offline')

/** The user has the app open. */
export const userOnline = post<{ cityCode: string }, void>('/qen-user/v2/api/user/online')
