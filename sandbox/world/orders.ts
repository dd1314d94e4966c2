import dayjs from 'dayjs'
import type { OrderKind, OrderMode } from '../../src/api/order'
import { refuse } from '../answer'
import { coachById, inSameCity, priceOf, type Coach } from './coaches'
import { cardFor, takeFromCard } from './countCards'
import { couponsFor, returnCoupon, spendCoupon } from './coupons'
import { courseById, type Course, type CourseWay } from './courses'
import { gymById, roomsFor, type Gym, type Room } from './gyms'
import { fareBetween, totalPrice, type Price } from './orders/price'
import { canHappen, limitOf, steps, type Actor, type Stage, type StepName } from './orders/stages'
import { issueBill } from './payments'
import type { Point } from './regions'
import * as slots from './slots'
import { later, newId, now, seeded } from './state'

/** A lesson, or a package of lessons, that a user orders from a coach. */
export interface Order {
  number: string
  kind: OrderKind
  /** 1 published for any coach to take, 2 booked with a chosen coach. */
  mode: OrderMode
  userId: string
  coach?: Coach
  course: Course
  /** Of the lesson. */
  minutes: number
  cityCode: string
  startsAt?: number
  /** At the user's door. */
  address?: Point & { text: string }
  gym?: Gym
  room?: Room
  remark: string
  price: Price
  couponId?: string
  cardNo?: string
  stage: Stage
  /** Every stage it has been in, from the first on. */
  history: { stage: Stage; at: number; by: Actor }[]
}

const orders = seeded(() => new Map<string, Order>())

export const ordersOf = (userId: string) =>
  [...orders().values()].filter((order) => order.userId === userId).reverse()

export const orderOf = (userId: string, number: string) =>
  ordersOf(userId).find((order) => order.number === number) ?? refuse('订单不存在')

/** When the order came into a stage. */
export const timeOf = ({ history }: Order, stage: Stage) =>
  history.find((entry) => entry.stage === stage)?.at

/** Puts the order into a stage, and lets the clock watch how long it stays there. */
function enter(order: Order, stage: Stage, by: Actor) {
  const entry = { stage, at: now(), by }
  order.stage = stage
  order.history.push(entry)
  const limit = limitOf(order)
  if (!limit) return
  later(limit.minutes * 60_000, () => {
    if (order.history.at(-1) === entry) happen(order, limit.then, 'clock')
  })
}

/** Lets something happen to an order, or refuses it. */
export function happen(order: Order, step: StepName, by: Actor) {
  if (!canHappen(order.kind, order.stage, step, by)) refuse('订单状态已变化，请刷新后重试')
  if (step === 'pay') claim(order)
  if (step === 'cancel') giveBack(order)
  enter(order, steps[step].to, by)
}

const diariesOf = ({ coach, room }: Pick<Order, 'coach' | 'room'>) =>
  [coach?.id, room?.id].filter((id) => id !== undefined)

/** Paying takes the hour, the coupon and the card's lesson for good; others can't have them. */
function claim(order: Order) {
  const { number, userId, couponId, cardNo, startsAt, minutes } = order
  if (startsAt) slots.book(number, diariesOf(order), startsAt, minutes)
  if (couponId) spendCoupon(userId, couponId)
  if (cardNo) takeFromCard(cardNo, 1)
}

function giveBack({ number, userId, couponId, cardNo }: Order) {
  slots.release(number)
  if (couponId) returnCoupon(userId, couponId)
  if (cardNo) takeFromCard(cardNo, -1)
}

/** Why an unpaid order can't be paid: another one was faster. */
function obstacleTo(order: Order) {
  const { userId, coach, course, cityCode, couponId, cardNo, startsAt, minutes, stage } = order
  if (stage !== 'unpaid') return '订单已取消，请重新下单'
  if (startsAt && slots.isTaken(diariesOf(order), startsAt, minutes))
    return '该时间已被预约，请重新选择'
  if (couponId && !couponsFor(userId, course, cityCode, coach).some(({ id }) => id === couponId))
    return '优惠券已使用或已过期，请重新下单'
  if (cardNo && !cardFor(userId, cardNo, course.id, cityCode)) return '次卡不可用，请重新下单'
  return undefined
}

