import dayjs from 'dayjs'
import { demoUser } from '../account/accounts'
import { ordersOf } from '../orders/orders'
import { newId, now } from '../state'
import { announcements, announcementWith } from './announcements'
import { aboutStage, announcing, kinds, type NoticeDraft } from './noticeKinds'
import type { Notice } from './notices'

/** What the demo user was told in the last months. That of the last three days is unread. */

const userId = demoUser.id

function notice(type: number, at: number, draft: NoticeDraft = kinds[type](userId, at)): Notice {
  const read = dayjs(now()).diff(at, 'day') >= 3
  return { ...draft, id: newId(), userId, type, at, read }
}

const aboutOrders = () =>
  ordersOf(userId).flatMap((order) =>
    order.history.flatMap(({ stage, at }) => {
      const told = aboutStage(order, stage)
      return told ? notice(told.type, at, told.draft) : []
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
