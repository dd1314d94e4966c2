/**
 * All times and days of the app. They are Beijing's, as lessons, deadlines and the backend's texts
 * are, whichever zone the phone is in. Lint keeps other ways to read or write a time out of the app.
 */
import dayjs, { type ConfigType } from 'dayjs'
import { ref, watch } from 'vue'
import { clockAhead } from '@/host/clock'

/** Beijing is eight hours east of UTC, in summer too. */
const hoursEast = 8
const ahead = hoursEast * 3_600_000

type Field = 'y' | 'M' | 'D' | 'W' | 'H' | 'm' | 's' | 'ms'

/** What dayjs shows to its plugins. */
interface Inside extends Record<`$${Field}`, number> {
  $d: Date
  $u: boolean
  parse: (config: { date?: ConfigType; utc?: boolean }) => void
  init: () => void
  valueOf: () => number
  toDate: (type?: 's') => Date
  toISOString: () => string
  utcOffset: () => number
}

const namesZone = /(z|[+-]\d\d:?\d\d)$/i

/**
 * Inside, a time runs eight hours ahead and is read as UTC: a date that is shifted in the phone's
 * own zone would go wrong where a summer time begins or ends.
 */
dayjs.extend((_, { prototype }) => {
  const time = prototype as unknown as Inside
  const { parse } = time
  time.$u = true
  time.parse = function (config) {
    const { date, utc } = config
    // What dayjs hands on to itself runs ahead already. So does a text without a zone, read as UTC.
    const runsAhead = utc || date === null || (typeof date === 'string' && !namesZone.test(date))
    const shown = runsAhead ? date : new Date((date as Date) ?? Date.now()).getTime() + ahead
    config.date = shown
    config.utc = true
    parse.call(this, config)
  }
  time.init = function () {
    const date = this.$d
    this.$y = date.getUTCFullYear()
    this.$M = date.getUTCMonth()
    this.$D = date.getUTCDate()
    this.$W = date.getUTCDay()
    this.$H = date.getUTCHours()
    this.$m = date.getUTCMinutes()
    this.$s = date.getUTCSeconds()
    this.$ms = date.getUTCMilliseconds()
  }
  time.valueOf = function () {
    return this.$d.getTime() - ahead
  }
  time.toDate = function (type) {
    return new Date(type === 's' ? this.$d : this.valueOf())
  }
  time.toISOString = function () {
    return this.toDate().toISOString()
  }
  time.utcOffset = () => hoursEast * 60
})

export { dayjs }

/** A day as pages and backend tell it: "2026-01-31". */
export type Day = string

export const dayText = (time?: ConfigType): Day => dayjs(time).format('YYYY-MM-DD')

/** A time as the backend reads it: "2026-01-31 08:30:00". */
export const timeText = (time?: ConfigType) => dayjs(time).format('YYYY-MM-DD HH:mm:ss')

const begun = ref<Day>()
let midnight: ReturnType<typeof setTimeout>

/** Shows the new day wherever `today` stands. Called when the app comes to the front, then by itself. */
export function beginDay() {
  begun.value = dayText()
  clearTimeout(midnight)
  midnight = setTimeout(beginDay, dayjs().endOf('day').diff() + 1)
}

watch(clockAhead, beginDay, { flush: 'sync' })

/** The day that lies so many days ahead of today. What is computed from it goes on at midnight. */
export function dayAhead(days: number): Day {
  void begun.value
  return dayText(dayjs().add(days, 'day'))
}

export const today = () => dayAhead(0)
/** "2026-01" */
export const thisMonth = () => today().slice(0, 7)

/** A day for a control that thinks in the phone's own zone, and the one that it answers. */
export const toLocalDate = (day: Day) => new Date(`${day}T00:00`)
export const fromLocalDate = (date: Date): Day =>
  dayText(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()))
