import { Failure } from './failure'

/**
 * What the phone keeps for the app so that it loads faster: bytes by entry, where a name that ends
 * in "/" is a folder. A browser doesn't tell, so every start finds what a few days would leave.
 */
let cache: Record<string, number> = {
  'pictures/': 21_495_808,
  'videos/': 8_912_896,
  'web.db': 413_696,
}

export const cacheSize = () => Object.values(cache).reduce((sum, size) => sum + size, 0)
export const cacheEntries = () => Object.keys(cache)

/** Removes an entry, a folder with all that it holds. Rejects when there is none. */
export async function removeCacheEntry(name: string) {
  if (!(name in cache)) throw new Failure('unavailable', '文件路径读取失败')
  delete cache[name]
}

export async function clearCache() {
  cache = {}
}
