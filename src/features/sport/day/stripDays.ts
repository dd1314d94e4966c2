import { dayjs, dayText, type Day } from '@/common/beijing'

export interface StripDay {
  /** The weekday. */
  lable: string
  /** The day of the month, or "今". */
  value: string
  date: string
  /** It holds records. */
  show: boolean
}

const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']
const daysBack = 30
export const lastPage = 4

/** From 30 days ago to 4 days ahead, seven to a page. */
export const getWeek = (today: Day, sportTime: string[] = []): StripDay[][] =>
  Array.from({ length: lastPage + 1 }, (_, page) =>
    weekdays.map((_, place) => {
      const fromToday = page * 7 + place - daysBack
      const day = dayjs(today).add(fromToday, 'day')
      const date = dayText(day)
      return {
        lable: weekdays[day.day()],
        value: fromToday ? day.format('DD') : '今',
        date,
        show: sportTime.includes(date),
      }
    }),
  )
