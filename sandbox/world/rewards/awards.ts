/** All that draws and activity give away. */
import type { DrawAward } from '../../../src/api/energy'

/** A prize's `type` and a draw's `configAwardType` number the same kinds differently. */
export const awardKinds = {
  coupon: { type: 1, configAwardType: 1 },
  energy: { type: 2, configAwardType: 4 },
  cash: { type: 3, configAwardType: 2 },
  thing: { type: 4, configAwardType: 3 },
  card: { type: 5, configAwardType: 5 },
}

export interface Award {
  kind: keyof typeof awardKinds
  name: string
  /** Yuan of cash, an amount of energy; else 1. */
  value: number
  picture: string
}

const award = (kind: Award['kind'], name: string, picture: string, value = 1): Award => ({
  kind,
  name,
  value,
  picture: `/files/world/prizes/${picture}.png`,
})

export const energyAward = (amount: number) => award('energy', `能量${amount}`, 'energy', amount)
export const cashAward = (yuan: number) => award('cash', `现金红包${yuan}元`, 'cash', yuan)

export const awards = {
  lesson: award('card', '体验私教课一节', 'lesson'),
  gymMonth: award('card', '健身房月卡', 'card'),
  coupon: award('coupon', '30元私教券', 'coupon'),
  bottle: award('thing', '运动水杯', 'bottle'),
  mat: award('thing', '瑜伽垫', 'mat'),
  earphones: award('thing', '运动耳机', 'earphones'),
  watch: award('thing', '运动手表', 'watch'),
}

/** As a draw shows it. */
export const drawAward = ({ kind, name, value, picture }: Award): DrawAward => ({
  configAwardType: awardKinds[kind].configAwardType,
  configAwardValue: value,
  configAwardName: name,
  configAwardPicUrl: picture,
})
