import dayjs from 'dayjs'
import { female, male } from '../../../src/api/model'
import { bookingMode } from '../../../src/api/order'
import { coachById, priceOf, resting } from '../booking/coaches'
import { cardFor } from '../wallet/countCards'
import { toFen } from '../wallet/money'
import { couponsFor } from '../rewards/coupons'
import { courseById, type CourseWay } from '../booking/courses'
import { gymById, roomsFor } from '../booking/gyms'
import { doorOf, type DoorWish } from './door'
import { open } from './orders'
import { inSameCity } from '../shell/regions'
import { canStart } from '../booking/slots'
import { refuse } from '../../answer'
import { fareBetween, totalPrice, type Price } from './price'
import { coursesIn, isDispatchFull } from './published'
import { kindOf, newOrderNumber } from './stages'

/** What a user asks for. */
export interface Wish {
  way: CourseWay
  courseId: string
  /** Nobody: published for any coach to take. */
  coachId?: string
  /** Where the lesson is to be; with a coach, theirs stands in for it. */
  cityCode?: string
  startTime?: string
  /** Of the coach: 1 male, 2 female, else any. */
  wantedSex?: number
  blockedCoachIds?: string[]
  door?: DoorWish
  gymId?: string
  roomId?: string
  remark?: string
  couponId?: string
  cardNo?: string | null
}

/**
 * Orders a lesson at the backend's own price; `agreed` tells what the user saw and which part of
 * the price that has to be. Refuses what isn't to be had.
 */
export function placeOrder(
  userId: string,
  wish: Wish,
  agreed: (price: Price) => [seen: number | string, due: number],
) {
  const { way, wantedSex, couponId, cardNo, startTime, remark = '' } = wish
  const course = courseById(wish.courseId)
  if (course?.way !== way) refuse('该课程已下架')
  const coach = wish.coachId ? coachById(wish.coachId) : undefined
  if (wish.coachId && !coach?.courses.includes(course)) refuse('教练暂不提供该课程')
  if (coach && resting().has(coach.id)) refuse('教练暂停接单，请选择其他教练')
  const cityCode = coach?.district.code ?? wish.cityCode ?? ''
  if (wish.cityCode && !inSameCity(wish.cityCode, cityCode)) refuse('该地址超出教练的服务范围')
  if (!coach && !coursesIn(cityCode, way).includes(course)) refuse('当前城市暂未开设该课程')

  // With a free coach, time and place are settled in the chat.
  const hasTime = way === 'door' || way === 'online' || wish.gymId
  const startsAt = hasTime ? dayjs(startTime ?? '').valueOf() : undefined
  if (startsAt !== undefined && !canStart(startsAt)) refuse('该时间不可预约，请重新选择')
  if (!coach && startsAt && isDispatchFull(startsAt)) refuse('该时间已约满，请重新选择')
  const gym = wish.gymId ? gymById(wish.gymId) : undefined
  const room = gym && roomsFor(gym, course).find(({ id }) => id === wish.roomId)
  if (wish.gymId && !room) refuse('该场地暂不支持此课程')

  const coupon = couponsFor(userId, course, cityCode, coach).find(({ id }) => id === couponId)
  if (couponId && !coupon) refuse('优惠券不可用，请重新选择')
  const card = cardNo ? cardFor(userId, cardNo, course.id, cityCode) : undefined
  if (cardNo && !card) refuse('次卡不可用')
  if (coupon && card) refuse('次卡和优惠券不能同时使用')

  const door = wish.door && doorOf(userId, wish.door)
  const place = door ?? gym
  const fare = coach && place && fareBetween(coach, place)
  const price = totalPrice({
    lesson: priceOf(course, coach),
    lessons: course.lessons,
    room: room?.price,
    fare: fare?.price,
    coupon,
    hasCard: !!card,
  })
  const [seen, due] = agreed(price)
  if (toFen(seen) !== toFen(due)) refuse('课程价格已更新，请返回重新下单')

  return open({
    number: newOrderNumber(kindOf[way]),
    kind: kindOf[way],
    mode: coach ? bookingMode.chosen : bookingMode.published,
    userId,
    coach,
    course,
    minutes: course.minutes,
    cityCode,
    startsAt,
    wantedSex: [male, female].find((sex) => sex === wantedSex),
    blockedCoachIds: wish.blockedCoachIds,
    door,
    gym,
    room,
    remark,
    price,
    fareNote: fare?.remark,
    couponId: coupon?.id,
    cardNo: card?.cardNo,
  })
}
