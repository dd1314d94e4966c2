/**
 * The virtual body-fat scales. They write their bytes by themselves and share no code with the
 * app's parsers, so that a wrong offset on either side shows.
 */
import { notifying, uuid, writable, type Peripheral } from './peripheral'

/** What a scale measures at one moment. */
interface Load {
  kg: number
  ohms: number
  isFinal: boolean
}

const nobody: Load = { kg: 0, ohms: 0, isFinal: false }
let load = nobody

/** One row for each field, so that a message reads like its table. */
const bytes = (...fields: number[][]) => Uint8Array.from(fields.flat())
const blank = (count: number) => Array<number>(count).fill(0)
const littleEndian = (value: number) => [Math.round(value) & 0xff, Math.round(value) >> 8]
const bigEndian = (value: number) => littleEndian(value).reverse()
const octets = (address: string) => address.split(':').map((pair) => parseInt(pair, 16))

/** Kilograms: with one decimal on the connectable scale, with two in a broadcast. */
const configuration = 0x04
const flags = () => (load === nobody ? 0 : configuration | Number(load.isFinal))

const addresses = {
  connectable: 'C8:47:8C:21:5A:01',
  ca20: 'C8:47:8C:21:5A:02',
  c0: 'C8:47:8C:21:5A:03',
}

export const scales = {
  connectable: {
    deviceId: addresses.connectable,
    name: 'Chipsea-BLE',
    advert: () =>
      bytes(
        blank(3),
        [configuration],
        littleEndian(load.kg * 10),
        [0x5a, 0x01, 0x00, 0x1f], // product
        blank(4),
        octets(addresses.connectable).slice(1),
      ),
    services: {
      [uuid('FFF0')]: [],
      [uuid('181B')]: [notifying('2A9C'), notifying('FFF1')],
      [uuid('1805')]: [writable('2A08')],
    },
  },
  ca20: {
    deviceId: addresses.ca20,
    name: '',
    advert: () =>
      bytes(
        [0xca, 0x20, 0],
        [0x5a, 0x02, 0x00, 0x2f], // product
        [0, flags(), 0],
        bigEndian(load.kg * 100),
        bigEndian(load.ohms * 10),
      ),
  },
  c0: {
    deviceId: addresses.c0,
    name: '',
    advert: () =>
      bytes(
        [0xc0, 0],
        bigEndian(load.kg * 100),
        bigEndian(load.ohms * 10),
        [0x5a, 0x03], // product
        [flags()],
        octets(addresses.c0),
      ),
  },
} satisfies Record<string, Peripheral>

/** The connectable scale's frame. It tells the resistance in two halves. */
function frame(now = new Date()) {
  return bytes(
    blank(2),
    littleEndian(now.getFullYear()),
    [now.getMonth() + 1, now.getDate(), now.getHours(), now.getMinutes(), now.getSeconds()],
    littleEndian(load.ohms * 5),
    littleEndian(load.kg * 10),
    littleEndian(load.ohms * 5),
    [configuration],
  )
}

/** The share of the weight at each beat: it swings in, then stands long enough to be heard twice. */
const weighing = [0.6, 0.93, 1.02, 0.99, 1, 1, 1, 1, 1, 1]
const beatMs = 500
const capacity = { least: 5, most: 180 }
let beat: ReturnType<typeof setInterval> | undefined

export function stepOff() {
  clearInterval(beat)
  load = nobody
}

/** Somebody is weighed. Each beat's frame goes to `notify`; the adverts follow by themselves. */
export function stepOn(
  kg: number,
  isBarefoot: boolean,
  notify: (characteristicId: string, value: Uint8Array) => void,
) {
  stepOff()
  if (!(kg >= capacity.least && kg <= capacity.most)) return
  // A heavier body conducts better.
  const ohms = isBarefoot ? Math.round(4600 / Math.sqrt(kg)) : 0
  const shares = [...weighing]
  beat = setInterval(() => {
    const share = shares.shift()
    if (!share) return stepOff()
    const isFinal = share === 1
    load = { kg: kg * share, ohms: isFinal ? ohms : 0, isFinal }
    notify(uuid(isFinal ? '2A9C' : 'FFF1'), frame())
  }, beatMs)
}
