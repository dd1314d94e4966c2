import type { DrawAward, PrizeConfig } from '../../../src/api/energy'
import { demoUser } from '../account/accounts'
import { seeded } from '../state'

const awards: DrawAward[] = [
  ['体验私教课一节', 1, 1, 'lesson'],
  ['能量500', 4, 500, 'energy'],
  ['现金红包8.8元', 2, 8.8, 'cash'],
  ['运动水杯', 1, 1, 'bottle'],
  ['瑜伽垫', 1, 1, 'mat'],
  ['能量100', 4, 100, 'energy'],
].map(([name, type, value, picture]) => ({
  configAwardName: String(name),
  configAwardType: type,
  configAwardValue: value,
  configAwardPicUrl: `/files/world/prizes/${picture}.png`,
}))

export const prizes: PrizeConfig[] = awards.map(({ configAwardName, configAwardPicUrl }) => ({
  prizeName: configAwardName,
  prizeUrl: configAwardPicUrl,
}))

/** Who has had the draw that welcomes a new user, or has let it go. */
const done = seeded(() => new Set([demoUser.id]))

export const hasDraw = (userId: string) => !done().has(userId)
export const endDraw = (userId: string) => void done().add(userId)
export const offerDraw = (userId: string) => void done().delete(userId)

/** Each user wins something of their own. */
export const awardFor = (userId: string) => awards[Number(userId.slice(-4)) % awards.length]

export const winners = [
  '阿澈',
  '小满同学',
  '跑步的鱼',
  '陈一一',
  '南风',
  '木子',
  '大力水手',
  '橙子',
].map((userName, index) => ({
  userName,
  userAvatar: `/files/world/people/winner-${index + 1}.png`,
  prizeConfigName: awards[(index * 5) % awards.length].configAwardName,
}))
