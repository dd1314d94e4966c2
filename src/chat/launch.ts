import { watch } from 'vue'
import { stack } from '@/host/pages'
import { settings } from '@/settings'
import { initIm } from './connect'

/** At the app's launch. The first page comes before the chats' code. */
export function startChats() {
  const firstPageStands = () => stack().length > 0
  watch(firstPageStands, () => void start(), { once: true })
}

async function start() {
  const { create } = await import('./common')
  create({ appKey: settings.imAppKey, kickReconnectDevice: false })
  await enterRooms()
}

/** After a login, once its reply is stored. */
export function openChats() {
  initIm()
  void enterRooms()
}

const enterRooms = async () => (await import('./globalTimLogin')).loginTim()
