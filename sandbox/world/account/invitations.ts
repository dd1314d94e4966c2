import { randomInt } from 'node:crypto'
import { accountById, demoUser, type Account } from './accounts'
import { later, seeded } from '../state'

/** What users hand to friends: six letters and digits, each with its account. */
const codes = seeded(() => new Map([['SU2026', demoUser.id]]))
/** Who has already accepted an invitation. */
const invited = seeded(() => new Set<string>())

const giftTime = 3 * 24 * 3_600_000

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

/** Lets the newcomer book coaches for three days. False when somebody has invited them before. */
export function acceptInvitation(newcomer: Account) {
  if (invited().has(newcomer.id)) return false
  invited().add(newcomer.id)
  if (!newcomer.sorvekUserRight) {
    newcomer.sorvekUserRight = true
    later(giftTime, () => void (newcomer.sorvekUserRight = false))
  }
  return true
}
