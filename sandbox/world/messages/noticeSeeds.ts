import dayjs from 'dayjs'
import { demoUser } from '../account/accounts'
import { ordersOf } from '../orders/orders'
import type { Stage } from '../orders/stages'
import { newId, now } from '../state'
import { announcements, announcementWith } from './announcements'
import { aboutOrder, announcing, kinds, lessonTexts, type NoticeDraft } from './noticeKinds'
import type { Notice } from './notices'

/** What the demo user was told in the last months. That of the last three days is unread. */

const userId = demoUser.id

function notice(type: number, at: number, draft: NoticeDraft = kinds[type](userId, at)): Notice {
  const read = dayjs(now()).diff(at, 'day') >= 3
  return { ...draft, id: newId(), userId, type, at, read }
}

/** The stages that are told, with the notice's type for each kind of order. */
const told: Partial<
  Record<Stage, [category: number, text: string, types: Record<number, number>]>
> = {
  accepted: [1100, lessonTexts.accepted, { 1: 11, 2: 10, 7: 55 }],
  finished: [1100, lessonTexts.finished, { 1: 41, 2: 50, 7: 65 }],
  cancelled: [1100, lessonTexts.cancelled, { 1: 52, 2: 51, 7: 66 }],
  paid: [1400, lessonTexts.bought, { 4: 64 }],
  refunding: [1400, lessonTexts.refunding, { 1: 26, 2: 26, 7: 26 }],
  refunded: [1400, lessonTexts.refunded, { 1: 28, 2: 28, 7: 28 }],
}

const aboutOrders = () =>
  ordersOf(userId).flatMap((order) =>
    order.history.flatMap(({ stage, at }) => {
      if (!told[stage]) return []
      const [category, text, { [order.kind]: type }] = told[stage]
      return type ? notice(type, at, aboutOrder(category, text, order)) : []
    }),
  )

const others: [type: number, daysAgo: number, time: string][] = [
  [93, 1, '09:00'],
  [93, 8, '09:00'],
  [83, 1, '16:24'],
  [6, 2, '11:47'],
  [7, 59, '21:30'],
  [17, 4, '13:12'],
  [40, 26, '15:40'],
  [46, 4, '10:30'],
  [22, 12, '20:16'],
]

const daysAgoAt = (days: number, time: string) =>
  dayjs(`${dayjs(now()).subtract(days, 'day').format('YYYY-MM-DD')} ${time}`).valueOf()

export const earlierNotices = () =>
  [
    ...aboutOrders(),
    ...announcements.map((one) => notice(13, announcementWith(one.id).at, announcing(one))),
    ...others.map(([type, days, time]) => notice(type, daysAgoAt(days, time))),
  ].sort((a, b) => a.at - b.at)
