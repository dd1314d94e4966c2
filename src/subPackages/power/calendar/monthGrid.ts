import type { Dayjs } from 'dayjs'
import type { SignDay } from '@/api/energy'

/** The whole weeks, from Sunday to Saturday, in which today's month lies. */
export function monthGrid(today: Dayjs, records: SignDay[]) {
  const first = today.startOf('month')
  const weeks = Math.ceil((first.day() + first.daysInMonth()) / 7)
  return Array.from({ length: weeks * 7 }, (_, index) => {
    const date = first.day(index)
    const day = date.format('YYYY-MM-DD')
    return {
      day,
      record: records.find((record) => record.day === day),
      label: date.isSame(today, 'day') ? '今' : String(date.date()),
    }
  })
}
