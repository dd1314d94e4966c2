import dayjs from 'dayjs'
import { now, seeded } from '../state'

/** Once a day a user may sign in for energy. */
const signIns = seeded((): { userId: string; at: number }[] => [])

export const hasSignedToday = (userId: string) =>
  signIns().some((one) => one.userId === userId && dayjs(one.at).isSame(now(), 'day'))

export function signForToday(userId: string) {
  if (!hasSignedToday(userId)) signIns().push({ userId, at: now() })
}
