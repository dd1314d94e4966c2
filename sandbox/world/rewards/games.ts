/** The scratch card and the three lotteries: one draw a period, and chances don't add up. */
import dayjs from 'dayjs'
import type { LotteryType } from '../../../src/api/energy'
import { refuse } from '../../answer'
import { members } from '../community/people'
import { chance } from '../sport/chance'
import { dateOf, weekAround } from '../sport/days'
import { now, seeded } from '../state'
import { activityOn, fullActivity } from './activity'
import { awards, cashAward, energyAward, type Award } from './awards'
import { win } from './wins'

interface Game {
  name: string
  /** The best first, each with how often it is won. What is left of 1 wins nothing. */
  odds: [Award, number][]
  /** The dates of the period around a moment. */
  period: (at: dayjs.ConfigType) => string[]
}

const dayAround = (at: dayjs.ConfigType) => [dateOf(at)]
const monthAround = (at: dayjs.ConfigType) =>
  Array.from({ length: dayjs(at).daysInMonth() }, (_, day) => dateOf(dayjs(at).date(day + 1)))

export const scratchCard: Game = {
  name: '刮刮乐',
  odds: [
    [awards.earphones, 0.01],
    [cashAward(1.88), 0.1],
    [awards.coupon, 0.15],
    [energyAward(66), 0.45],
  ],
  period: dayAround,
}

interface Lottery extends Game {
  /** Days of full activity that open it. The day's lottery asks for today's. */
  activeDays?: number
}

export const lotteries: Record<LotteryType, Lottery> = {
  3: { name: '日奖', odds: [[cashAward(6.6), 0.5]], period: dayAround },
  4: { name: '周奖', odds: [[awards.mat, 0.3]], period: weekAround, activeDays: 5 },
  5: { name: '月奖', odds: [[awards.watch, 0.1]], period: monthAround, activeDays: 20 },
}

const keyOf = (userId: string, game: Game) => `${userId} ${game.name} ${game.period(now())[0]}`

/** Active days that the hand has added to a period. */
const extraDays = seeded(() => new Map<string, number>())

const activeDaysIn = (userId: string, lottery: Lottery) =>
  lottery.period(now()).filter((date) => activityOn(userId, date) >= fullActivity).length

export function setActiveDays(userId: string, days: number) {
  for (const lottery of [lotteries[4], lotteries[5]]) {
    const possible = Math.min(days, lottery.period(now()).length)
    extraDays().set(keyOf(userId, lottery), possible - activeDaysIn(userId, lottery))
  }
}

/** How far the user has come, and how far they must. */
export function standingIn(userId: string, lottery: Lottery) {
  if (!lottery.activeDays) return { reached: activityOn(userId), needed: fullActivity }
  const extra = extraDays().get(keyOf(userId, lottery)) ?? 0
  return { reached: activeDaysIn(userId, lottery) + extra, needed: lottery.activeDays }
}

/** Null: nothing was won. */
const results = seeded(() => new Map<string, Award | null>())
/** What the hand has chosen for a user's next draw. */
const chosen = seeded(() => new Map<string, Award | null>())

export const chooseNextResult = (userId: string, award: Award | null) =>
  void chosen().set(userId, award)

/** Of this period; undefined until it is drawn. */
export const resultIn = (userId: string, game: Game) => results().get(keyOf(userId, game))

export function mayDraw(userId: string, lottery: Lottery) {
  const { reached, needed } = standingIn(userId, lottery)
  return reached >= needed || resultIn(userId, lottery) !== undefined
}

function byLuck({ odds }: Game) {
  let luck = Math.random()
  return odds.find(([, share]) => (luck -= share) < 0)?.[0] ?? null
}

/** Asked again in the same period, it changes nothing. */
export function draw(userId: string, game: Game) {
  if (resultIn(userId, game) !== undefined) return
  const fixed = chosen().get(userId)
  const award = fixed === undefined ? byLuck(game) : fixed
  chosen().delete(userId)
  results().set(keyOf(userId, game), award)
  if (award) win(userId, award, game.name)
}

export function drawLot(userId: string, lottery: Lottery) {
  if (!mayDraw(userId, lottery)) refuse('活跃度未达标，暂不能抽奖')
  draw(userId, lottery)
}

/** What was won stays won. */
export function giveDrawsBack(userId: string) {
  for (const game of [scratchCard, ...Object.values(lotteries)])
    results().delete(keyOf(userId, game))
}

/** The members who won in the period before this one, with numbers that nobody could dial. */
export function lastWinners({ name, period }: Lottery) {
  const [start] = period(dayjs(period(now())[0]).subtract(1, 'day'))
  const luckOf = (id: string) => chance(name, start, id)
  return [...members]
    .sort((a, b) => luckOf(a.id) - luckOf(b.id))
    .slice(0, Math.ceil(24 / Math.sqrt(period(start).length)))
    .map((person) => ({
      ...person,
      phone: `1${30 + Math.floor(chance(person.id) * 10)}****${1000 + Math.floor(chance(person.name) * 9000)}`,
    }))
}
