import { dayjs, dayText, type Day } from '@/common/beijing'

/** The weeks, from Monday to Sunday, in which the month of a day lies. */
export function weeksOf(day: Day): Day[][] {
  const first = dayjs(day).startOf('month')
  const daysBefore = (first.day() + 6) % 7
  const weeks = Math.ceil((daysBefore + first.daysInMonth()) / 7)
  return Array.from({ length: weeks }, (_, week) =>
    Array.from({ length: 7 }, (_, place) =>
      dayText(first.add(week * 7 + place - daysBefore, 'day')),
    ),
  )
}

/** A day of the period that lies so many weeks or months further on. */
export const movedBy = (periods: number, unit: 'week' | 'month', day: Day): Day =>
  dayText(dayjs(day).add(periods, unit))

export const isInMonthOf = (one: Day, other: Day) => one.slice(0, 7) === other.slice(0, 7)
