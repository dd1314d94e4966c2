import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { now, seeded } from '../state'
import { coachNamed } from './coaches'

/** A user is the student of the coaches whom they have bound. */
interface Bond {
  userId: string
  coachId: string
  since: number
}

const bonds = seeded((): Bond[] =>
  Object.entries({ 林知远: 59, 魏长风: 52, 江晚舟: 45 }).map(([name, daysAgo]) => ({
    userId: demoUser.id,
    coachId: coachNamed(name).id,
    since: now() - daysAgo * 86_400_000,
  })),
)

export const bondsOf = (userId: string) => bonds().filter((bond) => bond.userId === userId)

export const bondWith = (userId: string, coachId: string) =>
  bondsOf(userId).find((bond) => bond.coachId === coachId)

export function bind(userId: string, coachId: string) {
  if (!bondWith(userId, coachId)) bonds().push({ userId, coachId, since: now() })
}

export function unbind(userId: string, coachId: string) {
  const bond = bondWith(userId, coachId) ?? refuse('您还不是该教练的学员')
  bonds().splice(bonds().indexOf(bond), 1)
}