/** What a user asks for. */
export interface Wish {
  kind: OrderKind
  way: CourseWay
  courseId: string
  coachId?: string
  /** Where the lesson is to be; with a coach, theirs stands in for it. */
  cityCode?: string
  startTime?: string
  address?: Order['address']
  gymId?: string
  roomId?: string
  remark?: string
  couponId?: string
  cardNo?: string | null
  /** What the user was told that it costs. */
  agreed: (price: Price) => [asked: number | string, due: number]
}

/** Orders a lesson at the backend's own price. Refuses what isn't to be had. */
export function placeOrder(userId: string, wish: Wish) {
  const { kind, way, remark = '', address } = wish
  const course = courseById(wish.courseId)
  if (course?.way !== way) refuse('该课程已下架')
  const coach = wish.coachId ? coachById(wish.coachId) : undefined
  if (wish.coachId && !coach?.courses.includes(course)) refuse('教练暂不提供该课程')
  const cityCode = coach?.district.code ?? wish.cityCode ?? ''
  if (wish.cityCode && !inSameCity(wish.cityCode, cityCode)) refuse('该地址超出教练的服务范围')
  const startsAt = wish.startTime ? dayjs(wish.startTime).valueOf() : undefined
  if (startsAt !== undefined && !slots.isOffered(startsAt)) refuse('该时间不可预约，请重新选择')
  const gym = wish.gymId ? gymById(wish.gymId) : undefined
  const room = gym && roomsFor(gym, course).find(({ id }) => id === wish.roomId)
  if (wish.gymId && !room) refuse('该场地暂不支持此课程')

  const coupon = wish.couponId
    ? (couponsFor(userId, course, cityCode, coach).find(({ id }) => id === wish.couponId) ??
      refuse('优惠券不可用，请重新选择'))
    : undefined
  const card = wish.cardNo
    ? (cardFor(userId, wish.cardNo, course.id, cityCode) ?? refuse('次卡不可用'))
    : undefined
  if (coupon && card) refuse('次卡和优惠券不能同时使用')

  const place = address ?? gym
  const price = totalPrice({
    lesson: priceOf(course, coach),
    lessons: course.lessons,
    room: room?.price,
    fare: coach && place ? fareBetween(coach, place).price : 0,
    coupon,
    hasCard: !!card,
  })
  const [asked, due] = wish.agreed(price)
  if (Number(asked).toFixed(2) !== due.toFixed(2)) refuse('课程价格已更新，请返回重新下单')

  const order: Order = {
    number: newId(),
    kind,
    mode: coach ? 2 : 1,
    userId,
    coach,
    course,
    minutes: course.minutes,
    cityCode,
    startsAt,
    address,
    gym,
    room,
    remark,
    price,
    couponId: coupon?.id,
    cardNo: card?.cardNo,
    stage: 'unpaid',
    history: [],
  }
  const obstacle = obstacleTo(order)
  if (obstacle) refuse(obstacle)
  return addOrder(order)
}

function addOrder(order: Order) {
  orders().set(order.number, order)
  enter(order, 'unpaid', 'user')
  issueBill({
    number: order.number,
    userId: order.userId,
    subject: order.course.name,
    amount: order.price.total,
    payUntil: payUntil(order),
    obstacle: () => obstacleTo(order),
    onPaid: () => happen(order, 'pay', 'user'),
  })
  return order
}

export const payUntil = (order: Order) =>
  timeOf(order, 'unpaid')! + limitOf({ ...order, stage: 'unpaid' })!.minutes * 60_000
