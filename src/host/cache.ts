/** What the phone keeps for the app so that it loads faster. */
import { addControls, device } from './device'

declare module './device' {
  interface Device {
    /** Bytes of each entry of the app's cache folder. A name that ends in "/" is a folder. */
    cache: Record<string, number>
  }
}

addControls({ cache: { 'pictures/': 21_495_808, 'videos/': 8_912_896, 'web.db': 413_696 } })

export const cacheSize = () => Object.values(device.cache).reduce((sum, size) => sum + size, 0)

/** Names of the entries; a folder's ends in "/". */
export const cacheEntries = () => Object.keys(device.cache)

/** Removes an entry, a folder with all that it holds. Rejects when there is none. */
export async function removeCacheEntry(name: string) {
  if (!(name in device.cache)) throw new Error('文件路径读取失败')
  delete device.cache[name]
}

export async function clearCache() {
  device.cache = {}
}
