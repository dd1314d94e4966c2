import { shallowReactive, toRaw } from 'vue'
import { parseJson } from './json'

/**
 * The app's key-value storage. Synchronous; types are kept, objects are copied,
 * and a missing key reads as empty text. A stored value is a living one: whatever is computed from
 * it, in this tab or another, follows every write.
 */
const prefix = 'app:'

/** The keys and what each holds. Every area adds its own in `features/<area>/storage.ts`. */
export interface Stored {}

export type StorageKey = keyof Stored

/** Some keys, each with what reading it could answer. */
export type StoredValues = { [Key in StorageKey]?: Readonly<Stored[Key]> | '' }

/** By its whole name, what was last read of each key, with the text it was read from. */
const read = new Map<string, { text: string; value: unknown }>()

/** What a full phone has no room for, by its whole name. It lasts as long as the app runs. */
const roomless = new Map<string, string>()

// For what must outlast a sign-out, and so has a name without the prefix.

export const keptText = (name: string) => roomless.get(name) ?? localStorage.getItem(name)

export function keepText(name: string, text: string) {
  roomless.delete(name)
  try {
    localStorage.setItem(name, text)
  } catch (error) {
    if (!(error instanceof DOMException)) throw error
    roomless.set(name, text)
  }
}

/** How often each was written, which is what Vue follows. */
const writes = shallowReactive(new Map<string, number>())
const noteWrite = (name: string) => writes.set(name, (toRaw(writes).get(name) ?? 0) + 1)

// Written by another tab. Without a key, it has emptied everything.
addEventListener('storage', ({ key }) => {
  for (const name of key ? [key] : [...read.keys()]) {
    roomless.delete(name)
    noteWrite(name)
  }
})

/** Only another tab's writes: this one knows of its own. */
export const onWrittenElsewhere = (key: StorageKey, run: () => void) =>
  addEventListener('storage', (event) => [prefix + key, null].includes(event.key) && run())

function freeze(value: unknown) {
  if (typeof value !== 'object' || value === null) return value
  Object.values(value).forEach(freeze)
  return Object.freeze(value)
}

/** All readers share the value, so it is frozen: a change is laid over a copy and stored. */
export function getStored<Key extends StorageKey>(key: Key) {
  const name = prefix + key
  writes.get(name)
  const text = keptText(name)
  if (text === null) return ''
  if (read.get(name)?.text !== text) read.set(name, { text, value: freeze(parseJson(text) ?? '') })
  return read.get(name)!.value as Readonly<Stored[Key]> | ''
}

export function setStored<Key extends StorageKey>(key: Key, value: Readonly<Stored[Key]> | '') {
  const name = prefix + key
  const text = JSON.stringify(value ?? '')
  if (text === keptText(name)) return
  keepText(name, text)
  noteWrite(name)
}

export function setAllStored(values: StoredValues) {
  for (const key of Object.keys(values) as StorageKey[]) setStored(key, values[key] ?? '')
}

export function removeStored(key: StorageKey) {
  localStorage.removeItem(prefix + key)
  roomless.delete(prefix + key)
  read.delete(prefix + key)
  noteWrite(prefix + key)
}

export const storedKeys = () =>
  [...new Set([...Object.keys(localStorage), ...roomless.keys()])]
    .filter((key) => key.startsWith(prefix))
    .map((key) => key.slice(prefix.length) as StorageKey)

/** Empties the app's storage. Rejects, and keeps everything, when the phone can't. */
export async function clearStorage() {
  await Promise.resolve()
  storedKeys().forEach(removeStored)
}
