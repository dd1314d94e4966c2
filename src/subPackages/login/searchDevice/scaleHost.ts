import { bmiOf, calcbodygrade } from '@/common/bluetooth/bodyIndices'
import { inKg } from '@/common/bluetooth/parse'
import {
  db_list_key,
  db_off_line_key,
  getLastMeasureDataItem,
  savedReadings,
  type BodyIndex,
  type ScaleMeasurement,
} from '@/common/bluetooth/readings'
import { ScaleSharedState as state } from '@/common/bluetooth/state'
import type { ScaleHost } from '@/common/bluetooth/utils'
import { getStored, setStored } from '@/host/storage'

const noReading = { temp_weight: '', bmi: '0', gap_weight: '+0', fat_data: [] as BodyIndex[] }

/** What the page holds of the weighing that goes on. It outlives the page, as the connection does. */
export function createScaleHost() {
  const host = {
    ...noReading,
    deviceId: '',
    is_fat: 0 as 0 | 1,
    determined: false as boolean,
    temp_UTC: 0,
    Isdetails: false as boolean,

    get off_line_data() {
      return getStored(db_off_line_key()) || []
    },

    setCurrentWeight(weight: number | string) {
      host.temp_weight = Number(weight).toFixed(state.deviceDecimal)
      host.getBMI(Number(weight))
      host.getGapWeight2(Number(weight) || 0)
    },

    /** Despite its name, `bmi` holds the grade that the BMI earns. */
    getBMI(weight: number) {
      const { height } = state.information
      if (weight > 0 && height > 0) host.bmi = calcbodygrade(bmiOf(inKg(weight), height)).toFixed(1)
    },

    getGapWeight2(weight: number) {
      const newest = getLastMeasureDataItem()
      // Once the reading itself is the newest, its gap to the one before must stay.
      if (newest.UTC === host.temp_UTC || !(Number(newest.weight) > 0)) return
      const decimals = state.deviceDecimal
      const exact = state.starSetting.coefficient * (weight - Number(newest.weight))
      const gap = Number(exact.toFixed(decimals))
      host.gap_weight = (gap > 0 ? '+' : '') + gap.toFixed(decimals)
    },

    updateViewData(_bmi: string, weight: string, fat_data: BodyIndex[]) {
      host.temp_weight = weight
      host.fat_data = fat_data
      host.getBMI(Number(weight))
    },

    saveLastMeasureData() {
      const { temp_weight: weight, fat_data, temp_UTC: UTC } = host
      setStored('db_last_data', { weight, fat_data, UTC })
    },

    saveListData(reading: ScaleMeasurement) {
      setStored(db_list_key(), [...savedReadings(), reading])
    },

    destroy() {
      Object.assign(host, noReading)
    },
  }
  return host satisfies ScaleHost
}
