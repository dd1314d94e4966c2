import type { SignDay } from '@/api/energy'
import { dayjs, dayText, type Day } from '@/common/beijing'

/** The whole weeks, from Sunday to Saturday, in which today's month lies. */
export function monthGrid(today: Day, records: SignDay[]) {
  const first = dayjs(today).startOf('month')
  const weeks = Math.ceil((first.day() + first.daysInMonth()) / 7)
  return Array.from({ length: weeks * 7 }, (_, index) => {
    const date = first.day(index)
    const day = dayText(date)
    return {
      day,
      record: records.find((record) => record.day === day),
      label: day === today ? '今' : String(date.date()),
    }
  })
}
