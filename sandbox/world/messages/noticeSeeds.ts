import dayjs from 'dayjs'
import { demoUser } from '../account/accounts'
import { bondsOf } from '../booking/students'
import { ordersOf } from '../orders/orders'
import { storeOrdersOf } from '../rewards/storeOrders'
import { weekAround } from '../sport/days'
import { newId, now } from '../state'
import { cardsOf } from '../wallet/countCards'
import { announcements, announcementWith } from './announcements'
import { announcing, bound, cardBegins, kinds, shipping, type NoticeDraft } from './noticeKinds'
import type { Notice } from './notices'
import { aboutOrder, stageNews } from './orderNews'

/** What the demo user was told in the last months. That of the last three days is unread. */

const userId = demoUser.id

function notice(type: number, at: number, draft: NoticeDraft = kinds[type](userId, at)): Notice {
  const read = dayjs(now()).diff(at, 'day') >= 3
  return { ...draft, id: newId(), userId, type, at, read }
}

const aboutOrders = () =>
  ordersOf(userId).flatMap((order) =>
    order.history.flatMap(({ stage, at }) => {
      const news = stageNews[stage]
      const type = news?.types[order.kind]
      return type ? notice(type, at, aboutOrder(news, order)) : []
    }),
  )

/** They come on Monday mornings. */
const weeklyReports = () =>
  [0, 1, 2]
    .map((weeksAgo) =>
      dayjs(weekAround(dayjs(now()))[0])
        .subtract(weeksAgo, 'week')
        .hour(9),
    )
    .filter((monday) => monday.isBefore(now()))
    .map((monday) => notice(93, monday.valueOf()))

const others: [type: number, daysAgo: number, time: string][] = [
  [83, 1, '16:24'],
  [6, 2, '11:47'],
  [17, 4, '13:12'],
  [40, 26, '15:40'],
  [46, 4, '10:30'],
]

const daysAgoAt = (days: number, time: string) =>
  dayjs(`${dayjs(now()).subtract(days, 'day').format('YYYY-MM-DD')} ${time}`).valueOf()

export const earlierNotices = () =>
  [
    ...aboutOrders(),
    ...weeklyReports(),
    ...bondsOf(userId).map((bond) => notice(7, bond.since, bound(bond))),
    ...cardsOf(userId).map((card) => notice(22, card.at, cardBegins(card))),
    ...storeOrdersOf(userId).flatMap((order) =>
      order.times.shipped ? notice(19, order.times.shipped, shipping(order)) : [],
    ),
    ...announcements.map((one) => notice(13, announcementWith(one.id).at, announcing(one))),
    ...others.map(([type, days, time]) => notice(type, daysAgoAt(days, time))),
  ].sort((a, b) => a.at - b.at)
