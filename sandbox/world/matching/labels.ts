import { profileLabelKinds, type LabelField } from '../../../src/api/pairLink'

const names: Record<LabelField, string> = {
  sportsPreference: '跑步 徒步 骑行 力量训练 瑜伽 游泳 羽毛球 舞蹈 拳击',
  sportsFrequency: '偶尔动动 每周1-2次 每周3-4次 每周5次以上 每天都练 只在周末',
  sportsLevel: '新手入门 有些基础 运动达人',
  sportsLevelPreference: '水平相当 能带带我 都可以',
  sportsTarget: '减脂塑形 增肌增力 提升耐力 养成习惯 备战比赛 结交朋友',
}

export const labelFields = Object.keys(names) as LabelField[]

export const labelsOf = (field: LabelField) =>
  names[field].split(' ').map((tagName, place) => ({
    id: String(BigInt(profileLabelKinds[field]) + 1001n + BigInt(place)),
    tagName,
  }))

/** By their `tagType`. */
export const matchingLabels = new Map<string, ReturnType<typeof labelsOf>>(
  labelFields.map((field) => [profileLabelKinds[field], labelsOf(field)]),
)

/** Of the ids, joined by ",", that are labels of this field. */
export const labelNames = (field: LabelField, ids: string) =>
  ids.split(',').flatMap((id) => labelsOf(field).find((label) => label.id === id)?.tagName ?? [])
