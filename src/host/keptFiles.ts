import { failAs, Failure, ignoreFailure } from './failure'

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

const onShelf = <About>(shelf: Cache, address: string, about: About): KeptFile<About> => ({
  about,
  async read() {
    const reply = await shelf.match(address)
    if (!reply) throw new Failure('unavailable', 'The file is gone')
    return reply.blob()
  },
  forget: async () => void (await orNothing(shelf.delete(address))),
})

/** What earlier runs of the app and other tabs have left, the oldest first. */
export async function keptFiles<About extends Words>(on: Shelf): Promise<KeptFile<About>[]> {
  const shelf = await openShelf(on)
  const requests = shelf && (await orNothing(shelf.keys()))
  return (requests ?? []).map(({ url }) =>
    onShelf(shelf!, url, Object.fromEntries(new URL(url).searchParams) as About),
  )
}

export const emptyShelf = async (name: Shelf) =>
  'caches' in globalThis ? orNothing(caches.delete(name)) : undefined

/** The file outlives the app, unless the phone is full. Each needs an `about` of its own. */
export async function keepForLater<About extends Words>(
  on: Shelf,
  file: Blob,
  about: About,
): Promise<KeptFile<About>> {
  const shelf = await openShelf(on)
  const address = `/?${new URLSearchParams(about)}`
  const isKept = await (shelf && orNothing(shelf.put(address, new Response(file)).then(() => true)))
  if (isKept) return onShelf(shelf!, address, about)
  return { about, read: async () => file, forget: async () => undefined }
}

/** Works on kept files while no other tab does. */
export const withKeptFiles = (work: () => Promise<void>): Promise<void> =>
  // Where nothing is kept, there is no lock either.
  navigator.locks ? navigator.locks.request('kept', work) : work()
