import dayjs from 'dayjs'
import type { SlotDay } from '../../src/api/booking'
import { now, seeded, timeText } from './state'

const days = 7
const opensAt = 8
const closesAt = 21
/** A lesson starts on the hour or half past. */
const step = 30
/** The coach needs this many minutes to get ready. */
const notice = 60

interface Booking {
  /** The coach, or a room. */
  whose: string
  from: number
  until: number
}

/** What was booked and paid here. */
const bookings = seeded(() => new Map<string, Booking[]>())

/** Keeps a paid lesson's time, in the coach's diary and in the room's. */
export function book(orderNumber: string, whose: string[], from: number, minutes: number) {
  const until = from + minutes * 60_000
  bookings().set(
    orderNumber,
    whose.map((one) => ({ whose: one, from, until })),
  )
}

export const release = (orderNumber: string) => bookings().delete(orderNumber)

/** What others have booked: always the same for a coach and an hour. */
function takenByOthers(whose: string, at: number) {
  let mix = Math.floor(at / 3_600_000)
  for (const letter of whose) mix = (mix * 31 + letter.charCodeAt(0)) % 1_000_003
  return mix % 100 < 30
}

/** Whether the coach, or the room, has another lesson then. */
export function isTaken(whose: string[], from: number, minutes: number) {
  const until = from + minutes * 60_000
  return (
    whose.some((one) => takenByOthers(one, from)) ||
    [...bookings().values()]
      .flat()
      .some((other) => whose.includes(other.whose) && other.from < until && other.until > from)
  )
}

/** Whether a lesson can be booked to start then, if the coach has time. */
export function isOffered(from: number) {
  const at = dayjs(from)
  const minute = at.hour() * 60 + at.minute()
  return (
    minute % step === 0 &&
    minute >= opensAt * 60 &&
    minute <= closesAt * 60 &&
    from >= now() + notice * 60_000 &&
    at.isBefore(dayjs(now()).startOf('day').add(days, 'day'))
  )
}

const names = ['今天', '明天', '后天']
const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

/** The coming days with their hours; a day that is over isn't listed. */
export function slotDays(whose: string[], minutes: number): SlotDay[] {
  const today = dayjs(now()).startOf('day')
  const hours = Array.from(
    { length: ((closesAt - opensAt) * 60) / step + 1 },
    (_, index) => opensAt * 60 + index * step,
  )
  return Array.from({ length: days }, (_, index) => {
    const day = today.add(index, 'day')
    const selectOptions = hours
      .map((minute) => day.add(minute, 'minute').valueOf())
      .filter(isOffered)
      .map((from) => ({ value: timeText(from), isSelect: isTaken(whose, from, minutes) }))
    return {
      name: `${names[index] ?? weekdays[day.day()]} ${day.format('MM-DD')}`,
      isSelect: selectOptions.every(({ isSelect }) => isSelect),
      selectOptions,
    }
  }).filter(({ selectOptions }) => selectOptions.length > 0)
}

/** The earliest time for an hour with this coach, as the coach's card tells it. */
export function earliest(whose: string) {
  const free = slotDays([whose], 60)
    .flatMap(({ selectOptions }) => selectOptions)
    .find(({ isSelect }) => !isSelect)
  if (!free) return { settingTimeDay: '', settingTime: '' }
  const at = dayjs(free.value)
  const ahead = at.startOf('day').diff(dayjs(now()).startOf('day'), 'day')
  return {
    settingTimeDay: ['', '明', '后'][ahead] ?? at.format('MM-DD '),
    settingTime: at.format('HH:mm'),
  }
}
