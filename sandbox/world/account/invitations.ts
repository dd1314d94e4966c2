import { randomInt } from 'node:crypto'
import { accountById, demoUser, type Account } from './accounts'
import { extendRight } from '../rewards/rights'
import { newId, seeded } from '../state'

/** What users hand to friends: six letters and digits, each with its account. */
const codes = seeded(() => new Map([['SU2026', demoUser.id]]))
/** Who has accepted an invitation, and whose. The demo user's two friends came long ago. */
const invited = seeded(() => new Map([newId(), newId()].map((id) => [id, demoUser.id])))

export const giftDays = 3

export function inviteCodeOf({ id }: Account): string {
  const known = [...codes()].find(([, owner]) => owner === id)
  if (known) return known[0]
  const code = randomInt(36 ** 5, 36 ** 6)
    .toString(36)
    .toUpperCase()
  codes().set(code, id)
  return code
}

export const inviterWith = (code: string) => accountById(codes().get(code.toUpperCase()) ?? '')

/** Lets both book coaches for three days more. False when the newcomer was invited before. */
export function acceptInvitation(newcomer: Account, inviter: Account) {
  if (invited().has(newcomer.id)) return false
  invited().set(newcomer.id, inviter.id)
  for (const account of [newcomer, inviter]) extendRight(account, 'sorvek_user', giftDays, 'day')
  return true
}

export const daysEarnedBy = ({ id }: Account) =>
  [...invited().values()].filter((inviterId) => inviterId === id).length * giftDays
