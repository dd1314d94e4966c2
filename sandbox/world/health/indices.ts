import type { CalculatorResult } from '../../../src/api/calculator'
import { male } from '../../../src/api/model'
import { refuse } from '../../answer'
import type { Account } from '../account/accounts'
import * as formula from './formulas'
import type { Body } from './formulas'
import { verdicts, type Verdict } from './verdicts'

/** The nine health figures, as the calculators and the report give them. */

interface Index {
  figure: (body: Body) => number
  decimals: number
  /** Said when the values give no figure. */
  fault: string
  /** No figure reaches this. */
  limit?: number
  /** What the verdict goes by, where that isn't the figure. */
  judged?: (body: Body) => number
  explain: (value: number, body: Body) => string
}

const between = (low: number, high: number) => `${Math.round(low)}-${Math.round(high)}`

const indices: Record<keyof typeof verdicts, Index> = {
  BMI: {
    figure: formula.bodyMassIndex,
    decimals: 2,
    fault: '无法计算BMI，请检查身高和体重',
    explain: (value) =>
      `你的BMI为${value}。BMI是体重除以身高的平方，成年人的正常范围是18.5至24。它不区分肌肉与脂肪，可结合体脂率一起看。`,
  },
  BRI: {
    figure: formula.bodyRoundness,
    decimals: 2,
    fault: '无法计算身体圆度，请检查身高和腰围',
    explain: (value) =>
      `你的身体圆度指数为${value}。它由腰围和身高算出，数值越大，体型越圆，内脏脂肪通常也越多。`,
  },
  WHR: {
    figure: formula.waistToHip,
    decimals: 2,
    fault: '无法计算腰臀比，请检查腰围和臀围',
    explain: (value, { sex }) =>
      `你的腰臀比为${value}。它反映脂肪是否集中在腹部，${sex === male ? '男性宜低于0.9' : '女性宜低于0.85'}。`,
  },
  BMR: {
    figure: formula.basalRate,
    decimals: 0,
    fault: '无法计算基础代谢，请检查年龄、身高和体重',
    explain: (value) => `即使整天静卧，你的身体也要消耗约${value}千卡，用来维持呼吸、心跳和体温。`,
  },
  TDEE: {
    figure: formula.dailyEnergy,
    decimals: 0,
    fault: '无法计算每日消耗，请检查年龄、身高和体重',
    explain: (value) =>
      `算上日常活动和运动，你每天约消耗${value}千卡。摄入与它持平时，体重大致不变。`,
  },
  BF: {
    figure: formula.bodyFat,
    decimals: 1,
    limit: 100,
    fault: '无法计算体脂率，请检查身高和各项围度',
    explain: (value, { sex }) =>
      `按围度估算，脂肪约占你体重的${value}%。${sex === male ? '男性宜在6%至25%' : '女性宜在14%至32%'}之间，估算可能有3-4个百分点的误差。`,
  },
  RM: {
    figure: formula.oneRepMax,
    decimals: 1,
    fault: '无法计算RM，请检查举起重量和重复次数',
    judged: ({ reps }) => reps,
    explain: (value, { liftWeight, reps }) =>
      `你能用${liftWeight}公斤完成${reps}次，由此估算，这个动作你单次最多能举起约${value}公斤（1RM）。`,
  },
  HRmax: {
    figure: formula.highestHeartRate,
    decimals: 0,
    fault: '无法计算最大心率，请检查年龄',
    explain: (value) =>
      `按年龄估算，你的最大心率约为每分钟${value}次。燃脂心率约为${between(value * 0.6, value * 0.7)}次，有氧心率约为${between(value * 0.7, value * 0.8)}次。`,
  },
  HRR: {
    figure: formula.heartRateReserve,
    decimals: 0,
    fault: '无法计算储备心率，请检查年龄和静息心率',
    judged: ({ RHR }) => RHR,
    explain: (value, { RHR }) =>
      `你的最大心率比静息心率每分钟多${value}次。中等强度运动时，心率宜保持在${between(RHR + value * 0.4, RHR + value * 0.6)}次。`,
  },
}

export type IndexName = keyof typeof indices

/** `values` holds all that this index is worked out from. */
export function resultOf(name: IndexName, values: Partial<Body>): CalculatorResult {
  const body = values as Body
  const { figure, decimals, limit = Infinity, fault, judged, explain } = indices[name]
  // Rounded first, so that the verdict is on the figure which the user reads.
  const value = Number(figure(body).toFixed(decimals))
  if (!(value > 0 && value < limit)) refuse(fault)
  const holds = ({ below = Infinity }: Verdict) =>
    (judged?.(body) ?? value) < (Array.isArray(below) ? below[body.sex - 1] : below)
  const { str, suggestion } = verdicts[name].find(holds)!
  return { value, str, discourse: explain(value, body), suggestion }
}

/** With two decimals; null without a height or a weight. */
export function bmiOf(account: Account) {
  const bmi = formula.bodyMassIndex({
    height: Number(account.height),
    weight: Number(account.weight),
  })
  return bmi > 0 && Number.isFinite(bmi) ? Number(bmi.toFixed(2)) : null
}

/** It stands beside the profile's bar, on which every band but the first holds its upper edge. */
export const bmiLabelOf = (bmi: number) =>
  verdicts.BMI.find(({ below = Infinity }, band) => (band ? bmi <= below : bmi < below))!.str
