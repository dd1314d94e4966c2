/** What users have won, in whichever game. */
import { newId, now, seeded } from '../state'
import { payIn } from '../wallet/balance'
import type { Award } from './awards'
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

const wins = seeded((): Win[] => [])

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
