/** What a figure is called and what to do about it. The report's arrows and colours go by these words. */

/** `below`: where the next one begins; the last has no end. Two numbers are a man's and a woman's. */
export interface Verdict {
  below?: number | [man: number, woman: number]
  str: string
  suggestion: string
}

const underweight =
  '体重偏轻。三餐规律，适当增加优质蛋白和主食，配合每周2-3次力量训练，稳步增加肌肉。'
const healthyWeight = '体重处于健康范围。保持均衡饮食和充足睡眠，每周进行150分钟以上中等强度运动。'
const overweight =
  '体重略高。少喝含糖饮料、少吃油炸食品，每周安排3-5次有氧运动，每月减重1-2公斤为宜。'
const obese =
  '体重明显偏高。建议从快走、游泳等对关节友好的运动开始，并在医生或教练的指导下控制饮食。'

export const verdicts = {
  BMI: [
    { below: 18.5, str: '偏瘦', suggestion: underweight },
    { below: 24, str: '正常', suggestion: healthyWeight },
    { below: 27.5, str: '超重', suggestion: overweight },
    { str: '肥胖', suggestion: obese },
  ],
  BRI: [
    {
      below: 3.41,
      str: '低风险',
      suggestion: '腰腹脂肪较少。注意营养充足，用核心与力量训练保持肌肉量。',
    },
    { below: 5.46, str: '正常', suggestion: '腰腹脂肪适中。保持规律运动，每月量一次腰围即可。' },
    {
      below: 6.91,
      str: '中高风险',
      suggestion: '腰腹脂肪偏多。减少精制主食和饮酒，增加有氧运动，避免久坐。',
    },
    { str: '高风险', suggestion: '腰腹脂肪较多。建议检查血压、血糖和血脂，在专业指导下减脂。' },
  ],
  WHR: [
    {
      below: [0.85, 0.8],
      str: '低风险',
      suggestion: '脂肪分布理想。继续保持现在的饮食和运动习惯。',
    },
    {
      below: [0.9, 0.85],
      str: '正常',
      suggestion: '脂肪分布正常。每坐一小时起身活动，多做核心与臀腿训练。',
    },
    {
      below: [0.95, 0.9],
      str: '中高风险',
      suggestion: '脂肪开始向腹部集中。控制晚餐和夜宵，每周至少3次有氧运动。',
    },
    { str: '高风险', suggestion: '脂肪明显集中在腹部。建议定期体检，并制定循序渐进的减脂计划。' },
  ],
  BMR: [
    {
      below: [1400, 1100],
      str: '偏低',
      suggestion: '低于多数同性别成年人。不要过度节食，力量训练有助于提高基础代谢。',
    },
    {
      below: [1900, 1500],
      str: '正常',
      suggestion: '与多数同性别成年人相当。即使在减脂期，每日摄入也不宜长期低于这个数值。',
    },
    {
      str: '偏高',
      suggestion: '高于多数同性别成年人，常见于体型较大的人。按实际消耗安排饮食，保证蛋白质摄入。',
    },
  ],
  TDEE: [
    {
      below: [2000, 1600],
      str: '偏低',
      suggestion: '每日消耗较少。多走路、多爬楼梯，每周增加2-3次运动。',
    },
    {
      below: [3000, 2400],
      str: '正常',
      suggestion: '想减脂，每天比消耗少吃300-500千卡；想增肌，多吃200-300千卡。',
    },
    { str: '偏高', suggestion: '每日消耗较多。及时补充碳水、蛋白质和水分，留出充分的恢复时间。' },
  ],
  BF: [
    {
      below: [6, 14],
      str: '偏低',
      suggestion: '体脂过低会影响激素水平和免疫力。不宜继续减脂，适当增加坚果、鱼类等优质脂肪。',
    },
    {
      below: [18, 25],
      str: '健身水平',
      suggestion: '体脂处于经常锻炼者的水平。保持训练节奏，注意营养与休息。',
    },
    {
      below: [25, 32],
      str: '正常',
      suggestion: '体脂处于一般水平。想让线条更清晰，可以把力量训练和有氧运动结合起来。',
    },
    { str: '肥胖', suggestion: '体脂偏高。保持适度的热量缺口，每周运动4次以上，循序渐进地减脂。' },
  ],
  /** By the repetitions. */
  RM: [
    {
      below: 11,
      str: '正常',
      suggestion: '练力量用1RM的85%以上，增肌用67%-85%，练耐力用67%以下。尝试大重量时请有人保护。',
    },
    {
      str: '仅供参考',
      suggestion: '重复超过10次时估算误差较大。可以换一个只能完成3-10次的重量再测。',
    },
  ],
  HRmax: [
    {
      str: '正常',
      suggestion: '日常锻炼不必接近最大心率。运动中如有胸闷、头晕，请立即停止并就医。',
    },
  ],
  /** By the heart rate at rest. */
  HRR: [
    {
      below: 60,
      str: '健身水平',
      suggestion: '静息心率较慢，常见于长期锻炼的人。如果伴有头晕、乏力，请咨询医生。',
    },
    {
      below: 101,
      str: '正常',
      suggestion: '静息心率正常。坚持有氧运动可以降低静息心率，扩大心率储备。',
    },
    {
      str: '偏低',
      suggestion: '静息心率偏快，心率储备因此较小。请在晨起安静时复测，持续偏快应咨询医生。',
    },
  ],
} satisfies Record<string, Verdict[]>

/** The BMI page has five bands, each of which holds its upper edge. */
export const fiveBandVerdicts = [
  { upTo: 18.5, bmiValue: '偏瘦', bmiContent: underweight },
  { upTo: 25, bmiValue: '正常', bmiContent: healthyWeight },
  { upTo: 30, bmiValue: '偏胖', bmiContent: overweight },
  { upTo: 40, bmiValue: '肥胖', bmiContent: obese },
  {
    upTo: Infinity,
    bmiValue: '极胖',
    bmiContent: '体重已对健康构成较大风险。请先到医院评估，再按医生的建议运动和调整饮食。',
  },
]
