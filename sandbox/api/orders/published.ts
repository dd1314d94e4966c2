import { coachBlock } from '../../../src/api/booking'
import {
  getCourse,
  saveDoorOrders,
  saveFieldOrders,
  saveOnlineOrders,
  timeList,
} from '../../../src/api/order'
import { answer, page, refuse } from '../../answer'
import { coaches, priceOf } from '../../world/booking/coaches'
import type { CourseWay } from '../../world/booking/courses'
import { placeOrder, type Wish } from '../../world/orders/place'
import { coursesIn, publishedDays } from '../../world/orders/published'
import { doorWish } from './doorWish'

const ways: Record<string, CourseWay | undefined> = { 1: 'door', 2: 'online', 7: 'free' }

answer(getCourse, ({ query }) => {
  const way = ways[query.courseType] ?? refuse('课程类型不存在')
  return coursesIn(query.cityCode, way).map((course) => ({
    id: course.id,
    name: course.name,
    price: priceOf(course).toFixed(2),
    duration: course.minutes,
    [way === 'online' ? 'projectIntroduction' : 'content']: course.content,
  }))
})

answer(timeList, publishedDays)

answer(coachBlock, ({ query }) =>
  page(
    coaches
      .filter(({ name }) => name.includes(query.name))
      .map(({ id, name, avatar }) => ({ id, name, avatar })),
    query,
  ),
)

/** Answers the order's number. */
const publish = (userId: string, wish: Wish, price: number | string) =>
  placeOrder(userId, wish, ({ total }) => [price, total]).number

answer(saveDoorOrders, ({ user, body }) => publish(user.id, doorWish(body), body.settingPrice))

answer(saveOnlineOrders, ({ user, body }) => {
  const { reservationServiceId: courseId, expectStartTime: startTime, cityCode } = body
  const wantedSex = Number(body.coachSex)
  return publish(user.id, { way: 'online', courseId, startTime, cityCode, wantedSex }, body.price)
})

answer(saveFieldOrders, ({ user, body }) => {
  const { courseId, cityCode, blockedCoachIds } = body
  const wantedSex = Number(body.coachSex)
  const wish = { way: 'free', courseId, cityCode, wantedSex, blockedCoachIds } as const
  return publish(user.id, wish, body.price)
})
