/** What a user means to do every day. */
import type { SportTargetItem } from '../../../src/api/sport'
import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { seeded } from '../state'

export interface Targets {
  /** By family of sports: a distance or a duration. Both 0: none. */
  families: { km: number; minutes: number }[]
  steps: number
  kcal: number
}

const starting = (distances = [0, 0, 0]): Targets => ({
  families: distances.map((km) => ({ km, minutes: 0 })),
  steps: 8000,
  kcal: 300,
})

const targets = seeded(() => new Map([[demoUser.id, starting([10, 5, 20])]]))

export const targetsOf = (userId: string) => targets().get(userId) ?? starting()

/** By `targetType`: the rows that can have it, the field of its value, and its range. */
const measures = [
  { rows: [0, 1, 2], field: 'sportDuration', least: 0, most: 599 },
  { rows: [0, 1, 2], field: 'sportDistance', least: 0, most: 999 },
  { rows: [3], field: 'targetStep', least: 1000, most: 100_000 },
  { rows: [4], field: 'targetSportConsume', least: 100, most: 10_000 },
] as const

function valueOf(item: SportTargetItem) {
  const { rows, field, least, most } = measures[item.targetType]
  const value = item[field] === '' ? NaN : Number(item[field])
  if (!rows.some((row) => row === item.projectTypeParent)) refuse('目标类型无效')
  return value >= least && value <= most ? value : refuse('目标数值无效')
}

/** All of the rows or, when one is wrong, none. */
export function setTargets(userId: string, items: SportTargetItem[]) {
  if (!items.length) refuse('请设置目标')
  const changed = structuredClone(targetsOf(userId))
  for (const item of items) {
    const value = valueOf(item)
    if (item.targetType === 2) changed.steps = value
    else if (item.targetType === 3) changed.kcal = value
    else {
      const [km, minutes] = item.targetType ? [value, 0] : [0, value]
      changed.families[item.projectTypeParent] = { km, minutes }
    }
  }
  targets().set(userId, changed)
}
