import { createHash } from 'node:crypto'
import dayjs, { type Dayjs } from 'dayjs'
import type { SlotDay } from '../../../src/api/booking'
import { now, seeded, timeText } from '../state'

const hour = 3_600_000
const days = 7
const opensAt = 8
const closesAt = 21
/** A lesson starts on the hour or half past. */
const step = 30
/** Times are offered until an hour before; whoever has chosen one has half of it to decide. */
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

const chance = (seed: string) => createHash('md5').update(seed).digest()[0] / 256

/** What others have booked, always the same. Some coaches have hardly an hour left, others many. */
function takenByOthers(whose: string, from: number, until: number) {
  const demand = 0.1 + chance(whose) * 0.6
  for (let at = Math.floor(from / hour); at * hour < until; at++) {
    if (chance(`${whose} ${at}`) < demand) return true
  }
  return false
}

/** Whether a lesson that was paid here stands in the way. */
export function isBooked(whose: string[], from: number, minutes: number) {
  const until = from + minutes * 60_000
  return [...bookings().values()]
    .flat()
    .some((other) => whose.includes(other.whose) && other.from < until && other.until > from)
}

/** Whether the coach, or the room, has another lesson then. */
export const isTaken = (whose: string[], from: number, minutes: number) =>
  whose.some((one) => takenByOthers(one, from, from + minutes * 60_000)) ||
  isBooked(whose, from, minutes)

/** Whether a lesson can be booked to start then, if the coach has time. */
export const canStart = (from: number) => isOffered(from, notice / 2)

function isOffered(from: number, ahead = notice) {
  const at = dayjs(from)
  const minute = at.hour() * 60 + at.minute()
  return (
    minute % step === 0 &&
    minute >= opensAt * 60 &&
    minute <= closesAt * 60 &&
    from >= now() + ahead * 60_000 &&
    at.isBefore(dayjs(now()).startOf('day').add(days, 'day'))
  )
}

const comingDays = () =>
  Array.from({ length: days }, (_, index) => dayjs(now()).startOf('day').add(index, 'day'))

/** When a lesson can start on a day, with or without the coach. */
const timesOf = (day: Dayjs) =>
  Array.from({ length: (24 * 60) / step }, (_, index) =>
    day.add(index * step, 'minute').valueOf(),
  ).filter((from) => isOffered(from))

/** The first time that is still offered, by whomever. */
export const nextStart = () => comingDays().flatMap(timesOf)[0]

const names = ['今天', '明天', '后天']
const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

/** The coming days with their hours; a day that is over isn't listed. */
export const slotDays = (whose: string[], minutes: number): SlotDay[] =>
  comingDays()
    .map((day, index) => {
      const selectOptions = timesOf(day).map((from) => ({
        value: timeText(from),
        isSelect: isTaken(whose, from, minutes),
      }))
      return {
        name: `${names[index] ?? weekdays[day.day()]} ${day.format('MM-DD')}`,
        isSelect: selectOptions.every(({ isSelect }) => isSelect),
        selectOptions,
      }
    })
    .filter(({ selectOptions }) => selectOptions.length > 0)

/** The earliest time for an hour with this coach, as the coach's card tells it. */
export function earliest(whose: string) {
  for (const [ahead, day] of comingDays().entries()) {
    const free = timesOf(day).find((from) => !isTaken([whose], from, 60))
    if (free === undefined) continue
    return {
      settingTimeDay: ['', '明', '后'][ahead] ?? day.format('MM-DD '),
      settingTime: dayjs(free).format('HH:mm'),
    }
  }
  return { settingTimeDay: '', settingTime: '' }
}
