import { demoUser } from '../account/accounts'
import { now, seeded } from '../state'
import { coachNamed } from './coaches'

/** A user is the student of the coaches whom they have bound. */
interface Bond {
  userId: string
  coachId: string
  since: number
}

const bonds = seeded((): Bond[] => [
  { userId: demoUser.id, coachId: coachNamed('林知远').id, since: now() - 59 * 86_400_000 },
])

export const bondsOf = (userId: string) => bonds().filter((bond) => bond.userId === userId)

export const bondWith = (userId: string, coachId: string) =>
  bondsOf(userId).find((bond) => bond.coachId === coachId)

export function bind(userId: string, coachId: string) {
  if (!bondWith(userId, coachId)) bonds().push({ userId, coachId, since: now() })
}
