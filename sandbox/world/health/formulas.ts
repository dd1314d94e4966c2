import type { ActivityLevel } from '../../../src/api/calculator'
import { male, type Sex } from '../../../src/api/model'

/** The published formulas, unrounded. They take cm, kg, years and beats a minute. */

export interface Body {
  sex: Sex
  age: number
  height: number
  weight: number
  waist: number
  hip: number
  neck: number
  activityLevel: ActivityLevel
  liftWeight: number
  reps: number
  /** The heart rate at rest. */
  RHR: number
}

export const bodyMassIndex = ({ height, weight }: Pick<Body, 'height' | 'weight'>) =>
  weight / (height / 100) ** 2

/** From the eccentricity of an ellipse as tall as the body and as wide as its waist. */
export const bodyRoundness = ({ height, waist }: Pick<Body, 'height' | 'waist'>) =>
  364.2 - 365.5 * Math.sqrt(1 - (waist / Math.PI / height) ** 2)

export const waistToHip = ({ waist, hip }: Pick<Body, 'waist' | 'hip'>) => waist / hip

type AtRest = Pick<Body, 'sex' | 'age' | 'height' | 'weight'>

/** Mifflin-St Jeor, in kcal a day. */
export const basalRate = ({ sex, age, height, weight }: AtRest) =>
  10 * weight + 6.25 * height - 5 * age + (sex === male ? 5 : -161)

const activityFactors = { 1: 1.2, 2: 1.375, 3: 1.55, 4: 1.725, 5: 1.9 }

export const dailyEnergy = (body: AtRest & Pick<Body, 'activityLevel'>) =>
  basalRate(body) * activityFactors[body.activityLevel]

/** The US Navy's method, in percent. A man's hip doesn't count. */
export function bodyFat(body: Pick<Body, 'sex' | 'height' | 'waist' | 'hip' | 'neck'>) {
  const { sex, height, waist, hip, neck } = body
  const density =
    sex === male
      ? 1.0324 - 0.19077 * Math.log10(waist - neck) + 0.15456 * Math.log10(height)
      : 1.29579 - 0.35004 * Math.log10(waist + hip - neck) + 0.221 * Math.log10(height)
  return 495 / density - 450
}

/** Epley. What was lifted once is no estimate. */
export const oneRepMax = ({ liftWeight, reps }: Pick<Body, 'liftWeight' | 'reps'>) =>
  reps === 1 ? liftWeight : liftWeight * (1 + reps / 30)

export const highestHeartRate = ({ age }: Pick<Body, 'age'>) => 220 - age

export const heartRateReserve = (body: Pick<Body, 'age' | 'RHR'>) =>
  highestHeartRate(body) - body.RHR
