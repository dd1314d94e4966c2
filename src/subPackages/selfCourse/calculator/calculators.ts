import * as api from '@/api/calculator'
import { figuresOf, type BodyField, type BodyForm } from '@/features/health/bodyChoices'

interface Field {
  label: string
  /** The placeholder, and what is said when the field was left empty. */
  prompt: string
  /** Of a whole number. The others are measures, with two decimals. */
  digits?: number
}

export const fields: Record<BodyField, Field> = {
  sex: { label: '性别', prompt: '请选择性别' },
  age: { label: '年龄', prompt: '请输入年龄', digits: 3 },
  height: { label: '身高（厘米）', prompt: '请输入身高' },
  weight: { label: '体重（公斤）', prompt: '请输入体重' },
  waist: { label: '腰围（厘米）', prompt: '请输入腰围' },
  hip: { label: '臀围（厘米）', prompt: '请输入臀围' },
  neck: { label: '颈围（厘米）', prompt: '请输入颈围' },
  liftWeight: { label: '举起重量（公斤）', prompt: '请输入举起重量' },
  reps: { label: '重复次数', prompt: '请输入重复次数', digits: 2 },
  activityLevel: { label: '日常身体活动水平', prompt: '请选择你的日常活动水平' },
  rhr: { label: '静息心率（次/分）', prompt: '请输入静息心率', digits: 4 },
}

export interface Calculator {
  title: string
  /** In the order of the screen. */
  inputs: BodyField[]
  /** The input that is shown to women only, and checked last. */
  forWomen?: BodyField
  ask: (figures: api.BodyFigures) => Promise<api.CalculatorResult | false>
}

/** `type` 1 is the first. */
export const calculators: Calculator[] = [
  {
    title: 'BMI（身体质量指数)',
    inputs: ['height', 'weight'],
    ask: ({ height, weight }) => api.BMI({ params: { height, weight } }),
  },
  {
    title: 'BRI（身体圆度指数）',
    inputs: ['height', 'waist'],
    ask: ({ height, waist }) => api.BRI({ params: { height, waist } }),
  },
  {
    title: 'WHR（腰臀比）',
    inputs: ['sex', 'waist', 'hip'],
    ask: ({ hip, waist, sex }) => api.WHR({ params: { hip, waist, sex } }),
  },
  {
    title: 'BMR（基础代谢率）',
    inputs: ['sex', 'age', 'height', 'weight'],
    ask: ({ sex, age, height, weight }) => api.BMR({ params: { sex, age, height, weight } }),
  },
  {
    title: 'TDEE（每日消耗总热量）',
    inputs: ['sex', 'age', 'height', 'weight', 'activityLevel'],
    ask: ({ sex, age, height, weight, activityLevel }) =>
      api.TDEE({ params: { sex, age, height, weight, activityLevel } }),
  },
  {
    title: 'BF（体脂率）',
    inputs: ['sex', 'age', 'height', 'waist', 'hip', 'neck'],
    forWomen: 'hip',
    ask: ({ sex, age, height, waist, neck, hip }) =>
      api.BF({ params: { sex, age, height, waist, neck, hip: hip || 0 } }),
  },
  {
    title: 'RM',
    inputs: ['liftWeight', 'reps'],
    ask: ({ liftWeight, reps }) => api.RM({ params: { weight: liftWeight, reps } }),
  },
  { title: '最大心率计算器', inputs: ['age'], ask: ({ age }) => api.HRmax({ params: { age } }) },
  {
    title: '储备心率计算器',
    inputs: ['age', 'rhr'],
    ask: ({ RHR, age }) => api.HRR({ params: { RHR, age } }),
  },
]

export const inputsOf = ({ inputs, forWomen }: Calculator, { sex }: BodyForm) =>
  inputs.filter((field) => field !== forWomen || sex === '女')

/** What to say of the first input that is empty. */
export function missingIn(calculator: Calculator, form: BodyForm) {
  const empty = inputsOf(calculator, form).filter((field) => !form[field])
  const first = empty.find((field) => field !== calculator.forWomen) ?? empty.at(0)
  return first && fields[first].prompt
}

export const calculate = ({ ask }: Calculator, form: BodyForm) => ask(figuresOf(form))
