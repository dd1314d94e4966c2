import type { SignDay } from '@/api/energy'
import { dayAhead, dayjs, today } from '@/common/beijing'

export function dayLabel({ day, isSign }: SignDay) {
  if (isSign) return '已签'
  if (day === today()) return '今日'
  if (day === dayAhead(1)) return '明日'
  return dayjs(day).format('MM.DD')
}
