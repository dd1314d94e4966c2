/**
 * The one energy ledger. What tasks, sign-ins, lessons and wins earn and store orders cost is read
 * from their own records, so it can't count twice; everything else is booked here.
 */
import { refuse } from '../../answer'
import { timeOf, type Order } from '../orders/orders'
import { dateOf, lessonsOf } from '../sport/days'
import { now, seeded } from '../state'
import { earnedBySignIns } from './signIns'
import { spentInStore } from './storeOrders'
import { earnedByTasks } from './tasks'
import { winsOf } from './wins'

export interface EnergyLine {
  at: number
  reason: string
  /** Negative when it is spent. */
  change: number
  /** Of an order in the energy store. */
  orderNo?: string
}

const booked = seeded((): (EnergyLine & { userId: string })[] => [])

/** Null until the lesson has been held. */
export const energyOfLesson = (order: Order) =>
  timeOf(order, 'finished') ? order.minutes * 10 : null

const earnedByLessons = (userId: string) =>
  lessonsOf(userId).map((order) => ({
    at: timeOf(order, 'finished')!,
    reason: `课程奖励：${order.course.name}`,
    change: energyOfLesson(order)!,
  }))

const won = (userId: string) =>
  winsOf(userId)
    .filter(({ award }) => award.kind === 'energy')
    .map(({ at, source, award }) => ({ at, reason: source, change: award.value }))
    .reverse()

/** The latest first. */
export const ledgerOf = (userId: string): EnergyLine[] =>
  [
    ...[earnedBySignIns, earnedByLessons, earnedByTasks, won, spentInStore].flatMap((linesOf) =>
      linesOf(userId),
    ),
    ...booked().filter((line) => line.userId === userId),
  ]
    .sort((a, b) => a.at - b.at)
    .reverse()

const sumOf = (lines: EnergyLine[]) => lines.reduce((sum, { change }) => sum + change, 0)

export const energyOf = (userId: string) => sumOf(ledgerOf(userId))

/** Gives energy or, with a negative `change`, takes it. Refuses to take what isn't there. */
export function bookEnergy(userId: string, line: Omit<EnergyLine, 'at'> & { at?: number }) {
  if (line.change < 0 && energyOf(userId) + line.change < 0) refuse('能量不足')
  booked().push({ at: now(), ...line, userId })
}

/** What a diligent day earns. */
const dailyEnergy = 300

/** How much of that the user has earned today, from 0 to 1. A refund is nothing earned. */
export function energyProgress(userId: string) {
  const earned = ledgerOf(userId).filter(
    ({ at, change, orderNo }) => change > 0 && !orderNo && dateOf(at) === dateOf(),
  )
  return Math.min(sumOf(earned) / dailyEnergy, 1)
}
