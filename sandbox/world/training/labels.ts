import { courseLabelKinds, type ResourceLabel } from '../../../src/api/trainingCourse'

const levelNames = ['零基础', '初级', '进阶', '挑战'] as const
const typeNames = ['燃脂', '增肌', '塑形', '核心', '拉伸'] as const

export type LevelName = (typeof levelNames)[number]
export type TypeName = (typeof typeNames)[number]

const labelsOf = (kind: string, names: readonly string[]) =>
  names.map((tagName, index): ResourceLabel => ({
    id: String(BigInt(kind) + BigInt(index + 1)),
    tagName,
  }))

export const levels = labelsOf(courseLabelKinds.level, levelNames)
export const types = labelsOf(courseLabelKinds.type, typeNames)

/** None for a kind that courses don't carry. */
export function courseLabels(tagType: string) {
  if (tagType === courseLabelKinds.level) return levels
  return tagType === courseLabelKinds.type ? types : []
}

export const labelNamed = (name: LevelName | TypeName) =>
  [...levels, ...types].find(({ tagName }) => tagName === name)!
