/**
 * Bluetooth LE. No browser scans adverts freely, so on both phones it reaches only the virtual
 * devices. Each event has one handler: a new one replaces it.
 */
import { promiseTimeout } from '@vueuse/core'
import { onScopeDispose, watch } from 'vue'
import { settings } from '@/settings'
import { notifying, uuid, writable, type Peripheral } from './bluetooth/peripheral'
import { scales, stepOff, stepOn } from './bluetooth/scales'
import { addControls, device, leavesPhone } from './device'
import { Failure, ignoreFailure } from './failure'

declare module './device' {
  interface Device {
    /** "denied": it is on, but not for this app. */
    bluetooth: 'on' | 'off' | 'denied'
    /** Which scale is switched on beside the phone. */
    scale: keyof typeof scales | 'off'
    /** Only bare feet give a resistance. */
    feet: 'bare' | 'socks'
    /** The device that bears `equipment_name`. */
    equipment: 'near' | 'away'
    /** What comes of an attempt to connect. */
    connecting: 'succeeds' | 'timesOut' | 'fails'
    /** These two are there once a page has used Bluetooth. */
    stepOnScale?: (kg: number) => void
    dropConnections?: () => void
  }
}

/** The virtual devices stand beside the backend in a box alone: nobody else weighs with one. */
export const findsDevices = !settings.baseURL

/** The `code` of a failure. */
export const bluetoothErrors = {
  denied: 10000,
  switchedOff: 10001,
  noDevice: 10002,
  connectionFailed: 10003,
  noService: 10004,
  noCharacteristic: 10005,
  notConnected: 10006,
  timedOut: 10012,
}

export interface FoundDevice {
  deviceId: string
  name: string
  /** The manufacturer data. */
  advertisData: Uint8Array
}

/** A characteristic of a connected device. */
export interface Channel {
  deviceId: string
  serviceId: string
  characteristicId: string
}

export interface Notified {
  characteristicId: string
  value: Uint8Array
}

interface Handlers {
  adapterState: (available: boolean) => void
  devicesFound: (batch: FoundDevice[]) => void
  connectionState: (connected: boolean) => void
  value: (notified: Notified) => void
}

const equipment: Peripheral = {
  deviceId: '5C:C3:07:9E:40:11',
  name: settings.equipment_name,
  advert: () => new Uint8Array(),
  services: { [uuid('FFE0')]: [notifying('FFE1'), writable('FFE2')] },
}

let handlers: Partial<Handlers> = {}
let discovery: ReturnType<typeof setInterval> | undefined
const known = new Map<string, FoundDevice>()
/** The connected devices, each with the characteristics that may notify. */
const connections = new Map<string, Set<string>>()

const isAvailable = () => device.bluetooth === 'on'

function inRange(): Peripheral[] {
  if (!isAvailable()) return []
  const scale = device.scale === 'off' ? [] : [scales[device.scale]]
  return device.equipment === 'near' ? [...scale, equipment] : scale
}

const reach = (id: string) => inRange().find(({ deviceId }) => deviceId === id)

function fail(reason: keyof typeof bluetoothErrors): never {
  throw new Failure('unavailable', `Bluetooth: ${reason}`, { code: bluetoothErrors[reason] })
}

export function onBluetooth<Name extends keyof Handlers>(name: Name, handler: Handlers[Name]) {
  handlers[name] = handler
}

// The adapter

export async function openAdapter() {
  if (!isAvailable()) fail(device.bluetooth === 'off' ? 'switchedOff' : 'denied')
}

/** Lets go of the search, the connections and the handlers, without an event. */
export async function closeAdapter() {
  clearInterval(discovery)
  handlers = {}
  known.clear()
  connections.clear()
  if (device.bluetooth === 'off') fail('switchedOff')
}

/** Ms for which a search or a connection outlives its page: time enough to step on a scale. */
const afterwards = 5 * 60_000
let holders = 0
let release: ReturnType<typeof setTimeout> | undefined

