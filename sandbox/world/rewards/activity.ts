/** A day's activity value, and the three awards along its way. */
import dayjs from 'dayjs'
import { refuse } from '../../answer'
import { dateOf } from '../sport/days'
import { now, seeded } from '../state'
import { awards, energyAward } from './awards'
import { deedsOn } from './tasks'
import { tasks } from './taskTable'
import { win } from './wins'

export const fullActivity = 100

/** What the hand has added to today's tasks, by user and date. */
const extras = seeded(() => new Map<string, number>())

export const activityOn = (userId: string, day: dayjs.ConfigType = now()) =>
  deedsOn(userId, day).reduce(
    (sum, { task }) => sum + tasks[task].activity,
    extras().get(`${userId} ${dateOf(day)}`) ?? 0,
  )

export function setActivity(userId: string, value: number) {
  const key = `${userId} ${dateOf()}`
  extras().set(key, (extras().get(key) ?? 0) + value - activityOn(userId))
}

const tiers = [
  { grade: 1, from: 30, award: energyAward(20) },
  { grade: 2, from: 60, award: energyAward(50) },
  { grade: 3, from: fullActivity, award: awards.coupon },
] as const

const claims = seeded(() => new Set<string>())
const claimOf = (userId: string, grade: number) => `${userId} ${dateOf()} ${grade}`

/** Today's. A tier that has been claimed stays reached. */
export const tiersOf = (userId: string) =>
  tiers.map((tier) => {
    const isClaimed = claims().has(claimOf(userId, tier.grade))
    return { ...tier, isClaimed, isReached: isClaimed || activityOn(userId) >= tier.from }
  })

export function claimTier(userId: string, grade: number) {
  const tier = tiersOf(userId).find((one) => one.grade === grade) ?? refuse('奖励不存在')
  if (!tier.isReached) refuse('活跃度还不够，先去做任务吧')
  if (tier.isClaimed) refuse('已领取奖励')
  claims().add(claimOf(userId, grade))
  win(userId, tier.award, `活跃度${tier.from}奖励`)
}
