// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { male } from '@/api/model'
import { toHexTexts } from '@/common/bluetooth/bytes'
import { savedReadings } from '@/common/bluetooth/readings'
import { ScaleCloudClient } from '@/common/bluetooth/server-res'
import { ScaleSharedState as state } from '@/common/bluetooth/state'
import { comfrimInfo } from '@/common/bluetooth/utils'
import { closeAdapter } from '@/host/bluetooth'
import { device } from '@/host/device'
import { notices } from '@/host/overlays'
import { clearStorage, setStored } from '@/host/storage'
import { createScaleSearch } from './scaleSearch'

vi.useFakeTimers()
vi.spyOn(console, 'debug').mockImplementation(() => undefined)
const uploads = vi.spyOn(ScaleCloudClient, 'addOfflineData')
const relations = vi.spyOn(ScaleCloudClient, 'addRelateDevice')

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)
const saved = () => savedReadings().map(({ weight }) => weight)
let search: ReturnType<typeof createScaleSearch>

beforeEach(async () => {
  Object.assign(device, { bluetooth: 'on', scale: 'connectable', connecting: 'succeeds', log: [] })
  await closeAdapter()
  await clearStorage()
  await pass(10)
  vi.clearAllMocks()
  setStored('userInfo', { height: 175, sex: male })
  search = createScaleSearch()
})

describe('with the scales beside the phone', () => {
  async function start() {
    void search.blueOperation()
    await pass(3)
  }
  async function weigh(kg: number) {
    device.stepOnScale!(kg)
    await pass(12)
  }

  it.each([
    ['connectable', '47:8C:21:5A:01', 0],
    ['ca20', 'C8:47:8C:21:5A:02', 0],
    ['c0', 'C8:47:8C:21:5A:03', 1],
  ] as const)('saves one reading of a weighing on the %s scale', async (scale, mark, related) => {
    device.scale = scale
    await start()
    await weigh(65.4)
    expect(savedReadings()).toMatchObject([{ weight: '65.40', ResL: 569 }])
    expect(search.host).toMatchObject({ determined: true, is_fat: 1, bmi: '94.5' })
    expect(state.deviceIdOfLastMeasurement).toBe(mark)
    expect(relations).toHaveBeenCalledTimes(related)
  })

  it('tries again after a time-out and a disconnect, and sets the clock each time', async () => {
    device.connecting = 'timesOut'
    await start()
    await weigh(65)
    expect(saved()).toEqual([])

    device.connecting = 'succeeds'
    await pass(3)
    device.dropConnections!()
    expect(notices.toast).toBe('设备连接已断开')
    await pass(3)
    await weigh(66)
    expect(saved()).toEqual(['66.00'])
    const clock = { detail: { characteristicId: expect.stringContaining('2A08') } }
    expect(device.log).toMatchObject([clock, clock])
  })
})

const bytes = (text: string) => Uint8Array.from(text.split(' '), (pair) => parseInt(pair, 16))
const found = (message: string, name = '') => ({
  deviceId: 'X',
  name,
  advertisData: bytes(message),
})
const connectable = (configuration: string, weight: string, product = '5a 01 00 1f') =>
  found(`0 0 0 ${configuration} ${weight} ${product} 0 0 0 0 1 2 3 4 5`, 'Chipsea-BLE')
const ca20 = (flags: string, product = '5a 02 00 2f') =>
  found(`ca 20 0 ${product} 0 ${flags} 0 02 8d 13 88`)
const c0 = found('c0 0 02 bc 13 88 5a 03 01 1 2 3 4 5 6')

describe('a batch of adverts', () => {
  const cutShort = found('ca 20 0 5a 02 00 2f 0 01 0 02 8d 13')

  it.each([
    ['a connectable scale before all', [ca20('01'), connectable('04', '8e 02')], '65.4', []],
    ['CA20 before C0', [c0, ca20('01')], '65.3', ['65.3']],
    ['a weight that swings, without saving it', [ca20('12')], '653', []],
    ['no scale without flags', [ca20('00')], '', []],
    ['no unknown product', [ca20('01', '1 2 3 4')], '', []],
    ['no advert that is too short', [cutShort, found('0 0 0 04', 'Chipsea-BLE')], '', []],
  ])('hears %s', (_, batch, shown, kept) => {
    search.openBlueDeivce(batch)
    expect(search.host.temp_weight).toBe(shown)
    expect(saved()).toEqual(kept)
  })

  it('takes the unit of an unknown product only from a connectable scale', () => {
    search.openBlueDeivce([connectable('0a', '8e 02', '1 2 3 4')])
    search.openBlueDeivce([ca20('15', '1 2 3 4')])
    expect(state).toMatchObject({ deviceDecimal: 0, deviceUnit: '斤' })
    expect(search.host.deviceId).toBe('')
  })
})

describe('a measurement frame', () => {
  /** Each half of the resistance is 256 ohms, unless there is none. */
  function measure(digits: number, { configuration = 0, barefoot = true } = {}) {
    const frame = new DataView(new ArrayBuffer(16))
    frame.setUint16(11, digits, true)
    for (const at of barefoot ? [9, 13] : []) frame.setUint16(at, 2560, true)
    frame.setUint8(15, configuration)
    comfrimInfo(search.host, toHexTexts(new Uint8Array(frame.buffer)))
  }
  beforeEach(() => void Object.assign(state, { deviceDecimal: 2, deviceUnit: 'Kg' }))

  it('applies its configuration from the next frame on', () => {
    measure(6530, { configuration: 0x04 })
    measure(654)
    expect(saved()).toEqual(['65.30', '65.40'])
  })

  it('keeps the weight in the scale’s unit, and works out the BMI in kilograms', () => {
    measure(13080, { configuration: 0x08, barefoot: false })
    expect(savedReadings()).toMatchObject([
      { weight: '130.80', fat_data: [{ fat_data: '65.40' }, { fat_data: '21.4' }, {}] },
    ])
  })

  it.each([
    [[4], 1],
    [[5], 2],
    [[4, 4, 4], 1],
  ])('repeated after %j s is saved %i times', async (pauses, times) => {
    measure(6530)
    for (const seconds of pauses) {
      await pass(seconds)
      measure(6530)
    }
    expect(saved()).toHaveLength(times)
  })

  it.each([
    [6440, true, ['61.90', '64.40'], [], '+2.50'],
    [6441, true, ['61.90'], ['64.41'], '+2.51'],
    [5939, true, ['61.90'], ['59.39'], '-2.51'],
    [6441, false, ['61.90'], [], '+2.51'],
    [6190, true, ['61.90', '61.90'], [], '0.00'],
  ])('of %i after 61.90, barefoot: %s', async (digits, barefoot, kept, offline, gap) => {
    measure(6190)
    await pass(6)
    measure(digits, { barefoot })
    await pass(1)
    expect(saved()).toEqual(kept)
    expect(search.host.off_line_data.map(({ Weight }) => Weight)).toEqual(offline)
    expect(search.host.gap_weight).toBe(gap)
  })

  it('out of range is stored before its upload, which takes away no other row', () => {
    uploads.mockImplementationOnce(() => undefined).mockImplementationOnce(() => undefined)
    for (const digits of [6000, 7000, 8000]) measure(digits)
    expect(search.host.off_line_data).toHaveLength(2)

    const [rows, options] = uploads.mock.calls[1]
    expect(rows).toMatchObject([{ Weight: '80.00', Resis: 512 }])
    options!.success!({ statusCode: 200, header: {}, data: {} })
    expect(search.host.off_line_data).toMatchObject([{ Weight: '70.00' }])
  })
})
