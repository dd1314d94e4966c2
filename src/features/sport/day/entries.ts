import type { Numeric } from '@/api/model'
import type { SportFamilyDay } from '@/api/sport'
import { minutesText } from '@/common/durations'

/** What a card of the duration list shows. */
export interface Entry {
  time: Numeric
  mileage: Numeric
  consume: Numeric
}

/** Dashes for what hasn't arrived. */
export const twoDecimals = (figure?: Numeric | null) =>
  figure === undefined ? '--' : (Number(figure) || 0).toFixed(2)

/** 125.25 minutes are "125:15". */
export const durationText = (minutes: Numeric) =>
  minutesText(Math.round((Number(minutes) || 0) * 60))

export const entryOf = <Row extends SportFamilyDay>(row: Row): Row & Entry => ({
  ...row,
  time: durationText(row.sportDuration),
  mileage: twoDecimals(row.sportDistance),
  consume: twoDecimals(row.sportConsume),
})
