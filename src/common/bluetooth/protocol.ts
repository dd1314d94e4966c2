/**
 * What the scales say, byte by byte. Nothing here has state. A weight comes as bare digits: where
 * its point stands is told by a configuration byte, not always the one in the same message.
 */
import { address, bigEndian, byte, digits, layout, littleEndian, toHexTexts } from './bytes'

// The connectable scale: found by its name, it notifies its readings once it is connected.

export const connectableName = 'Chipsea-BLE'

/** A part of each UUID. */
export const services = { vendor: 'FFF0', bodyComposition: '181B', currentTime: '1805' }
export const characteristics = { measurement: '2A9C', temporaryWeight: 'FFF1', dateTime: '2A08' }

// prettier-ignore
export const readConnectableAdvert = layout({
  configuration: byte(3),
  weight:        littleEndian(4),
  productId:     digits(6, 9),
  deviceMark:    address(14, 18),
})

// prettier-ignore
export const readMeasurementFrame = layout({
  year:             littleEndian(2),
  month:            byte(4),
  day:              byte(5),
  hour:             byte(6),
  minute:           byte(7),
  second:           byte(8),
  firstResistance:  littleEndian(9, { decimals: 1 }),
  weight:           littleEndian(11),
  secondResistance: littleEndian(13, { decimals: 1 }),
  configuration:    byte(15),
})

export const readTemporaryFrame = layout({ weight: littleEndian(11) })

/** The value that sets the scale's clock: Bluetooth's Date Time, in local time. */
/* eslint-disable no-restricted-syntax -- the scale shows the time of the room in which it stands */
// prettier-ignore
export const getNewCurrentDateArray = (now = new Date()) => Uint8Array.of(
  now.getFullYear() & 0xff, now.getFullYear() >> 8, now.getMonth() + 1, now.getDate(),
  now.getHours(), now.getMinutes(), now.getSeconds(),
)
/* eslint-enable no-restricted-syntax */

// The broadcast scales: never connected, they are told apart by how their adverts begin.

export const protoSelect = (advert: Uint8Array, prefix: 'CA20' | 'C0') =>
  toHexTexts(advert).join('').toUpperCase().startsWith(prefix)

// prettier-ignore
export const readCa20Advert = layout({
  productId:  digits(3, 6),
  flags:      byte(8),
  weight:     bigEndian(10),
  resistance: bigEndian(12, { decimals: 1 }),
})

// prettier-ignore
export const readC0Advert = layout({
  weight:     bigEndian(2),
  resistance: bigEndian(4, { decimals: 1 }),
  productId:  digits(6, 7),
  flags:      byte(8),
  deviceMark: address(9, 14),
})

// The bits of a configuration byte and of a broadcast's flags. The first row that fits holds.

const otherwise = 0x00

const decimalBits = [
  { bit: 0x04, frame: 1, broadcast: 2 },
  { bit: 0x02, frame: 0, broadcast: 0 },
  { bit: otherwise, frame: 2, broadcast: 1 },
] as const

const unitBits = [
  { bit: 0x08, unit: '斤' },
  { bit: 0x10, unit: 'LB' },
  { bit: otherwise, unit: 'Kg' },
] as const

const rowFor = <Row extends { bit: number }>(bits: number, rows: readonly Row[]) =>
  rows.find(({ bit }) => (bits & bit) === bit)!

export const readConfiguration = (bits: number, column: 'frame' | 'broadcast') => ({
  deviceDecimal: rowFor(bits, decimalBits)[column],
  deviceUnit: rowFor(bits, unitBits).unit,
})

export type Configuration = ReturnType<typeof readConfiguration>

export const isFinal = (flags: number) => (flags & 0x01) !== 0

/** The scales that the app supports: connectable, CA20, C0. */
const products = ['5A01001F', '5A02002F', '5A03']

export const hasProduct = (productId: string) => products.includes(productId)
