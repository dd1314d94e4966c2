import { randomUUID } from 'node:crypto'
import { now, seeded } from '../state'
import { giveCoupon } from './coupons'

/** What the activity's web page gives every user once. */
export const activityCoupons = ['doorOff', 'discount', 'freeOff'] as const

const keyLife = 30 * 60_000
const keys = seeded(() => new Map<string, { userId: string; until: number }>())
const claimedBy = seeded(() => new Set<string>())

/** Stands for the login in the page's address, and is good for nothing but the activity. */
export function newActivityKey(userId: string) {
  const key = randomUUID()
  keys().set(key, { userId, until: now() + keyLife })
  return key
}

function holderOf(key: string) {
  const known = keys().get(key)
  return known && known.until > now() ? known.userId : undefined
}

export function standingWith(key: string) {
  const userId = holderOf(key)
  if (!userId) return 'unknown'
  return claimedBy().has(userId) ? 'claimed' : 'open'
}

export function claimWith(key: string) {
  if (standingWith(key) !== 'open') return
  const userId = holderOf(key)!
  claimedBy().add(userId)
  for (const kind of activityCoupons) giveCoupon(userId, kind)
}
