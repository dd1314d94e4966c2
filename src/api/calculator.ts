/** The health calculators. They take what the user typed: cm, kg, years, beats a minute. */
import { get } from './endpoint'
import type { Numeric, Sex } from './model'

/** From 1, hardly any, to 5, hard work or training every day. */
export type ActivityLevel = 1 | 2 | 3 | 4 | 5

export interface CalculatorResult {
  value: Numeric
  /** The verdict in a word or two. */
  str: string
  /** What the value means. */
  discourse: string
  /** What to do about it. */
  suggestion: string
}

/** All that the calculators ask for. */
export interface BodyFigures {
  sex: Sex
  age: Numeric
  height: Numeric
  weight: Numeric
  waist: Numeric
  hip: Numeric
  neck: Numeric
  activityLevel: ActivityLevel
  /** The weight lifted, and how often. */
  liftWeight: Numeric
  reps: Numeric
  /** The heart rate at rest. */
  RHR: Numeric
}

export type Metric = 'BRI' | 'WHR' | 'BMR' | 'TDEE' | 'BF' | 'RM' | 'HRmax' | 'HRR'

/** All calculators at once. Each metric has a value, a verdict, what it means and some advice. */
export type BodyReport = Pick<BodyFigures, 'age' | 'height' | 'weight'> & {
  avatar: string
  bodyBMI: Numeric
} & Record<`body${Metric}`, Numeric> &
  Record<`body${Metric}_${'str' | 'discourse' | 'suggestion'}`, string>

const calculator = <Field extends keyof BodyFigures>(name: string) =>
  get<Pick<BodyFigures, Field>, CalculatorResult>(
    `/qen-health/v2/api/health/calculator/v3.7.38/${name}`,
  )

/** Weight for the height. */
export const BMI = calculator<'height' | 'weight'>('BMI')

/** How round the body is. */
export const BRI = calculator<'height' | 'waist'>('BRI')

/** The waist against the hips. */
export const WHR = calculator<'hip' | 'waist' | 'sex'>('WHR')

/** What the body burns at rest. */
export const BMR = calculator<'sex' | 'age' | 'height' | 'weight'>('BMR')

/** What the body burns in a day. */
export const TDEE = calculator<'sex' | 'age' | 'height' | 'weight' | 'activityLevel'>('TDEE')

/** The share of fat. A man's hip is 0. */
export const BF = calculator<'sex' | 'age' | 'height' | 'waist' | 'neck' | 'hip'>('BF')

/** The most that the user could lift once. `weight`: what they lift several times. */
export const RM = calculator<'weight' | 'reps'>('1_RM')

/** The highest heart rate for the age. */
export const HRmax = calculator<'age'>('HRmax')

/** The room between the heart rate at rest and the highest. */
export const HRR = calculator<'RHR' | 'age'>('HRR')

/** All calculators at once. */
export const report = get<BodyFigures, BodyReport>(
  '/qen-health/v2/api/health/calculator/v3.7.38/report',
)
