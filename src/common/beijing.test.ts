import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { computed } from 'vue'
import { followClock } from '@/host/clock'
import {
  beginDay,
  dayAhead,
  dayjs,
  dayText,
  fromLocalDate,
  timeText,
  today,
  toLocalDate,
} from './beijing'

const zone = process.env.TZ
beforeEach(() => void vi.useFakeTimers({ now: Date.parse('2026-03-08T01:30:00+08:00') }))
afterEach(() => {
  vi.useRealTimers()
  process.env.TZ = zone
})

/** In 2026 summer time began on 8 March in New York and at midnight on 6 September in Santiago. */
const zones = ['Asia/Shanghai', 'UTC', 'America/New_York', 'America/Santiago', 'Pacific/Auckland']

it.each(zones)('reads, reckons and writes Beijing’s time in %s', (here) => {
  process.env.TZ = here
  for (const [text, instant] of [
    ['2026-03-08 02:30:00', '2026-03-07T18:30:00.000Z'],
    ['2026/9/6 0:05', '2026-09-05T16:05:00.000Z'],
    ['2026-12-31', '2026-12-30T16:00:00.000Z'],
    ['2026-03-08T02:30:00Z', '2026-03-08T02:30:00.000Z'],
    ['2026-03-08T02:30:00.000+0800', '2026-03-07T18:30:00.000Z'],
  ]) {
    const time = dayjs(text)
    expect(time.toISOString()).toBe(instant)
    expect(time.toDate()).toEqual(new Date(instant))
    for (const same of [time.valueOf(), time.toDate(), time, timeText(text)])
      expect(timeText(same)).toBe(time.format('YYYY-MM-DD HH:mm:ss'))
  }

  expect([timeText(), today(), dayAhead(-8), dayAhead(1)]).toEqual([
    '2026-03-08 01:30:00',
    '2026-03-08',
    '2026-02-28',
    '2026-03-09',
  ])
  expect(dayjs('2026-03-08 02:00:00').diff()).toBe(1_800_000)
  expect(dayjs().isSame('2026-03-08', 'day')).toBe(true)
  expect(dayjs('2026-04-08').diff('2026-03-07', 'day')).toBe(32)
  expect(dayjs('2026-01-31').add(1, 'month').format('M月D日')).toBe('2月28日')
  expect(timeText(dayjs('2026-09-06 12:00').startOf('day'))).toBe('2026-09-06 00:00:00')
  expect(timeText(dayjs('2026-09-06').endOf('month'))).toBe('2026-09-30 23:59:59')
  expect(timeText(dayjs('2026-03-08 01:59').add(1, 'minute'))).toBe('2026-03-08 02:00:00')
  expect([dayjs(null), dayjs('gestern'), dayjs(NaN)].map((time) => time.isValid())).toEqual([
    false,
    false,
    false,
  ])

  // Every day of the year comes back from a control, also one that has no midnight there.
  for (let day = '2026-01-01'; day < '2027'; day = dayText(dayjs(day).add(1, 'day')))
    expect(fromLocalDate(toLocalDate(day))).toBe(day)
})

it('goes on with the day to which the phone’s clock is moved', () => {
  vi.useRealTimers()
  beginDay()
  const shown = computed(today)
  const tomorrow = dayAhead(1)
  expect(shown.value).not.toBe(tomorrow)
  followClock(new Headers({ 'X-Clock-Ahead': String(24 * 3_600_000) }))
  expect(shown.value).toBe(tomorrow)
  followClock(new Headers({ 'X-Clock-Ahead': '0' }))
})
