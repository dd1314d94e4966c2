/** Measurements and profiles, between the scale cloud's names and the app's. */
import { unknown } from './bodyIndices'
import {
  indexKeys,
  measureIndicesDict,
  measureIndicesDictR,
  type IndexKey,
  type MeasureIndexEntry,
} from './measureIndices'
import { ScaleSharedState } from './state'

type Value = string | number

/** The cloud reads some bodies as a JSON string whose content is JSON. */
export const doubledJson = (value: unknown) => JSON.stringify(JSON.stringify(value))

export type CloudMeasureRecord = Partial<Record<IndexKey | `${IndexKey}Grade`, Value>> & {
  ID?: Value
  MeasureTime: string
  UTC: number
  DeviceNo: string
}

interface IndexValue {
  fat_name: string
  fat_data?: Value
  fat_state?: Value
}

export type MeasureIndexRow = IndexValue & Omit<MeasureIndexEntry, 'name'>

/** What the cloud keeps of a measurement. Its weight travels as one of the indices. */
export interface SentMeasurement {
  fat_data: IndexValue[]
  date: string
  UTC: number
  DeviceNo?: string
}

const isZero = (value?: Value) => value === 0 || (typeof value === 'string' && Number(value) === 0)

export const toLocalMeasureInfo = (record: CloudMeasureRecord) => ({
  id: record.ID,
  weight: record.NormBMI,
  date: record.MeasureTime.slice(0, 16),
  UTC: record.UTC,
  fat_data: indexKeys.map((key): MeasureIndexRow => {
    const { name, ...entry } = measureIndicesDict[key]
    const fat_data = isZero(record[key]) ? '--' : record[key]
    return { fat_name: name, fat_data, ...entry, fat_state: record[`${key}Grade`] }
  }),
})

export function toServerMeasureInfo(measurement: SentMeasurement) {
  const record: CloudMeasureRecord = {
    UTC: measurement.UTC,
    MeasureTime: measurement.date,
    DeviceNo: measurement.DeviceNo || ScaleSharedState.deviceIdOfLastMeasurement,
  }
  for (const { fat_name, fat_data, fat_state } of measurement.fat_data) {
    const key = measureIndicesDictR[fat_name]
    if (!key) continue
    record[key] = fat_data === unknown ? '0' : fat_data
    record[`${key}Grade`] = fat_state
  }
  return record
}

/** `local` is sent, as `cloud`, only with a girth under `needs`; it comes back as `received`. */
const profileFields = [
  { local: 'date', cloud: 'Birthday', received: 'birthday' },
  { local: 'sex', cloud: 'Sex' },
  { local: 'age', cloud: 'Age' },
  { local: 'height', cloud: 'Height' },
  { local: 'heightIndex', cloud: 'HeightIndex' },
  { local: 'sexIndex', cloud: 'SexIndex' },
  { local: 'phone', cloud: 'phone' },
  { local: 'waistline', cloud: 'Waist', needs: 'waistline' },
  { local: 'waistlineIndex', cloud: 'WaistlineIndex', needs: 'waistline' },
  { local: 'hipline', cloud: 'Hips', needs: 'hipline' },
  { local: 'hiplineIndex', cloud: 'HiplineIndex', needs: 'hipline' },
] as const

type ProfileField = (typeof profileFields)[number]
export type ScaleUserInfo = Partial<Record<ProfileField['local'] | 'birthday', Value | null>>
export type CloudUserInfo = Partial<Record<ProfileField['cloud'], Value | null>>

const present = (fields: [string, unknown][]) =>
  Object.fromEntries(fields.filter(([, value]) => value !== null && value !== undefined))

export function toServerUserInfo(profile: ScaleUserInfo) {
  const sent = profileFields.filter((field) => !('needs' in field) || Number(profile[field.needs]))
  return doubledJson(present(sent.map(({ local, cloud }) => [cloud, profile[local]])))
}

export const toLocalUserInfo = (profile: CloudUserInfo) =>
  present(
    profileFields.map((field) => [
      'received' in field ? field.received : field.local,
      profile[field.cloud],
    ]),
  ) as ScaleUserInfo

/** One field for each box of the code: `code_1`, `code_2` … */
export const toLocalProtectionCoce = (code?: string | null) =>
  Object.fromEntries([...(code || '    ')].map((sign, index) => [`code_${index + 1}`, sign]))
