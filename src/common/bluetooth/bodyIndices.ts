/** What a weight and a resistance say about a body. */
import { measureIndicesDict, type IndexKey } from './measureIndices'
import type { BodyIndex } from './readings'

export const unknown = '未知'

type Norm = [least: number, below: number]

interface BySex {
  /** Sun et al. 2003, in kg; `index` is height² ÷ resistance, in cm² per ohm. */
  leanMass: (index: number, weight: number, ohms: number) => number
  water: (index: number, weight: number) => number
  /** Janssen et al. 2000, in kg. */
  skeletalMuscle: (index: number, age: number) => number
  fatNorm: Norm
  waistHipNorm: Norm
}

const bySex: Partial<Record<number, BySex>> = {
  1: {
    leanMass: (index, weight, ohms) => -10.68 + 0.65 * index + 0.26 * weight + 0.02 * ohms,
    water: (index, weight) => 1.2 + 0.45 * index + 0.18 * weight,
    skeletalMuscle: (index, age) => 5.102 + 0.401 * index + 3.825 - 0.071 * age,
    fatNorm: [10, 25],
    waistHipNorm: [0, 0.9],
  },
  2: {
    leanMass: (index, weight, ohms) => -9.53 + 0.69 * index + 0.17 * weight + 0.02 * ohms,
    water: (index, weight) => 3.75 + 0.45 * index + 0.11 * weight,
    skeletalMuscle: (index, age) => 5.102 + 0.401 * index - 0.071 * age,
    fatNorm: [20, 35],
    waistHipNorm: [0, 0.85],
  },
}

const bmiNorm: Norm = [18.5, 24]
const idealBmi = 22

export const bmiOf = (weight: number, height: number) => weight / (height / 100) ** 2

function gradeOf(value: number, [least, below]: Norm) {
  if (value < least) return '偏低'
  return value < below ? '正常' : '偏高'
}

interface Figure {
  value: number
  decimals?: number
  norm?: Norm
}

/**
 * Every index of a reading, for lengths in cm and a weight in kg. Whatever isn't known is passed
 * as 0; an index that needs it, or that has no published estimate, is "未知".
 */
export function calculateFat(
  height: number,
  weight: number,
  age: number,
  sex: number,
  resistance: number,
  waistline: number,
  hipline: number,
): BodyIndex[] {
  // NaN runs through every formula that needs what is missing.
  const given = (value: number) => (value > 0 ? value : NaN)
  const partOfBody = (kg = NaN) => (kg > 0 && kg < weight ? kg : NaN)
  const percent = (kg: number) => (kg / weight) * 100

  const rules = bySex[sex]
  const bmi = bmiOf(weight, given(height))
  const index = given(height) ** 2 / given(resistance)
  const lean = partOfBody(rules?.leanMass(index, weight, resistance))
  const water = partOfBody(rules?.water(index, weight))
  const muscle = partOfBody(rules?.skeletalMuscle(index, given(age)))

  const figures: Partial<Record<IndexKey, Figure>> = {
    NormBMI: { value: weight, decimals: 2 },
    BMI: { value: bmi, norm: bmiNorm },
    OP: { value: (bmi / idealBmi - 1) * 100 },
    WaistHipRate: {
      value: given(waistline) / given(hipline),
      decimals: 2,
      norm: rules?.waistHipNorm,
    },
    LBM: { value: lean },
    BFM: { value: weight - lean },
    NormFat: { value: percent(weight - lean), norm: rules?.fatNorm },
    BWM: { value: water },
    NormWet: { value: percent(water) },
    SMM: { value: muscle },
    SMP: { value: percent(muscle) },
    // Katch-McArdle.
    NormKCAL: { value: 370 + 21.6 * lean, decimals: 0 },
  }

  return Object.entries(measureIndicesDict).map(([key, { name }]) => {
    const { value, decimals = 1, norm } = figures[key as IndexKey] ?? { value: NaN }
    if (!Number.isFinite(value)) return { fat_name: name, fat_data: unknown, fat_state: '' }
    const text = value.toFixed(decimals)
    return { fat_name: name, fat_data: text, fat_state: norm ? gradeOf(Number(text), norm) : '' }
  })
}

/** Keeps what can be said without a resistance. */
export const clearWrongIndex = (indices: BodyIndex[]) =>
  indices.filter(({ fat_name }) => '体重/BMI/腰臀比'.includes(fat_name))

/** A score from 30 to 95 for a BMI, and 0 without one. */
export function calcbodygrade(bmi?: number) {
  if (!bmi) return 0
  const [least, most] = bmiNorm
  const fallingFrom = (best: number, at: number) => Math.max(30, best - 3 * (bmi - at) ** 2)
  if (bmi < least) return fallingFrom(60, least)
  if (bmi > most) return fallingFrom(60, most)
  return fallingFrom(95, 21.75)
}
