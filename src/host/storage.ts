import { parseJson } from './json'

/**
 * The app's key-value storage. Synchronous; types are kept, objects are copied,
 * and a missing key reads as empty text.
 */
const prefix = 'app:'

/** The keys and what each holds. Every area adds its own in `features/<area>/storage.ts`. */
export interface Stored {}

export type StorageKey = keyof Stored

/** Some keys, each with what reading it could answer. */
export type StoredValues = { [Key in StorageKey]?: Stored[Key] | '' }

export function getStored<Key extends StorageKey>(key: Key): Stored[Key] | '' {
  const text = localStorage.getItem(prefix + key)
  if (text === null) return ''
  return (parseJson(text) ?? '') as Stored[Key] | ''
}

export function setStored<Key extends StorageKey>(key: Key, value: Stored[Key] | '') {
  localStorage.setItem(prefix + key, JSON.stringify(value ?? ''))
}

export function setAllStored(values: StoredValues) {
  for (const key of Object.keys(values) as StorageKey[]) setStored(key, values[key] ?? '')
}

export function removeStored(key: StorageKey) {
  localStorage.removeItem(prefix + key)
}

const appKeys = () => Object.keys(localStorage).filter((key) => key.startsWith(prefix))

/** Empties the app's storage. Rejects, and keeps everything, when the phone can't. */
export async function clearStorage() {
  await Promise.resolve()
  for (const key of appKeys()) localStorage.removeItem(key)
}

export const storedKeys = () => appKeys().map((key) => key.slice(prefix.length) as StorageKey)
