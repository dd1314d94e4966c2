import { dayjs, timeText } from '@/common/beijing'

/** When a lesson is over that begins at "2026-01-31 08:30:00"; empty without a start. */
export const endOfLesson = (start: string, minutes: number) =>
  start && timeText(dayjs(start).add(minutes, 'minute'))
