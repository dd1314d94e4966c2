import { beforeEach, expect, it } from 'vitest'
import { advance, reset } from '../../control'
import * as hand from '../../control/orders/coach'
import * as times from '../../control/orders/times'
import { billOf, checkPayable } from '../pay/payments'
import { coachNamed } from '../booking/coaches'
import type { CourseName } from '../booking/courses'
import { demoUser } from '../account/accounts'
import { accept, happen, keep, ordersOf } from './orders'
import { pastOrder } from './past'
import { canHappen, statuses, statusName, type Actor, type StepName } from './stages'

beforeEach(reset)

const coach = coachNamed('林知远')
const order = (course: CourseName, stage: keyof (typeof statuses)[1] = 'unpaid') =>
  keep(pastOrder({ userId: 'somebody', course, coach, stage }))

const courses = {
  door: '上门减脂塑形',
  free: '增肌力量私教',
  online: '线上减脂私教',
  package: '减脂塑形课包',
} as const
type Way = keyof typeof courses

const wellDone: [StepName, Actor][] = [
  ['pay', 'user'],
  ['accept', 'coach'],
  ['prepare', 'coach'],
  ['start', 'coach'],
  ['finish', 'coach'],
  ['evaluate', 'user'],
]

it.each<[Way, number[]]>([
  ['door', [0, 9, 10, 1, 2, 3, 4]],
  ['free', [0, 1, 2, 3, 4, 5, 14]],
  ['online', [20, 21, 24, 26, 27, 25, 37]],
])('leads a %s order from its payment to its evaluation', (way, expected) => {
  const one = order(courses[way])
  const seen = [one.stage, ...wellDone.map(([step, by]) => (happen(one, step, by), one.stage))]
  expect(seen.map((stage) => statuses[one.kind][stage])).toEqual(expected)
  expect(seen.slice(-2).map((stage) => statusName(one.kind, stage))).toEqual(['已完成', '已评价'])
})

it.each<[string, Way, Parameters<typeof order>[1], StepName, Actor]>([
  ['a user accept an order', 'door', 'paid', 'accept', 'user'],
  ['a coach pay one', 'door', 'unpaid', 'pay', 'coach'],
  ['a coach cancel one', 'free', 'paid', 'cancel', 'coach'],
  ['a coach accept an unpaid one', 'free', 'unpaid', 'accept', 'coach'],
  ['a lesson start that nobody has accepted', 'online', 'paid', 'start', 'coach'],
  ['a user start an online lesson', 'online', 'ready', 'start', 'user'],
  ['a user end one', 'online', 'running', 'finish', 'user'],
  ['a paused lesson be cancelled', 'online', 'paused', 'cancel', 'user'],
  ['a lesson at the door be paused', 'door', 'running', 'pause', 'coach'],
  ['a running lesson be cancelled', 'door', 'running', 'cancel', 'user'],
  ['an accepted order run out', 'door', 'accepted', 'cancel', 'clock'],
  ['a lesson be evaluated twice', 'free', 'evaluated', 'evaluate', 'user'],
  ['a package be accepted: it stays as it is', 'package', 'paid', 'accept', 'coach'],
])('never lets %s', (_, way, stage, step, by) => {
  const one = order(courses[way], stage)
  expect(canHappen(one, step, by)).toBe(false)
  expect(() => happen(one, step, by)).toThrow('订单状态已变化')
  expect(one.stage).toBe(stage)
})

it.each<[string, Way, [StepName, Actor][], number, string]>([
  ['a door order that no coach accepts', 'door', wellDone.slice(0, 1), 8, 'cancelled'],
  ['a free coach who does not answer', 'free', wellDone.slice(0, 1), 8, 'cancelled'],
  ['an online order, which waits on', 'online', wellDone.slice(0, 1), 1440, 'paid'],
  ['a package, which stays', 'package', wellDone.slice(0, 1), 1440, 'paid'],
  ['an accepted order, which stays', 'door', wellDone.slice(0, 2), 1440, 'accepted'],
  ['a lesson of an hour', 'door', wellDone.slice(0, 4), 60, 'timeUp'],
  ['an online lesson, which the coach ends', 'online', wellDone.slice(0, 4), 60, 'running'],
])('watches the time of %s', (_, way, past, minutes, stage) => {
  const one = order(courses[way])
  for (const [step, by] of past) happen(one, step, by)
  const { stage: before } = one
  advance(minutes * 60_000 - 1000)
  expect(one.stage).toBe(before)
  advance(1000)
  expect(one.stage).toBe(stage)
})

it('gives a published order to the coach who accepts it', () => {
  const published = { ...order(courses.free), mode: 1 as const, coach: undefined }
  happen(published, 'pay', 'user')
  advance(60 * 60_000)
  expect(published.stage).toBe('paid')
  accept(published, coach)
  expect(published).toMatchObject({ stage: 'accepted', coach })
})

it('lets the hand lead the latest order through a lesson', () => {
  const [other, one] = [order(courses.door), order(courses.free, 'paid')]
  const acts = [hand.accept, hand.prepare, hand.start, hand.timeOut, hand.finish]
  const seen = acts.map((act) => (act(), one.stage))
  expect(seen).toEqual(['accepted', 'ready', 'running', 'timeUp', 'finished'])
  expect(other.stage).toBe('unpaid')
  hand.timeOut(other.number)
  expect(other.stage).toBe('givenUp')
})

it('counts an order’s limit from the time that the hand gave it, unless it is held', () => {
  const [waiting, held] = [order(courses.door, 'paid'), order(courses.door, 'paid')]
  times.hold()(held.number)
  for (const { number } of [waiting, held]) times.hasLasted(7)(number)
  advance(60_000)
  expect([waiting.stage, held.stage]).toEqual(['cancelled', 'paid'])
  times.hold(false)(held.number)
  advance(0)
  expect(held.stage).toBe('cancelled')
})

it('lets the demo user pay the order that waits for it, within its time', () => {
  const { number } = ordersOf(demoUser.id).find(({ stage }) => stage === 'unpaid')!
  expect(number).toMatch(/^SM/)
  checkPayable(billOf(demoUser.id, number))
  times.hasLasted(30)(number)
  expect(() => checkPayable(billOf(demoUser.id, number))).toThrow('超过支付时间')
})
