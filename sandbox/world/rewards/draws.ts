import type { PrizeConfig } from '../../../src/api/energy'
import { demoUser } from '../account/accounts'
import { seeded } from '../state'
import { awards, cashAward, energyAward } from './awards'

const welcomes = [
  awards.lesson,
  energyAward(500),
  cashAward(8.8),
  awards.bottle,
  awards.mat,
  energyAward(100),
]

export const prizes: PrizeConfig[] = welcomes.map(({ name, picture }) => ({
  prizeName: name,
  prizeUrl: picture,
}))

/** Who has had the draw that welcomes a new user, or has let it go. */
const done = seeded(() => new Set([demoUser.id]))

export const hasDraw = (userId: string) => !done().has(userId)
export const endDraw = (userId: string) => void done().add(userId)
export const offerDraw = (userId: string) => void done().delete(userId)

/** Each user wins something of their own. */
export const awardFor = (userId: string) => welcomes[Number(userId.slice(-4)) % welcomes.length]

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
  prizeConfigName: welcomes[(index * 5) % welcomes.length].name,
}))
