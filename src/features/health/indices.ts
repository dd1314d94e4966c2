/** The nine health figures, in the order of their calculators' `type`. */
export const indices = [
  { name: 'BMI', title: '身体质量指数计算器', imgs: '3.7.12/tool1.png', unit: '' },
  { name: 'BRI', title: '身体圆度指数计算器', imgs: '3.7.12/tool2.png', unit: '' },
  { name: 'WHR', title: '腰臀比计算器', imgs: '3.7.12/tool3.png', unit: '' },
  { name: 'BMR', title: '基础代谢率计算器', imgs: '3.7.12/tool4.png', unit: '千卡' },
  { name: 'TDEE', title: '每日消耗总热量计算器', imgs: '3.7.12/tool5.png', unit: '千卡' },
  { name: 'BF', title: '体脂率计算器', imgs: '3.7.12/tool6.png', unit: '%' },
  { name: 'RM', title: 'RM计算器', imgs: '3.7.12/tool7.png', unit: '公斤' },
  { name: 'HRmax', title: '最大心率计算器', imgs: '3.8.2/hr.png', unit: '次/分' },
  { name: 'HRR', title: '储备心率计算器', imgs: '3.8.2/hrr.png', unit: '次/分' },
] as const

export type HealthIndex = (typeof indices)[number]
