import { now, seeded } from '../state'
import { mayMeet } from './profiles'
import { earlierVisits } from './seeds'

export interface Visit {
  from: string
  to: string
  at: number
  read: boolean
}

const visits = seeded(earlierVisits)

/** The latest first, and each visitor once. */
export const visitsTo = (userId: string) =>
  visits().filter(({ from, to }) => to === userId && mayMeet(userId, from))

export function visit(from: string, to: string) {
  if (from === to) return
  const earlier = visits().findIndex((known) => known.from === from && known.to === to)
  if (earlier >= 0) visits().splice(earlier, 1)
  visits().unshift({ from, to, at: now(), read: false })
}
