import { expect, it } from 'vitest'
import {
  getNewCurrentDateArray,
  readC0Advert,
  readCa20Advert,
  readConfiguration,
  readConnectableAdvert,
  readMeasurementFrame,
  readTemporaryFrame,
} from './protocol'

// "ee" stands where nothing may be read.
it.each([
  [
    'a connectable advert',
    readConnectableAdvert,
    'ee ee ee 04 8e 02 5a 01 00 1f ee ee ee ee 47 8c 21 5a 01',
    { configuration: 4, weight: 654, productId: '5A01001F', deviceMark: '47:8C:21:5A:01' },
  ],
  [
    'a measurement frame',
    readMeasurementFrame,
    'ee ee e8 07 09 0f 08 0a 21 c5 09 8d 02 2a 0a 0c',
    {
      ...{ year: 2024, month: 9, day: 15, hour: 8, minute: 10, second: 33 },
      ...{ firstResistance: 250.1, weight: 653, secondResistance: 260.2, configuration: 12 },
    },
  ],
  ['a temporary frame', readTemporaryFrame, `${'ee '.repeat(11)}8d 02`, { weight: 653 }],
  [
    'a CA20 advert',
    readCa20Advert,
    'ca 20 ee 5a 02 00 2f ee 0d ee 19 82 13 8d',
    { productId: '5A02002F', flags: 13, weight: 6530, resistance: 500.5 },
  ],
  [
    'a C0 advert',
    readC0Advert,
    'c0 ee 02 8d 13 8d 5a 03 01 c8 47 8c 21 5a 0b',
    {
      weight: 653,
      resistance: 500.5,
      productId: '5A03',
      flags: 1,
      deviceMark: 'C8:47:8C:21:5A:0B',
    },
  ],
])('reads %s, and nothing from one that is a byte short', (_, read, message, fields) => {
  const hex = message.split(' ')
  expect(read(hex)).toEqual(fields)
  expect(read([...hex, 'ee'])).toEqual(fields)
  expect(read(hex.slice(0, -1))).toBeUndefined()
})

it.each([
  [0x00, 2, 1, 'Kg'],
  [0x03, 0, 0, 'Kg'],
  [0x04, 1, 2, 'Kg'],
  [0x0d, 1, 2, '斤'],
  [0x12, 0, 0, 'LB'],
  [0x1e, 1, 2, '斤'],
])(
  'bits %i: %i decimals in a frame, %i in a broadcast, %s',
  (bits, frame, broadcast, deviceUnit) => {
    expect(readConfiguration(bits, 'frame')).toEqual({ deviceDecimal: frame, deviceUnit })
    expect(readConfiguration(bits, 'broadcast')).toEqual({ deviceDecimal: broadcast, deviceUnit })
  },
)

it('writes the clock with the year’s low byte first and January as 1', () => {
  const bytes = getNewCurrentDateArray(new Date(2024, 0, 15, 8, 10, 33))
  expect([...bytes]).toEqual([0xe8, 0x07, 1, 15, 8, 10, 33])
})
