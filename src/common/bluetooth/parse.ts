/** From a message to a reading, keeping what the scale says of itself in the shared state. */
import { calculateFat, clearWrongIndex } from './bodyIndices'
import { scaled, toHexTexts, type HexTexts } from './bytes'
import {
  isFinal,
  readC0Advert,
  readCa20Advert,
  readConfiguration,
  readConnectableAdvert,
  readMeasurementFrame,
} from './protocol'
import { formatTime, toUTC, type ScaleMeasurement } from './readings'
import { ScaleSharedState as state } from './state'

export const convertdeviceconfig = (configuration: number) =>
  void Object.assign(state, readConfiguration(configuration, 'frame'))

export const convertBoadcostdeviceconfig = (flags: number) =>
  void Object.assign(state, readConfiguration(flags, 'broadcast'))

/** A C0 advert's flags are those of a CA20 advert. */
export const newconvertBoadcostdeviceconfig = convertBoadcostdeviceconfig

/** The digits of a weight, with the decimals in force. */
export const weightOf = (digits: number) => scaled(digits, state.deviceDecimal)

const kgPerUnit = { Kg: 1, 斤: 0.5, LB: 0.45359237 }

/** Formulas take kilograms, whatever the scale is set to. */
export const inKg = (weight: number) => weight * kgPerUnit[state.deviceUnit]

function indicesOf(weight: number, resistance: number) {
  const { height, age, sex, waistline, hipline } = state.information
  const indices = calculateFat(height, inKg(weight), age, sex, resistance, waistline, hipline)
  return resistance ? indices : clearWrongIndex(indices)
}

/** A connectable scale's advert as hex texts. It sets decimals, unit and device mark. */
export function converservicetab2hex(bytes: Uint8Array) {
  const hex = toHexTexts(bytes)
  const advert = readConnectableAdvert(hex)
  if (advert) {
    convertdeviceconfig(advert.configuration)
    state.deviceIdOfLastMeasurement = advert.deviceMark
  }
  return hex
}

/** A measurement frame. Its time stamp isn't used: a scale's clock may never have been set. */
export function parseData(hex: HexTexts): Omit<ScaleMeasurement, 'UTC' | 'date'> | undefined {
  const frame = readMeasurementFrame(hex)
  if (!frame) return undefined
  // In this order: a frame's own configuration applies only from the next frame on.
  const weight = weightOf(frame.weight)
  convertdeviceconfig(frame.configuration)
  const ResL = Number((frame.firstResistance + frame.secondResistance).toFixed(1))
  return { weight: weight.toFixed(2), ResL, fat_data: indicesOf(weight, ResL) }
}

type Broadcast = Partial<ReturnType<typeof readC0Advert>> & ReturnType<typeof readCa20Advert>

/** Nothing for an advert without flags: nobody stands on that scale. */
function readingIn(
  advert: Broadcast,
  configure: (flags: number) => void,
): ScaleMeasurement | undefined {
  if (!advert?.flags) return undefined
  configure(advert.flags)
  if (advert.deviceMark) state.deviceIdOfLastMeasurement = advert.deviceMark
  const weight = weightOf(advert.weight)
  const now = Date.now()
  return {
    weight: weight.toFixed(state.deviceDecimal),
    ResL: advert.resistance,
    fat_data: indicesOf(weight, advert.resistance),
    is_realdata: isFinal(advert.flags),
    UTC: toUTC(now),
    date: formatTime(now),
  }
}

export const parseBroadCastData = (hex: HexTexts) =>
  readingIn(readCa20Advert(hex), convertBoadcostdeviceconfig)
export const newparseBroadCastData = (hex: HexTexts) =>
  readingIn(readC0Advert(hex), newconvertBoadcostdeviceconfig)
