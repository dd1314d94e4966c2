import type { OrderKind, BookingMode } from '../../../src/api/order'
import { refuse } from '../../answer'
import type { Coach } from '../booking/coaches'
import { cardFor, takeFromCard } from '../wallet/countCards'
import { couponsFor, returnCoupon, spendCoupon } from '../rewards/coupons'
import type { Course } from '../booking/courses'
import type { Gym, Room } from '../booking/gyms'
import type { Door } from './door'
import { demoOrders } from './past'
import type { Price } from './price'
import { canHappen, limitOf, steps, type Actor, type Stage, type StepName } from './stages'
import { issueBill } from '../pay/payments'
import * as slots from '../booking/slots'
import { later, now, seeded } from '../state'

/** A lesson, or a package of lessons, that a user orders from a coach. */
export interface Order {
  number: string
  kind: OrderKind
  /** 1 published for any coach to take, 2 booked with a chosen coach. */
  mode: BookingMode
  userId: string
  coach?: Coach
  course: Course
  /** Of the lesson. */
  minutes: number
  cityCode: string
  startsAt?: number
  /** Of the coach who may take it: 1 male, 2 female, else any. */
  wantedSex?: number
  /** Who may not take it. */
  blockedCoachIds?: string[]
  door?: Door
  gym?: Gym
  room?: Room
  remark: string
  price: Price
  /** How the fare comes about. */
  fareNote?: string
  couponId?: string
  cardNo?: string
  /** The order of the package that the lesson is taken from. */
  packageNumber?: string
  stage: Stage
  /** Every stage it has been in, from the first on. */
  history: { stage: Stage; at: number; by: Actor }[]
  /** The clock doesn't cancel it. */
  isHeld?: boolean
}

const orders = seeded(() => new Map(demoOrders().map((order) => [order.number, adopt(order)])))

export const latestFirst = () => [...orders().values()].reverse()

export const ordersOf = (userId: string) => latestFirst().filter((order) => order.userId === userId)

/** The latest order that fits, whoever placed it. */
export const latest = (fits: (order: Order) => boolean) => latestFirst().find(fits)

export const orderOf = (userId: string, number: string) =>
  ordersOf(userId).find((order) => order.number === number) ?? refuse('订单不存在')

/** When the order came into a stage. */
export const timeOf = ({ history }: Order, stage: Stage) =>
  history.find((entry) => entry.stage === stage)?.at

export const payUntil = (order: Order) =>
  timeOf(order, 'unpaid')! + limitOf({ ...order, stage: 'unpaid' })!.minutes * 60_000

/** How to call off what the clock has planned for an order. */
const watches = new WeakMap<Order, () => void>()

/** Lets the clock watch how long the order stays in its stage. */
function watch(order: Order) {
  watches.get(order)?.()
  const limit = limitOf(order)
  if (!limit || (order.isHeld && limit.then !== 'useUp')) return
  const left = order.history.at(-1)!.at + limit.minutes * 60_000 - now()
  watches.set(
    order,
    later(Math.max(left, 0), () => happen(order, limit.then, 'clock')),
  )
}

const followers: [StepName, (order: Order, by: Actor) => void][] = []

/** What else follows from a step, such as a refund from a cancellation. It runs after the step. */
export const onStep = (step: StepName, follow: (order: Order, by: Actor) => void) =>
  void followers.push([step, follow])

/** Lets something happen to an order, or refuses it. */
export function happen(order: Order, step: StepName, by: Actor) {
  if (!canHappen(order, step, by)) refuse('订单状态已变化，请刷新后重试')
  if (step === 'pay') claim(order)
  if (step === 'cancel') giveBack(order)
  order.stage = steps[step].to
  order.history.push({ stage: order.stage, at: now(), by })
  watch(order)
  for (const [followed, follow] of followers) if (followed === step) follow(order, by)
}

/** A coach takes the order; a published one becomes theirs. */
export function accept(order: Order, coach: Coach) {
  // What follows from the step knows whose order it is.
  if (canHappen(order, 'accept', 'coach')) order.coach ??= coach
  happen(order, 'accept', 'coach')
  takeTime(order)
}

const diariesOf = ({ coach, room }: Order) => [coach?.id, room?.id].filter((id) => id !== undefined)

function takeTime(order: Order) {
  if (order.startsAt) slots.book(order.number, diariesOf(order), order.startsAt, order.minutes)
}

/** Paying takes the hour, the coupon and the card's lesson for good; others can't have them. */
function claim(order: Order) {
  takeTime(order)
  if (order.couponId) spendCoupon(order.userId, order.couponId)
  if (order.cardNo) takeFromCard(order.cardNo, 1)
}

function giveBack({ number, userId, couponId, cardNo }: Order) {
  slots.release(number)
  if (couponId) returnCoupon(userId, couponId)
  if (cardNo) takeFromCard(cardNo, -1)
}

/** Why the order can't be paid: it was given up, or another one was faster. */
export function obstacleTo(order: Order) {
  const { userId, coach, course, cityCode, couponId, cardNo, startsAt, minutes, stage } = order
  if (stage !== 'unpaid') return '订单已取消，请重新下单'
  if (startsAt && slots.isTaken(diariesOf(order), startsAt, minutes))
    return '该时间已被预约，请重新选择'
  if (couponId && !couponsFor(userId, course, cityCode, coach).some(({ id }) => id === couponId))
    return '优惠券已使用或已过期，请重新下单'
  if (cardNo && !cardFor(userId, cardNo, course.id, cityCode)) return '次卡不可用，请重新下单'
  return undefined
}

/** Gives an order its bill, its hour if that is to come, and the clock's watch. */
function adopt(order: Order) {
  const paidAt = timeOf(order, 'paid')
  issueBill(
    {
      number: order.number,
      userId: order.userId,
      subject: order.course.name,
      amount: order.price.total,
      get payUntil() {
        return payUntil(order)
      },
      obstacle: () => obstacleTo(order),
      onPaid: () => happen(order, 'pay', 'user'),
    },
    paidAt ? { at: paidAt, method: order.price.total ? 'wechat' : 'nothing' } : undefined,
  )
  if (steps.cancel.from.some((stage) => stage === order.stage)) takeTime(order)
  watch(order)
  return order
}

/** Keeps an order, also one that has come a long way already. */
export function keep(order: Order) {
  orders().set(order.number, adopt(order))
  return order
}

/** Keeps a new order, to be paid within its time. */
export function open(draft: Omit<Order, 'stage' | 'history'>) {
  const order: Order = {
    ...draft,
    stage: 'unpaid',
    history: [{ stage: 'unpaid', at: now(), by: 'user' }],
  }
  const obstacle = obstacleTo(order)
  if (obstacle) refuse(obstacle)
  return keep(order)
}

/** Moves the lesson to another time. */
export function reschedule(order: Order, startsAt: number) {
  order.startsAt = startsAt
  takeTime(order)
}

/** Moves the order's whole past, so that it came into its stage at that time. */
export function backdate(order: Order, enteredAt: number) {
  const shift = enteredAt - order.history.at(-1)!.at
  for (const entry of order.history) entry.at += shift
  watch(order)
}

export function hold(order: Order, isHeld: boolean) {
  order.isHeld = isHeld
  watch(order)
}
