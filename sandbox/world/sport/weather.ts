import dayjs from 'dayjs'
import { now } from '../state'

const skies = ['晴', '多云', '晴', '阴', '多云', '小雨', '晴']

/** Believable for the latitude, the season and the hour, and the same for everybody there. */
export function weatherAt(latitude: number) {
  const time = dayjs(now())
  const day = time.diff(time.startOf('year'), 'day')
  /** 1 at its peak, -1 half a period later. */
  const wave = (at: number, peak: number, period: number) =>
    Math.cos((2 * Math.PI * (at - peak)) / period)
  const mean = Math.min(36 - 0.6 * Math.abs(latitude), 27)
  const sky = skies[(day + Math.abs(Math.round(latitude))) % skies.length]
  return {
    sky,
    celsius: Math.round(
      mean + 0.36 * latitude * wave(day, 200, 365) + 4 * wave(time.hour(), 14, 24),
    ),
    // Rain washes the air.
    fineDust: sky === '小雨' ? 12 : 18 + ((day * 7) % 35),
  }
}
