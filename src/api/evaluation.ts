import type { EvaluationKind } from './booking'
import { get, postOnce } from './endpoint'
import type { Flag } from './model'

/** A face to sum a lesson up with. */
export interface WholeEvaluationOption {
  title: string
  /** From 1, in the order shown. */
  valueType: number
  /** Its part of the total score. */
  score: number
}

export interface EvaluationQuestion {
  questionId: string
  questionName: string
  answerList: { id: string; title: string; score: number }[]
}

export interface EvaluationAnswer {
  questionId: string
  questionName: string
  answerId: string
  answerName: string
}

/** What the user thinks of a lesson, with a score from the face and the answers. */
interface Evaluation {
  score: number
  /** The face's `valueType`. */
  wholeEvaluate: number
  content: string
}

/** An evaluation as it is read back. */
export interface ScoredEvaluation {
  wholeEvaluate: number
  wholeEvaluateName: string
  list: Pick<EvaluationAnswer, 'questionName' | 'answerName'>[]
  content: string | null
  isAnonymity: boolean | Flag
}

/** What is asked about a lesson. */
export const getList = get<
  { type: EvaluationKind },
  { tpOptions: WholeEvaluationOption[]; questionsList: EvaluationQuestion[] }
>('/qen-basic-resource/api/BasicCommQuestionAnswer/listByApp')

/** Evaluates a group class. */
export const save = postOnce<
  Evaluation & {
    /** The order number. */
    courseNo: string
    gymCommentQuestions: EvaluationAnswer[]
    isAnonymity: Flag
  },
  void
>('/qen-gym/api/gymCourseComment/save')

/** Evaluates any other lesson. */
export const saveCommon = postOnce<
  Evaluation & {
    /** The order number. */
    parentId: string
    list: EvaluationAnswer[]
    isAnonymity: boolean
    type: EvaluationKind
  },
  void
>('/qen-coach/api/coach-comment/save')

/** How the user evaluated a lesson. */
export const getEvaluate = get<{ orderNumber: string; type: EvaluationKind }, ScoredEvaluation>(
  '/qen-coach/api/coach-comment/look-comment',
)

/** How the user evaluated a group class. */
export const getEvaluateGroup = get<{ orderNo: string; type: EvaluationKind }, ScoredEvaluation>(
  '/qen-gym/api/gymCourseComment/look-comment',
)
