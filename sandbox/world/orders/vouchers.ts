import { createHash } from 'node:crypto'
import { refuse } from '../../answer'
import { now, seeded } from '../state'
import { timeOf, type Order } from './orders'

/** What opens the gym for a lesson. */
export interface Voucher {
  code: string
  from: number
  until: number
  writtenOffAt?: number
}

const hour = 3_600_000

/** When the desk scanned it, by the order's number. */
const scans = seeded(() => new Map<string, number>())

const codeOf = ({ number }: Order) =>
  String(100_000_000_000 + (createHash('sha1').update(number).digest().readUIntBE(0, 6) % 9e11))

/** A lesson at a gym has one from when the coach accepts it, unless it is called off. */
export function voucherOf(order: Order): Voucher | undefined {
  const { gym, startsAt, minutes } = order
  if (!gym || !startsAt || !timeOf(order, 'accepted') || timeOf(order, 'cancelled'))
    return undefined
  return {
    code: codeOf(order),
    from: startsAt,
    until: startsAt + minutes * 60_000,
    // Whoever trains has passed the desk.
    writtenOffAt: scans().get(order.number) ?? timeOf(order, 'running'),
  }
}

export function writeOff(order: Order) {
  const { from, until, writtenOffAt } = voucherOf(order) ?? refuse('该订单没有券码')
  if (writtenOffAt) refuse('券码已核销')
  if (now() < from - 3 * hour) refuse('券码未生效，开课前3小时起可以核销')
  if (now() > until) refuse('券码已失效')
  scans().set(order.number, now())
}
