import type { ConfigType } from 'dayjs'
import { dayjs } from './beijing'

/** A number whose reading in local time is the wall clock of the zone, in hours east of UTC. */
export const getTimeByTimeZone = (hours: number) =>
  // eslint-disable-next-line no-restricted-syntax -- what it answers is read in the phone's zone
  Date.now() + new Date().getTimezoneOffset() * 60_000 + hours * 3_600_000

export const isToday = (time: ConfigType) => dayjs(time).isSame(dayjs(), 'day')

export const isYesterday = (time: number) => dayjs(time).isSame(dayjs().subtract(1, 'day'), 'day')

export function isThisYear(time: ConfigType) {
  if (!dayjs(time).isValid()) throw new Error('无效的日期格式')
  return dayjs(time).isSame(dayjs(), 'year')
}

/** Any year before this one. */
export const isLastYear = (time: ConfigType) => dayjs(time).year() < dayjs().year()

export const isWithinLast5Minutes = (time: number) =>
  Date.now() - 300_000 < time && time <= Date.now()

const digits = '零一二三四五六七八九'

/** Whole numbers up to 999 in Chinese, for the days and weeks of a plan: 十二. */
export function numberfilter(number: number | string) {
  const value = Math.trunc(Number(number))
  const [hundreds, tens, units] = [Math.trunc(value / 100), Math.trunc(value / 10) % 10, value % 10]
  let text = ''
  if (hundreds) text += `${digits[hundreds]}百`
  if (tens) text += `${digits[tens]}十`
  else if (hundreds && units) text += '零'
  if (units) text += digits[units]
  return text.length > 1 && text.startsWith('一') ? text.slice(1) : text
}
