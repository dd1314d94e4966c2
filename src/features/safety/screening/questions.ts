import type { ScreeningAnswer } from '@/api/order'
import { app } from '@/app.config'
import { questions } from './texts'

export const yes = 1
export const no = 2

export const choices = [
  { value: yes, label: '是' },
  { value: no, label: '否' },
]

/** A question with what the user has answered so far. */
export type ScreeningQuestion = (typeof questions)[number] & {
  /** Its position, from 1. */
  id: number
  selected: '' | number
  /** The illnesses in the order chosen, or what was written. It outlasts a change to "否". */
  response: string[] | string
}

export const blankQuestions = (): ScreeningQuestion[] =>
  questions.map((question, index) => ({
    ...question,
    id: index + 1,
    selected: '',
    response: question.illness ? [] : '',
  }))

export function isAnswered({ selected, illness, label, response }: ScreeningQuestion) {
  const needsDetail = selected === yes && (illness ?? label)
  return selected !== '' && (!needsDetail || response.length > 0)
}

export const answerTo = ({ id, selected, response }: ScreeningQuestion): ScreeningAnswer => ({
  questionSeq: id,
  response: [response].flat().join(','),
  yesNo: selected === yes,
})

/** 1: free to exercise. 2: there may be a risk. */
export const resultOf = (answers: { yesNo: boolean }[]) =>
  answers.some(({ yesNo }) => yesNo) ? 2 : 1

/** Tells the backend that the answers are to these seven questions, not to the older six. */
export const screeningVersion = () => `v${app.version}`
