import { orderKind, bookingMode, type OrderKind, type BookingMode } from '../../../src/api/order'
import type { CourseWay } from '../booking/courses'
import { newId } from '../state'

export const kindOf: Record<CourseWay, OrderKind> = {
  door: orderKind.door,
  free: orderKind.gym,
  online: orderKind.online,
  package: orderKind.package,
}

/** Notices tell a door order from the others by its "SM". */
export const newOrderNumber = (kind: OrderKind) =>
  `${kind === orderKind.door ? 'SM' : ''}${newId()}`

/** Where an order of any kind can stand. */
export type Stage =
  | 'unpaid'
  | 'paid'
  | 'accepted'
  | 'ready'
  | 'running'
  | 'paused'
  | 'timeUp'
  | 'finished'
  | 'evaluated'
  | 'givenUp'
  | 'cancelled'
  | 'refunding'
  | 'refunded'

/** What the app is told about a stage. Each kind of order has its own numbers, and not all stages. */
export const statuses: Record<OrderKind, Partial<Record<Stage, number>>> = {
  // At the user's door
  [orderKind.door]: {
    unpaid: 0,
    paid: 9,
    accepted: 10,
    ready: 1,
    running: 2,
    timeUp: 21,
    finished: 3,
    evaluated: 4,
    givenUp: 5,
    cancelled: 8,
    refunding: 16,
    refunded: 8,
  },
  // At a gym or with a free coach
  [orderKind.gym]: {
    unpaid: 0,
    paid: 1,
    accepted: 2,
    ready: 3,
    running: 4,
    timeUp: 17,
    finished: 5,
    evaluated: 14,
    givenUp: 7,
    cancelled: 13,
    refunding: 13,
    refunded: 13,
  },
  // Online
  [orderKind.online]: {
    unpaid: 20,
    paid: 21,
    accepted: 24,
    ready: 26,
    running: 27,
    paused: 26,
    finished: 25,
    evaluated: 37,
    givenUp: 38,
    cancelled: 31,
    refunding: 29,
    refunded: 35,
  },
  // A package: once paid, it stays so
  [orderKind.package]: { unpaid: 0, paid: 1, givenUp: 2, cancelled: 8, refunding: 8, refunded: 8 },
}

/** For the user. */
const stageNames: Record<Stage, string> = {
  unpaid: '待付款',
  paid: '待接单',
  accepted: '已接单',
  ready: '待上课',
  running: '上课中',
  paused: '已暂停',
  timeUp: '上课中',
  finished: '已完成',
  evaluated: '已评价',
  givenUp: '已取消',
  cancelled: '已取消',
  refunding: '退款中',
  refunded: '已退款',
}

export const statusName = (kind: OrderKind, stage: Stage) =>
  kind === orderKind.package && stage === 'paid' ? '已支付' : stageNames[stage]

export type Actor = 'user' | 'coach' | 'clock' | 'cashier'

interface Step {
  from: Stage[]
  to: Stage
  by: Actor[]
}

/** All that can happen to an order, and who can make it happen. */
export const steps = {
  pay: { from: ['unpaid'], to: 'paid', by: ['user'] },
  giveUp: { from: ['unpaid'], to: 'givenUp', by: ['user', 'clock'] },
  accept: { from: ['paid'], to: 'accepted', by: ['coach'] },
  prepare: { from: ['accepted'], to: 'ready', by: ['coach'] },
  start: { from: ['ready'], to: 'running', by: ['user', 'coach'] },
  pause: { from: ['running'], to: 'paused', by: ['coach'] },
  resume: { from: ['paused'], to: 'running', by: ['coach'] },
  useUp: { from: ['running'], to: 'timeUp', by: ['clock'] },
  finish: { from: ['running', 'timeUp'], to: 'finished', by: ['user', 'coach'] },
  evaluate: { from: ['finished'], to: 'evaluated', by: ['user'] },
  cancel: { from: ['paid', 'accepted', 'ready'], to: 'cancelled', by: ['user', 'clock'] },
  beginRefund: { from: ['cancelled'], to: 'refunding', by: ['cashier'] },
  refund: { from: ['refunding'], to: 'refunded', by: ['cashier'] },
} satisfies Record<string, Step>

export type StepName = keyof typeof steps

/** What the rules need to know of an order. */
interface Position {
  kind: OrderKind
  mode: BookingMode
  stage: Stage
  /** Of the lesson. */
  minutes: number
}

interface Limit {
  minutes: number
  then: StepName
}

/** How long an order can stay in its stage, and what the clock does after that. */
export function limitOf({ kind, mode, stage, minutes }: Position): Limit | undefined {
  if (stage === 'unpaid') return { minutes: 30, then: 'giveUp' }
  const coachMustAnswer =
    kind === orderKind.door || (kind === orderKind.gym && mode === bookingMode.chosen)
  if (stage === 'paid' && coachMustAnswer) return { minutes: 8, then: 'cancel' }
  if (stage === 'running' && kind !== orderKind.online) return { minutes, then: 'useUp' }
  return undefined
}

/** An online lesson is in its coach's hands alone. */
const isUpToCoach = ({ kind }: Position, name: StepName) =>
  kind === orderKind.online && (name === 'start' || name === 'finish')

export function canHappen(order: Position, name: StepName, by: Actor) {
  const { from, to, by: actors }: Step = steps[name]
  return (
    from.includes(order.stage) &&
    actors.includes(by) &&
    to in statuses[order.kind] &&
    (by === 'coach' || !isUpToCoach(order, name)) &&
    (by !== 'clock' || limitOf(order)?.then === name)
  )
}
