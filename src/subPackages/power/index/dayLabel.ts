import dayjs from 'dayjs'
import type { SignDay } from '@/api/energy'

export function dayLabel({ day, isSign }: SignDay, today = dayjs()) {
  if (isSign) return '已签'
  if (today.isSame(day, 'day')) return '今日'
  if (today.add(1, 'day').isSame(day, 'day')) return '明日'
  return dayjs(day).format('MM.DD')
}
