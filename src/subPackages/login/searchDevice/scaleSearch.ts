import { promiseTimeout } from '@vueuse/core'
import { ref } from 'vue'
import { converservicetab2hex, weightOf } from '@/common/bluetooth/parse'
import {
  characteristics,
  connectableName,
  getNewCurrentDateArray,
  protoSelect,
  readConnectableAdvert,
  services,
} from '@/common/bluetooth/protocol'
import { ScaleSharedState } from '@/common/bluetooth/state'
import {
  broadcastReceive,
  isSupported,
  LockedData,
  newbroadcastReceive,
} from '@/common/bluetooth/utils'
import * as ble from '@/host/bluetooth'
import { failureIn, ignoreFailure, onFailure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { createScaleHost } from './scaleHost'

const containing = (part: string, uuids: string[]) => uuids.filter((uuid) => uuid.includes(part))

/** Finds a scale and listens to it. Neither ends with the page, but with the adapter. */
export function createScaleSearch() {
  const host = createScaleHost()
  /** The dialog that asks for Bluetooth. */
  const blueShow = ref(false)
  let deviceConnected = false

  async function blueOperation() {
    const failure = await ble.closeAdapter().catch(failureIn)
    if (failure?.code === ble.bluetoothErrors.switchedOff) return showCom()
    await ble.stopDiscovery()
    await promiseTimeout(200)
    await discover().catch(onFailure(() => (blueShow.value = true)))
  }

  /** Waits for Bluetooth to be switched on. */
  function showCom() {
    ble.onBluetooth('adapterState', (available) => {
      if (available) discover().catch(ignoreFailure)
    })
  }

  async function discover() {
    await ble.openAdapter()
    await ble.startDiscovery({ allowDuplicates: true, interval: 2000 })
    blueShow.value = false
    await search().catch(onFailure(() => console.debug('搜索设备失败')))
  }

  async function search() {
    deviceConnected = false
    await ble.startDiscovery({ allowDuplicates: true, interval: 1000 })
    await ble.getKnownDevices()
    ble.onBluetooth('devicesFound', (batch) => {
      if (!deviceConnected) openBlueDeivce(batch)
    })
  }

  /** Of each batch only the first of these kinds that is in it gets heard. */
  const kinds: { fits(found: ble.FoundDevice): boolean; take(found: ble.FoundDevice): void }[] = [
    { fits: ({ name }) => name === connectableName, take: pair },
    {
      fits: ({ advertisData }) => protoSelect(advertisData, 'CA20'),
      take({ deviceId, advertisData }) {
        ScaleSharedState.deviceIdOfLastMeasurement = deviceId
        broadcastReceive(host, advertisData)
      },
    },
    {
      fits: ({ advertisData }) => protoSelect(advertisData, 'C0'),
      take: ({ advertisData }) => newbroadcastReceive(host, advertisData),
    },
  ]

  function openBlueDeivce(batch: ble.FoundDevice[]) {
    const kind = kinds.find(({ fits }) => batch.some(fits))
    if (kind) batch.filter(kind.fits).forEach(kind.take)
  }

  function pair({ deviceId, advertisData }: ble.FoundDevice) {
    const advert = readConnectableAdvert(converservicetab2hex(advertisData))
    if (!advert || !isSupported(advert.productId)) return
    host.setCurrentWeight(weightOf(advert.weight))
    host.Isdetails = true
    host.deviceId = deviceId
    // The scale's next advert brings the next attempt.
    connect(deviceId).catch(ignoreFailure)
  }

  async function connect(deviceId: string) {
    ble.onBluetooth('connectionState', updateConnectivityState)
    await ble.connect(deviceId)
    updateConnectivityState(true)
    await useServices(deviceId).catch(onFailure(() => toast('获取蓝牙服务列表失败')))
  }

  async function useServices(deviceId: string) {
    const offered = await ble.getServices(deviceId)
    if (containing(services.vendor, offered).length) {
      setDeviceDate(deviceId, offered).catch(onFailure(() => console.debug('设置体脂秤时间失败')))
    }
    for (const serviceId of containing(services.bodyComposition, offered)) {
      void LockedData(host, serviceId)
    }
  }

  function updateConnectivityState(connected: boolean) {
    if (!connected) toast('设备连接已断开', 3000)
    host.is_fat = 0
    deviceConnected = connected
  }

  return { host, blueShow, blueOperation, showCom, openBlueDeivce }
}

async function setDeviceDate(deviceId: string, offered: string[]) {
  for (const serviceId of containing(services.currentTime, offered)) {
    const uuids = (await ble.getCharacteristics(deviceId, serviceId)).map(({ uuid }) => uuid)
    for (const characteristicId of containing(characteristics.dateTime, uuids)) {
      const clock = { deviceId, serviceId, characteristicId }
      await ble.writeCharacteristic(clock, getNewCurrentDateArray())
    }
  }
}
