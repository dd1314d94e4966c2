import { reactive, watch } from 'vue'
import { isRealPhone } from './backing'
import { parseJson } from './json'

/**
 * The world around the simulated phone, as plain data and small functions: a person plays it
 * from `device.html`, a test through `window.device`. Each facility of the phone adds its own
 * fields with `addControls` and declares them here by merging:
 * `declare module './device' { interface Device { steps: number } }`
 *
 * On a real phone nobody can reach it: it only holds the defaults of the stand-ins.
 */
export interface Device {
  /** Readable at any time, and kept over restarts like all plain values here. */
  platform: 'android' | 'ios'
  brand: string
  model: 'phone' | 'iPad'
  /** Android's API level. From 33 on, the album's permission has another name. */
  apiLevel: number
  /** What left the phone: calls dialled, shares, saved pictures … */
  log: DeviceLogEntry[]
}

export interface DeviceLogEntry {
  what: string
  detail: unknown
  at: number
}

declare global {
  interface Window {
    device: Device
  }
}

const storageKey = 'device'

function savedValues(): Partial<Device> {
  return parseJson(localStorage.getItem(storageKey) ?? '') ?? {}
}

/** Values chosen before the facility that reads them was loaded win over its defaults. */
const saved = isRealPhone ? {} : savedValues()

export const device = reactive({
  platform: 'android',
  brand: 'Sorvek Phone',
  model: 'phone',
  apiLevel: 34,
  ...saved,
  log: [],
}) as Device

export function addControls<Added extends Partial<Device>>(controls: Added) {
  for (const key of Object.keys(controls) as (keyof Device)[]) {
    const isFunction = typeof controls[key] === 'function'
    if (isFunction || !(key in device)) Object.assign(device, { [key]: controls[key] })
  }
}

/** Notes what leaves the phone, where a person or a test can read it. */
export function leavesPhone(what: string, detail: unknown) {
  if (isRealPhone) return
  device.log.push({ what, detail, at: Date.now() })
  if (device.log.length > 200) device.log.shift()
}

function plainValues() {
  const entries = Object.entries(device).filter(
    ([key, value]) => key !== 'log' && typeof value !== 'function',
  )
  return JSON.stringify(Object.fromEntries(entries))
}

if (!isRealPhone) {
  window.device = device
  watch(plainValues, (values) => localStorage.setItem(storageKey, values))
}