/** For a page that uses Bluetooth: a while after the last of them, the adapter is closed. */
export function useAdapter() {
  holders++
  clearTimeout(release)
  onScopeDispose(() => {
    if (!--holders) release = setTimeout(() => closeAdapter().catch(ignoreFailure), afterwards)
  })
}

export const getAdapterState = async () => ({ available: isAvailable() })

// Finding devices

/** Replaces the search that runs. What is connected doesn't advertise. */
export async function startDiscovery({ allowDuplicates = false, interval = 500 } = {}) {
  await openAdapter()
  clearInterval(discovery)
  const reported = new Set<string>()
  discovery = setInterval(() => {
    const batch = inRange()
      .filter(({ deviceId }) => !connections.has(deviceId))
      .filter(({ deviceId }) => allowDuplicates || !reported.has(deviceId))
      .map(({ deviceId, name, advert }) => ({ deviceId, name, advertisData: advert() }))
    for (const found of batch) {
      reported.add(found.deviceId)
      known.set(found.deviceId, found)
    }
    if (batch.length) handlers.devicesFound?.(batch)
  }, interval)
}

export const stopDiscovery = async () => clearInterval(discovery)

/** Those found since the adapter was last closed. */
export const getKnownDevices = async () => [...known.values()]

// A connection

export async function connect(deviceId: string) {
  const outcome = device.connecting
  await promiseTimeout(outcome === 'timesOut' ? 5000 : 300)
  await openAdapter()
  if (outcome === 'timesOut') fail('timedOut')
  const { services } = reach(deviceId) ?? fail('noDevice')
  if (outcome === 'fails' || !services) fail('connectionFailed')
  if (connections.has(deviceId)) return
  connections.set(deviceId, new Set())
  handlers.connectionState?.(true)
}

const servicesOf = (deviceId: string) =>
  (connections.has(deviceId) && reach(deviceId)?.services) || fail('notConnected')

const characteristicsOf = (deviceId: string, serviceId: string) =>
  servicesOf(deviceId)[serviceId] ?? fail('noService')

function requireThat(channel: Channel, can: 'notify' | 'write') {
  const characteristic = characteristicsOf(channel.deviceId, channel.serviceId).find(
    (one) => one.uuid === channel.characteristicId,
  )
  if (!characteristic?.properties[can]) fail('noCharacteristic')
}

/** Their UUIDs. */
export const getServices = async (deviceId: string) => Object.keys(servicesOf(deviceId))

export const getCharacteristics = async (deviceId: string, serviceId: string) =>
  characteristicsOf(deviceId, serviceId)

export async function enableNotifications(channel: Channel) {
  requireThat(channel, 'notify')
  connections.get(channel.deviceId)?.add(channel.characteristicId)
}

export async function writeCharacteristic(channel: Channel, value: Uint8Array) {
  requireThat(channel, 'write')
  leavesPhone('bluetoothWrite', { characteristicId: channel.characteristicId, value: [...value] })
}

// The world around the phone

function drop(deviceIds: string[]) {
  for (const deviceId of deviceIds) {
    connections.delete(deviceId)
    handlers.connectionState?.(false)
  }
}

function notifyOfScale(characteristicId: string, value: Uint8Array) {
  const isHeard = connections.get(scales.connectable.deviceId)?.has(characteristicId)
  if (isHeard) handlers.value?.({ characteristicId, value })
}

addControls({
  bluetooth: findsDevices ? 'on' : 'denied',
  scale: 'connectable',
  feet: 'bare',
  equipment: 'near',
  connecting: 'succeeds',
  stepOnScale: (kg) => stepOn(kg, device.feet === 'bare', notifyOfScale),
  dropConnections: () => drop([...connections.keys()]),
})

watch(() => device.scale, stepOff, { flush: 'sync' })
watch(inRange, () => drop([...connections.keys()].filter((id) => !reach(id))))
watch(isAvailable, (available) => handlers.adapterState?.(available))
