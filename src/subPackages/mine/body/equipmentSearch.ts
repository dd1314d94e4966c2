import { promiseTimeout } from '@vueuse/core'
import { ref } from 'vue'
import { toHexTexts } from '@/common/bluetooth/bytes'
import * as ble from '@/host/bluetooth'
import { ignoreFailure, onFailure, type Failure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { settings } from '@/settings'

const ab2hex = (bytes: Uint8Array) => toHexTexts(bytes).join('')

const whyNotConnected = (failure?: Failure) =>
  failure?.code === ble.bluetoothErrors.timedOut ? '蓝牙连接超时' : String(failure?.code)

/** Finds the device that bears `equipment_name` and listens to it, also after the page has closed. */
export function createEquipmentSearch() {
  const bleDevs = ref<ble.FoundDevice[]>([])
  const showBluetooth = ref(false)
  /** Where the connected device takes commands. */
  let commands: ble.Channel | undefined

  async function initBle() {
    ble.closeAdapter().catch(onFailure(() => console.debug('关闭蓝牙失败')))
    const state = await ble.openAdapter().then(ble.getAdapterState).catch(ignoreFailure)
    if (!state) return toast(ble.findsDevices ? '查看手机蓝牙是否打开' : '浏览器无法搜索体脂秤')
    await search().catch(onFailure(() => console.debug('搜索设备失败')))
  }

  async function search() {
    await ble.startDiscovery()
    bleDevs.value = []
    ble.onBluetooth('devicesFound', (batch) => {
      const wanted = batch.filter(({ name }) => name === settings.equipment_name)
      bleDevs.value.push(...wanted)
      if (wanted.length) showBluetooth.value = true
    })
  }

  async function createBLEConnection({ deviceId }: ble.FoundDevice) {
    await ble.stopDiscovery()
    await ble
      .connect(deviceId)
      .then(() => {
        listen(deviceId).catch(onFailure(() => console.debug('读取设备服务失败')))
        toast('连接成功')
      })
      .catch(onFailure((failure) => toast(whyNotConnected(failure))))
    await ble.stopDiscovery()
  }

  /** Through the device's first service. The waits let a fresh connection settle. */
  async function listen(deviceId: string) {
    await promiseTimeout(1500)
    const [serviceId] = await ble.getServices(deviceId)
    await promiseTimeout(1000)
    const offered = await ble.getCharacteristics(deviceId, serviceId)
    const channelTo = (can: 'notify' | 'write') => {
      const characteristicId = offered.find(({ properties }) => properties[can])?.uuid
      return characteristicId ? { deviceId, serviceId, characteristicId } : undefined
    }
    commands = channelTo('write')
    const values = channelTo('notify')
    if (values) await getReadBLECharacteristicValue(values)
  }

  async function getReadBLECharacteristicValue(channel: ble.Channel) {
    await ble.enableNotifications(channel)
    ble.onBluetooth('value', ({ value }) => console.debug(ab2hex(value)))
  }

  /** Sends a command, given as hex text. */
  async function write(hex: string) {
    const bytes = Uint8Array.from(hex.match(/[\da-f]{2}/gi) ?? [], (pair) => parseInt(pair, 16))
    if (commands)
      await ble
        .writeCharacteristic(commands, bytes)
        .catch(onFailure(() => console.debug('写入设备失败')))
  }

  return { bleDevs, showBluetooth, initBle, createBLEConnection, write }
}
