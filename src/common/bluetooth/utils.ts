/**
 * The way of a reading: from the scale to the page that found it, and on to the saved readings or
 * the scale cloud. `protocol.ts` holds the bytes, `parse.ts` makes readings of them.
 */
import { promiseTimeout } from '@vueuse/core'
import {
  enableNotifications,
  getCharacteristics,
  getKnownDevices,
  onBluetooth,
  type Notified,
} from '@/host/bluetooth'
import { ignoreFailure } from '@/host/failure'
import { setStored } from '@/host/storage'
import { toHexTexts, type HexTexts } from './bytes'
import { newparseBroadCastData, parseBroadCastData, parseData, weightOf } from './parse'
import {
  characteristics,
  hasProduct,
  readC0Advert,
  readCa20Advert,
  readTemporaryFrame,
} from './protocol'
import {
  db_off_line_key,
  format,
  isNormalRangeWeightChange,
  sameAsLastDeterminedMeasureWeight,
  toUTC,
  type BodyIndex,
  type ScaleMeasurement,
  type ScaleOfflineRecord,
} from './readings'
import { ScaleCloudClient } from './server-res'
import { ScaleSharedState as state } from './state'

/** The page that found the scale. */
export interface ScaleHost {
  /** Of the connected scale. */
  readonly deviceId: string
  /** The offline rows that wait for their upload, as they are stored now. */
  readonly off_line_data: readonly ScaleOfflineRecord[]
  /** 0 and false while the weight still swings. */
  is_fat: 0 | 1
  determined: boolean
  /** The time of the latest final reading. */
  temp_UTC: number
  /** There is something to show. */
  Isdetails: boolean
  setCurrentWeight(weight: number | string): void
  updateViewData(bmi: string, weight: string, fat_data: BodyIndex[]): void
  saveLastMeasureData(): void
  getGapWeight2(weight: number): void
  saveListData(reading: ScaleMeasurement): void
  /** The reading that it shows has gone to the cloud as somebody else's. */
  destroy(): void
}

export function isSupported(productId: string) {
  const isKnown = hasProduct(productId)
  if (!isKnown) console.debug('不支持产品Id', productId)
  return isKnown
}

export const blueGetDevices = async () => console.debug(await getKnownDevices())

// The connectable scale

/** Subscribes to all that a service of the connected scale notifies. */
export async function LockedData(host: ScaleHost, serviceId: string) {
  await promiseTimeout(1000)
  const { deviceId } = host
  const offered = await getCharacteristics(deviceId, serviceId).catch(ignoreFailure)
  for (const { uuid: characteristicId } of offered ?? []) {
    enableNotifications({ deviceId, serviceId, characteristicId })
      .then(() => onBluetooth('value', (notified) => receive(host, notified)))
      .catch(ignoreFailure)
  }
}

function receive(host: ScaleHost, { characteristicId, value }: Notified) {
  const hex = toHexTexts(value)
  if (characteristicId.includes(characteristics.measurement)) return comfrimInfo(host, hex)
  const frame =
    characteristicId.includes(characteristics.temporaryWeight) && readTemporaryFrame(hex)
  if (frame) showSwinging(host, weightOf(frame.weight))
}

/** A measurement frame, which is always final. */
export function comfrimInfo(host: ScaleHost, hex: HexTexts) {
  const parsed = parseData(hex)
  if (!parsed) return
  const UTC = toUTC(Date.now())
  const reading = { ...parsed, UTC, date: format(UTC) }

  markFinal(host, reading)
  if (isRepeat(reading)) return
  show(host, reading)
  host.getGapWeight2(Number(reading.weight))
  keep(host, reading, { onUploaded: () => host.destroy() })
}

// The broadcast scales

/** A CA20 advert. It names no scale: the host has set the device mark. */
export function broadcastReceive(host: ScaleHost, bytes: Uint8Array) {
  const hex = toHexTexts(bytes)
  const advert = readCa20Advert(hex)
  if (advert && isSupported(advert.productId)) hear(host, parseBroadCastData(hex))
}

/** A C0 advert. The cloud is told whose scale that is. */
export function newbroadcastReceive(host: ScaleHost, bytes: Uint8Array) {
  const hex = toHexTexts(bytes)
  const advert = readC0Advert(hex)
  if (!advert || !isSupported(advert.productId)) return
  const relate = () =>
    ScaleCloudClient.addRelateDevice(advert.deviceMark, {
      success: () => console.debug('连接设备关联成功'),
      fail: () => console.debug('连接设备关联失败'),
    })
  hear(host, newparseBroadCastData(hex), { onSaved: relate, onUploaded: relate })
}

function hear(host: ScaleHost, reading: ScaleMeasurement | undefined, next: NextSteps = {}) {
  if (!reading) return
  if (!reading.is_realdata) {
    host.Isdetails = true
    return showSwinging(host, reading.weight)
  }
  markFinal(host, reading)
  show(host, reading)
  if (isRepeat(reading)) return
  host.Isdetails = true
  keep(host, reading, next)
  host.getGapWeight2(Number(reading.weight))
}

// What all scales share

function showSwinging(host: ScaleHost, weight: number | string) {
  host.setCurrentWeight(weight)
  host.is_fat = 0
  host.determined = false
}

function markFinal(host: ScaleHost, { UTC }: ScaleMeasurement) {
  host.is_fat = 1
  host.determined = true
  host.temp_UTC = UTC
}

function show(host: ScaleHost, { weight, fat_data }: ScaleMeasurement) {
  host.updateViewData('', weight, fat_data)
  host.saveLastMeasureData()
}

function isRepeat(reading: ScaleMeasurement) {
  const isSame = sameAsLastDeterminedMeasureWeight(reading)
  if (isSame) console.debug('重复数据，不保存')
  return isSame
}

interface NextSteps {
  onSaved?: () => void
  onUploaded?: () => void
}

function keep(host: ScaleHost, reading: ScaleMeasurement, { onSaved, onUploaded }: NextSteps) {
  if (isNormalRangeWeightChange(reading)) {
    host.saveListData(reading)
    onSaved?.()
  } else if (reading.ResL) upload(host, reading, onUploaded)
  else console.debug('体重相差过大且没有阻抗，不保存')
}

/** The row is stored first, and only its own upload takes it away. */
function upload(host: ScaleHost, { UTC, ResL, weight }: ScaleMeasurement, onUploaded?: () => void) {
  const row: ScaleOfflineRecord = {
    DeviceNo: state.deviceIdOfLastMeasurement,
    UTC,
    Resis: ResL,
    Weight: weight,
    MeasureTime: format(UTC),
  }
  const isOther = (other: ScaleOfflineRecord) => other.UTC !== UTC || other.Weight !== weight

  setStored(db_off_line_key(), [...host.off_line_data, row])
  ScaleCloudClient.addOfflineData([row], {
    success() {
      onUploaded?.()
      setStored(db_off_line_key(), host.off_line_data.filter(isOther))
    },
    fail: () => console.debug('离线数据上传失败，已留在本机'),
  })
}
