import { dayjs } from '@/common/beijing'

/** How long ago a post was published, within a day. A clock that is behind changes nothing. */
export function getDateTimeFormat(time: string) {
  const minutes = Math.floor(Math.abs(dayjs().diff(time, 'second')) / 60)
  if (minutes < 1) return '刚刚发布'
  if (minutes < 60) return `${minutes}分钟前发布`
  return minutes < 24 * 60 ? `${Math.floor(minutes / 60)}小时前发布` : time
}
