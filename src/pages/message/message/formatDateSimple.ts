import { dayjs } from '@/common/beijing'
import { isToday } from '@/common/dates'

function millisecondsOf(value: unknown): number {
  if (value instanceof Date) return value.getTime()
  if (typeof value === 'number') return value < 1e12 ? value * 1000 : value
  if (typeof value !== 'string') return NaN
  const text = value.trim()
  if (/^\d{10,13}$/.test(text)) return millisecondsOf(Number(text))
  return dayjs(text).valueOf()
}

/** The time of a row: "09:05" today, else "3月5日". Empty for what is no time. */
export function formatDateSimple(value: unknown) {
  const time = dayjs(millisecondsOf(value))
  if (!(time.valueOf() > 0)) return ''
  return time.format(isToday(time) ? 'HH:mm' : 'M月D日')
}
