import type { ActivityLevel, BodyFigures } from '@/api/calculator'
import { female, male } from '@/api/model'
import { handleInput } from '@/common/measures'

/** What the calculators and the report's form let the user pick instead of type. */

export const sexColumns = ['男', '女'].map((sex) => ({ value: sex, text: sex }))

/** `text` stands on the wheel, `sport` in the field afterwards. */
export const sportColumns = [
  {
    value: '1',
    text: '很少活动久坐，不进行任何体育活动',
    sport: '很少活动\n久坐，不进行任何体育活动',
  },
  { value: '2', text: '轻度活动，每周1-3天运动', sport: '轻度活动\n每周1-3天运动' },
  { value: '3', text: '中度活动，每周3-5天运动', sport: '中度活动\n每周3-5天运动' },
  { value: '4', text: '高度活动，每周6-7天运动', sport: '高度活动\n每周6-7天运动' },
  { value: '5', text: '极高活动，体力工作或每天训练', sport: '极高活动\n体力工作或每天训练' },
]

/** All as text, as typed or picked; empty until then. */
export const emptyBodyForm = () => ({
  sex: '',
  age: '',
  height: '',
  weight: '',
  waist: '',
  hip: '',
  neck: '',
  activityLevel: '',
  liftWeight: '',
  reps: '',
  rhr: '',
})

export type BodyForm = ReturnType<typeof emptyBodyForm>
export type BodyField = keyof BodyForm
export type PickedField = 'sex' | 'activityLevel'

export const isPicked = (field: BodyField) => field === 'sex' || field === 'activityLevel'

/** Whole numbers; the others are measures. */
export const isCounted = (field: BodyField) => ['age', 'reps', 'rhr'].includes(field)

/** What stays of a text that is typed into a field. */
export const figureIn = (field: BodyField, text: string) =>
  isCounted(field) ? text.replace(/\D.*/, '') : handleInput(text)

export const choiceText = (form: BodyForm, field: PickedField) =>
  field === 'sex' ? form.sex : sportColumns.find(({ value }) => value === form[field])?.sport

export const figuresOf = ({ sex, activityLevel, rhr, ...typed }: BodyForm): BodyFigures => ({
  ...typed,
  sex: sex === '男' ? male : female,
  activityLevel: Number(activityLevel) as ActivityLevel,
  RHR: rhr,
})
