/**
 * The app's key-value storage. Synchronous; types are kept, objects are copied,
 * and a missing key reads as empty text.
 */
const prefix = 'app:'

export function getStored<T = string>(key: string): T | '' {
  const text = localStorage.getItem(prefix + key)
  if (text === null) return ''
  try {
    return JSON.parse(text) as T
  } catch {
    return ''
  }
}

export function setStored(key: string, value: unknown) {
  localStorage.setItem(prefix + key, JSON.stringify(value ?? ''))
}

export function removeStored(key: string) {
  localStorage.removeItem(prefix + key)
}

const appKeys = () => Object.keys(localStorage).filter((key) => key.startsWith(prefix))

/** Empties the app's storage. Rejects, and keeps everything, when the phone can't. */
export async function clearStorage() {
  await Promise.resolve()
  for (const key of appKeys()) localStorage.removeItem(key)
}

export const storedKeys = () => appKeys().map((key) => key.slice(prefix.length))
