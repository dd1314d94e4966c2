/** Workouts and lessons by day, and their sums. Whatever crosses midnight counts where it began. */
import { orderKind } from '../../../src/api/order'
import dayjs from 'dayjs'
import type { ProjectTypeParent } from '../../../src/api/sport'
import { sportOf } from '../../../src/api/sports'
import { refuse } from '../../answer'
import { ordersOf, timeOf, type Order } from '../orders/orders'
import { kcalOfLesson } from '../safety/coachRecords'
import { now } from '../state'
import { rounded } from './figures'
import { workoutsOf, type Workout } from './workouts'

/** "2026-01-31" */
export const dateOf = (at: dayjs.ConfigType = now()) => dayjs(at).format('YYYY-MM-DD')

export const checkedDate = (text: string) => (dateOf(text) === text ? text : refuse('日期无效'))

/** The dates from Monday to Sunday around a day. */
export function weekAround(at: dayjs.ConfigType = now()) {
  const day = dayjs(at)
  const monday = day.subtract((day.day() + 6) % 7, 'day')
  return Array.from({ length: 7 }, (_, days) => dateOf(monday.add(days, 'day')))
}

export const workoutsOn = (userId: string, ...dates: string[]) =>
  workoutsOf(userId).filter(({ startedAt }) => dates.includes(dateOf(startedAt)))

/** Running includes the treadmill. */
export const inFamily = (workouts: Workout[], family: ProjectTypeParent) =>
  workouts.filter(({ projectType }) => sportOf(projectType).projectTypeParent === family)

const total = <Item>(items: Item[], figure: (item: Item) => number) =>
  rounded(
    items.reduce((sum, item) => sum + figure(item), 0),
    2,
  )

/** Of the figures as each workout shows them, so that a list adds up to its heading. */
export const sumOf = (workouts: Workout[]) => ({
  km: total(workouts, ({ km }) => km),
  minutes: total(workouts, ({ seconds }) => rounded(seconds / 60, 2)),
  kcal: total(workouts, ({ kcal }) => kcal),
  steps: total(workouts, ({ steps }) => steps),
})

/** The latest first. */
export const datesOf = (workouts: Workout[]) => [
  ...new Set(workouts.map(({ startedAt }) => dateOf(startedAt))),
]

/** How many of the dates lead up to now without a gap. Today breaks no row while it lasts. */
export function daysInARow(dates: Set<string>) {
  const last = dayjs(now()).subtract(dates.has(dateOf()) ? 0 : 1, 'day')
  let days = 0
  while (dates.has(dateOf(last.subtract(days, 'day')))) days++
  return days
}

/** Days in a row with sport. */
export const streakOf = (userId: string) => daysInARow(new Set(datesOf(workoutsOf(userId))))

/** Whether it is a lesson that was held. A package is none itself. */
export const isHeld = (order: Order) =>
  order.kind !== orderKind.package && Boolean(timeOf(order, 'finished'))

export const lessonsOf = (userId: string) => ordersOf(userId).filter(isHeld)

export const lessonsOn = (userId: string, ...dates: string[]) =>
  lessonsOf(userId).filter((order) =>
    dates.includes(dateOf(timeOf(order, 'running') ?? timeOf(order, 'finished'))),
  )

export const sumOfLessons = (lessons: Order[]) => ({
  minutes: total(lessons, ({ minutes }) => minutes),
  kcal: total(lessons, kcalOfLesson),
})

/** The kcal of a day's workouts and lessons. Steps add none. */
export const consumptionOn = (userId: string, date = dateOf()) =>
  sumOf(workoutsOn(userId, date)).kcal + sumOfLessons(lessonsOn(userId, date)).kcal
