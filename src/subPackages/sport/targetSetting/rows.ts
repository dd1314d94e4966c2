import type { Numeric } from '@/api/model'
import type { DailySportTargets, SportTargetItem } from '@/api/sport'
import { pic } from '@/settings'

export interface TargetRow extends SportTargetItem {
  vaule: Numeric
  projectTypeParentText: string
  image: string
  targetTypeText: string
  targetTypeText1?: string
}

/** By `targetType`: the field that carries the value, its unit, and the label after a sport's name. */
const measures = [
  { field: 'sportDuration', unit: '分钟', label: '时长' },
  { field: 'sportDistance', unit: '公里', label: '目标' },
  { field: 'targetStep', unit: '步', label: undefined },
  { field: 'targetSportConsume', unit: '千卡', label: undefined },
] as const

export const measuredIn = (targetType: TargetRow['targetType'], vaule: Numeric) => ({
  targetType,
  vaule,
  targetTypeText: measures[targetType].unit,
  targetTypeText1: measures[targetType].label,
})

const targets = [
  [0, '跑步', 'tartb', 1, 'targetRunningDistance'],
  [1, '徒步', 'tartb', 1, 'targetWalkingDistance'],
  [2, '骑行', 'tarqx', 1, 'targetCyclingDistance'],
  [3, '当日运动目标步数', 'tartb', 2, 'todayTargetSportStep'],
  [4, '当日运动消耗千卡', 'tarpb', 3, 'todayTargetSportConsumeKcal'],
] as const

export const rowsOf = (reply: DailySportTargets): TargetRow[] =>
  targets.map(([projectTypeParent, name, icon, targetType, field]) => ({
    projectTypeParent,
    projectTypeParentText: name,
    image: pic(`sport/${icon}.png`),
    ...measuredIn(targetType, reply[field] ?? ''),
  }))

export const toSave = (row: TargetRow): SportTargetItem => ({
  ...row,
  [measures[row.targetType].field]: row.vaule,
})

const hundredSteps = (step: number) =>
  Array.from({ length: 100 }, (_, index) => String((index + 1) * step)).map((value) => ({
    text: value,
    value,
  }))

export interface Wheel {
  title: string
  columns: ReturnType<typeof hundredSteps>[]
}

/** By `targetType`: what is chosen on a wheel. */
export const wheels: Partial<Record<number, Wheel>> = {
  2: { title: '修改目标步数', columns: [hundredSteps(1000)] },
  3: { title: '修改运动消耗', columns: [hundredSteps(100)] },
}
