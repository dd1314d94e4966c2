import dayjs from 'dayjs'

/** When a lesson is over that begins at "2026-01-31 08:30:00"; empty without a start. */
export const endOfLesson = (start: string, minutes: number) =>
  start && dayjs(start).add(minutes, 'minute').format('YYYY-MM-DD HH:mm:ss')
