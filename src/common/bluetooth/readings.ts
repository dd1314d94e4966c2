/** Readings, where they are kept, and the two rules that decide whether one is. */
import { getStored } from '@/host/storage'
import { timeText } from '../beijing'

export interface BodyIndex {
  fat_name: string
  /** "未知" where there is no value. */
  fat_data: string
  /** The grade; empty for an index that has no norm. */
  fat_state: string
}

export interface ScaleMeasurement {
  /** In the scale's unit: two decimals from a frame, the scale's own from a broadcast. */
  weight: string
  /** The resistance in ohms; 0 when the scale measured none. */
  ResL: number
  fat_data: BodyIndex[]
  /** Seconds since 1970 by the phone's clock. */
  UTC: number
  date: string
  /** Of a broadcast: whether it is final. */
  is_realdata?: boolean
}

export interface ScaleOfflineRecord {
  DeviceNo: string
  UTC: number
  Resis: number
  Weight: string
  MeasureTime: string
}

export const toUTC = (time: number | Date) => Math.floor(Number(time) / 1000)
export const formatTime = (time: number | Date) => timeText(time)
export const format = (seconds: number) => formatTime(seconds * 1000)

/** Not in the future, and less than 60 days old. */
export function isNormalUTC(seconds: number) {
  const age = toUTC(Date.now()) - seconds
  return age >= -1 && age < 60 * 24 * 3600
}

export const db_list_key = () => 'db_list_data' as const
export const db_off_line_key = () => 'db_off_line_data' as const

export const savedReadings = () => getStored(db_list_key()) || []

/** The newest saved reading; zeros while there is none. */
export const getLastMeasureDataItem = () =>
  savedReadings().reduce<Pick<ScaleMeasurement, 'weight' | 'UTC'>>(
    (newest, reading) => (reading.UTC >= newest.UTC ? reading : newest),
    { weight: '0', UTC: 0 },
  )

let _lastDeterminedMeasureWeight: string | undefined
let _lastDeterminedMeasureUTC = 0

/** A scale repeats its final reading for as long as somebody stands on it. */
export function sameAsLastDeterminedMeasureWeight({ weight, UTC }: ScaleMeasurement) {
  const isRepeat = weight === _lastDeterminedMeasureWeight && UTC - _lastDeterminedMeasureUTC < 5
  _lastDeterminedMeasureWeight = weight
  _lastDeterminedMeasureUTC = UTC
  return isRepeat
}

/** Whole numbers, since 64.4 − 61.9 is more than 2.5 in floating point. */
const hundredths = (weight: string) => Math.round(Number(weight) * 100)

/** A weight far from the newest saved one is probably somebody else's. */
export function isNormalRangeWeightChange({ weight }: ScaleMeasurement) {
  const newest = hundredths(getLastMeasureDataItem().weight)
  return !newest || Math.abs(hundredths(weight) - newest) <= 250
}
