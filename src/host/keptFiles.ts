import { failAs, Failure, ignoreFailure } from './failure'
import { alone, heldNames, hold } from './tabs'

/** A file that waits on the phone, with a few words on what it is. */
export interface KeptFile<About> {
  about: About
  /** Fails once it was forgotten, also by another tab. */
  read: () => Promise<Blob>
  forget: () => Promise<void>
}

type Words = Record<string, string>

/** A browser may refuse for want of room, or keep nothing at all in a private window. */
const orNothing = <Result>(work: Promise<Result>) =>
  work.catch(failAs('unavailable')).catch(ignoreFailure)

/** Recordings of lessons, and what is on its way into a chat. */
type Shelf = 'kept' | 'chats'

/** A browser has it where it has a microphone: over HTTPS. */
const openShelf = async (name: Shelf) =>
  'caches' in globalThis ? orNothing(caches.open(name)) : undefined

/**
 * A file that came whole has its words in its address's query. One that grew has them in the path,
 * and its parts, in their order, are what stands there under any query.
 */
const addressOf = ({ pathname, search }: URL) => (pathname === '/' ? `/${search}` : pathname)
const aboutIn = (address: string) => Object.fromEntries(new URLSearchParams(address.slice(1)))

function onShelf<About>(shelf: Cache, address: string, about: About): KeptFile<About> {
  const all = { ignoreSearch: !address.includes('?') }
  return {
    about,
    async read() {
      const parts = await shelf.matchAll(address, all)
      if (!parts.length) throw new Failure('unavailable', 'The file is gone')
      return joined(await Promise.all(parts.map((part) => part.blob())))
    },
    forget: async () => void (await orNothing(shelf.delete(address, all))),
  }
}

const joined = (parts: Blob[]) => new Blob(parts, { type: parts[0]?.type })

/** What is said of the files that grow now, in other tabs too. */
export const growingFiles = async <About extends Words>() =>
  [...(await heldNames())].map((name) => aboutIn(name) as Partial<About>)

/** What earlier runs of the app and other tabs have left, the oldest first. */
export async function keptFiles<About extends Words>(on: Shelf): Promise<KeptFile<About>[]> {
  const shelf = await openShelf(on)
  if (!shelf) return []
  // Asked first: what grows no longer is whole by the time that it is found.
  const growing = await heldNames()
  const requests = (await orNothing(shelf.keys())) ?? []
  const addresses = new Set(requests.map(({ url }) => addressOf(new URL(url))))
  return [...addresses]
    .filter((address) => !growing.has(address))
    .map((address) => onShelf(shelf, address, aboutIn(address) as About))
}

export const emptyShelf = async (name: Shelf) =>
  'caches' in globalThis ? orNothing(caches.delete(name)) : undefined

/** The file outlives the app, unless the phone is full. Each needs an `about` of its own. */
export async function keepForLater<About extends Words>(
  on: Shelf,
  file: Blob,
  about: About,
): Promise<KeptFile<About>> {
  return keepAt(await openShelf(on), `/?${new URLSearchParams(about)}`, file, about)
}

async function keepAt<About>(
  shelf: Cache | undefined,
  address: string,
  file: Blob,
  about: About,
): Promise<KeptFile<About>> {
  const isKept = await (shelf && orNothing(shelf.put(address, new Response(file)).then(() => true)))
  if (isKept) return onShelf(shelf!, address, about)
  return { about, read: async () => file, forget: async () => undefined }
}

/**
 * A file that is kept while it is still being made: whatever ends the app, what was appended before
 * outlives it. Other tabs leave it alone until it is whole, or this tab has ended.
 */
export async function growFile<About extends Words>(on: Shelf, about: About) {
  const shelf = await openShelf(on)
  const address = `/${new URLSearchParams(about)}`
  const parts: KeptFile<About>[] = []
  let letGo: (() => void) | undefined
  return {
    /** One after the other. */
    async append(part: Blob) {
      if (shelf) letGo ??= await hold(address)
      parts.push(await keepAt(shelf, `${address}?${parts.length}`, part, about))
    },
    finish(): KeptFile<About> {
      letGo?.()
      return {
        about,
        read: async () => joined(await Promise.all(parts.map((part) => part.read()))),
        forget: async () => shelf && onShelf(shelf, address, about).forget(),
      }
    },
  }
}

/** Works on kept files while no other tab does. */
export const withKeptFiles = (work: () => Promise<void>) => alone('kept', work)
