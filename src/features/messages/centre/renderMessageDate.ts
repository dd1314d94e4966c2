import { dayjs } from '@/common/beijing'
import { isLastYear, isToday } from '@/common/dates'

/** When a like, a fan or a comment came: "09:05" today, "03-05" this year, else "2024-03-05". */
export function renderMessageDate(text: string) {
  const time = dayjs(text || null)
  if (!time.isValid()) return ''
  if (isToday(time)) return time.format('HH:mm')
  return time.format(isLastYear(time) ? 'YYYY-MM-DD' : 'MM-DD')
}
