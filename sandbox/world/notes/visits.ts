import dayjs from 'dayjs'
import { exists } from '../community/people'
import { now, seeded } from '../state'
import { earlierVisits } from './seeds/moods'

/** One for each host, visitor and day; `at` is the latest look. */
const visits = seeded(() => new Set(earlierVisits()))

/** The latest first. */
export const visitsTo = (userId: string) =>
  [...visits()]
    .filter(({ hostId, visitorId }) => hostId === userId && exists(visitorId))
    .sort((a, b) => b.at - a.at)

export const countVisitors = (hostId: string) =>
  new Set(visitsTo(hostId).map(({ visitorId }) => visitorId)).size

const todays = (hostId: string, visitorId: string) =>
  visitsTo(hostId).find((one) => one.visitorId === visitorId && dayjs(one.at).isSame(now(), 'day'))

export function visitHome(hostId: string, visitorId: string) {
  if (hostId === visitorId) return
  const visit = todays(hostId, visitorId) ?? { hostId, visitorId, homeViews: 0, chatViews: 0 }
  visits().add(Object.assign(visit, { at: now(), homeViews: visit.homeViews + 1 }))
}

/** Reading the chat adds to a day's visit, but makes nobody a visitor. */
export function visitChat(hostId: string, visitorId: string) {
  const visit = todays(hostId, visitorId)
  if (visit) Object.assign(visit, { at: now(), chatViews: visit.chatViews + 1 })
}

export function forgetVisitor(hostId: string, visitorId: string) {
  for (const visit of visitsTo(hostId)) if (visit.visitorId === visitorId) visits().delete(visit)
}
