/** What users have won, in whichever game. */
import { demoUser } from '../account/accounts'
import { newId, now, seeded } from '../state'
import { payIn } from '../wallet/balance'
import { daysAgo } from '../wallet/money'
import { awards, cashAward, energyAward, type Award } from './awards'
import { giveCoupon } from './coupons'

export interface Win {
  id: string
  userId: string
  award: Award
  /** The game, as the ledgers name it: "刮刮乐". */
  source: string
  at: number
  /** Of a coupon. */
  validUntil?: number
}

/** The red packet is a row of the demo user's balance too. */
const demoSeeds: [daysAgo: number, Award, source: string][] = [
  [118, cashAward(8.8), '新人注册'],
  [76, awards.lesson, '周年庆抽奖'],
  [64, awards.earphones, '周年庆抽奖'],
  [52, awards.coupon, '周年庆抽奖'],
  [41, awards.mat, '线上跑抽奖'],
  [12, energyAward(200), '打卡抽奖'],
  [9, awards.gymMonth, '打卡抽奖'],
  [2, awards.bottle, '打卡抽奖'],
]

const wins = seeded(() =>
  demoSeeds.map(([days, award, source]): Win => {
    const at = daysAgo(days)
    const validUntil = award.kind === 'coupon' ? at + 30 * 86_400_000 : undefined
    return { id: newId(), userId: demoUser.id, award, source, at, validUntil }
  }),
)

/** The latest first. */
export const winsOf = (userId: string) =>
  wins()
    .filter((one) => one.userId === userId)
    .reverse()

/** Keeps a win and hands over what needs no claim. The energy ledger reads the wins by itself. */
export function win(userId: string, award: Award, source: string) {
  const won: Win = { id: newId(), userId, award, source, at: now() }
  if (award.kind === 'coupon') won.validUntil = giveCoupon(userId, 'freeOff').validUntil
  if (award.kind === 'cash') payIn(userId, award.value, `${source}红包`)
  wins().push(won)
  return won
}
