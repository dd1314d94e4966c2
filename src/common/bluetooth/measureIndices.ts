import { articles, tips } from './measureTexts'

export interface MeasureIndexEntry {
  name: string
  unit: string
  /** The caption. */
  nameUnit: string
  imagepth: string
  /** The class of its gauge. */
  process: string
  healthtips: string
  introduceTitle?: string
  introduceDesc?: string
}

function entry(
  name: string,
  unit: string,
  nameUnit: string,
  icon: string,
  gauge: 1 | 2 | 3 | 4,
  healthtips: string,
  article?: Pick<MeasureIndexEntry, 'introduceTitle' | 'introduceDesc'>,
): MeasureIndexEntry {
  const imagepth = `/pages/images/data/${icon}.png`
  return {
    name,
    unit,
    nameUnit,
    imagepth,
    process: `item-process-${gauge}`,
    healthtips,
    ...article,
  }
}

/** All that a measurement can hold, by the cloud's names and in the order shown. `NormBMI` is the weight. */
// prettier-ignore
export const measureIndicesDict = {
  NormBMI:      entry('体重', 'kg', '体重/kg', 'weight', 1, tips.weight, articles.weight),
  BMI:          entry('BMI', '', 'BMI', 'bmi', 2, tips.bmi, articles.bmi),
  NormBODYAGE:  entry('身体年龄', '岁', '身体年龄/岁', 'age', 4, tips.bodyAge),
  NormWet:      entry('体内水分', '%', '体内水分/%', 'water', 1, tips.water, articles.water),
  NormFat:      entry('脂肪占比', '%', '脂肪占比/%', 'fat_control', 1, tips.fat, articles.fatShare),
  NormMUSCL:    entry('肌肉占比', '%', '肌肉占比/%', 'muscle', 2, tips.muscle, articles.muscle),
  NormVISCERA:  entry('内脏脂肪', '', '内脏脂肪', 'visceral', 3, tips.visceralFat, articles.visceralFat),
  WaistHipRate: entry('腰臀比', '', '腰臀比', 'WHR', 1, tips.waistHip),
  NormBONE:     entry('骨量', 'kg', '骨量/kg', 'bone', 4, tips.bone, articles.bone),
  NormKCAL:     entry('基础代谢', 'Kcal', '基础代谢/Kcal', 'metabolism', 3, tips.metabolism, articles.metabolism),
  OP:           entry('肥胖度', '%', '肥胖度/%', 'bodyType', 2, tips.obesity, articles.obesity),
  LBM:          entry('去脂体重', 'kg', '去脂体重/Kg', 'bodyweight', 2, tips.leanMass),
  BFM:          entry('脂肪重量', 'kg', '脂肪重量/Kg', 'fat_weight', 2, tips.fat, articles.fatMass),
  FC:           entry('脂肪控制', 'Kg', '脂肪控制/Kg', 'fat_control', 2, ''),
  BWM:          entry('水含量', 'kg', '水含量/Kg', 'waterweight', 1, tips.water, articles.water),
  SMP:          entry('骨骼肌率', '%', '骨骼肌率/%', 'bonepresent', 4, tips.skeletalMuscle, articles.muscle),
  SMM:          entry('骨骼肌量', 'kg', '骨骼肌量/kg', 'boneweight', 4, tips.skeletalMuscle, articles.muscle),
  SLM:          entry('肌肉重量', 'kg', '肌肉重量/kg', 'muscle', 1, tips.muscle, articles.muscle),
  PM:           entry('蛋白质', 'kg', '蛋白质/kg', 'protein', 1, tips.protein, articles.protein),
  PMRate:       entry('蛋白质率', '%', '蛋白质率/%', 'protein', 1, tips.protein, articles.protein),
}

export type IndexKey = keyof typeof measureIndicesDict

export const indexKeys = Object.keys(measureIndicesDict) as IndexKey[]

/** From a name back to its key. */
export const measureIndicesDictR: Partial<Record<string, IndexKey>> = Object.fromEntries(
  indexKeys.map((key) => [measureIndicesDict[key].name, key]),
)
