import { failAs, Failure, ignoreFailure } from './failure'

/** A file that waits on the phone, with a few words on what it is. */
export interface KeptFile<About> {
  about: About
  read: () => Promise<Blob>
  forget: () => Promise<void>
}

type Words = Record<string, string>

/** A browser may refuse for want of room, or keep nothing at all in a private window. */
const orNothing = <Result>(work: Promise<Result>) =>
  work.catch(failAs('unavailable')).catch(ignoreFailure)

/** A browser has it where it has a microphone: over HTTPS. */
const openShelf = async () => ('caches' in globalThis ? orNothing(caches.open('kept')) : undefined)

/** What earlier runs of the app have left, the oldest first. */
export async function keptFiles<About extends Words>(): Promise<KeptFile<About>[]> {
  const shelf = await openShelf()
  const requests = shelf && (await orNothing(shelf.keys()))
  return (requests ?? []).map((request) => ({
    about: Object.fromEntries(new URL(request.url).searchParams) as About,
    async read() {
      const reply = await shelf!.match(request)
      if (!reply) throw new Failure('unavailable', 'The browser has dropped a file')
      return reply.blob()
    },
    forget: async () => void (await orNothing(shelf!.delete(request))),
  }))
}

/** The file outlives the app, unless the phone is full. Each needs an `about` of its own. */
export async function keepForLater<About extends Words>(
  file: Blob,
  about: About,
): Promise<KeptFile<About>> {
  const shelf = await openShelf()
  const address = `/?${new URLSearchParams(about)}`
  if (shelf) await orNothing(shelf.put(address, new Response(file)))
  return {
    about,
    read: async () => file,
    forget: async () => void (shelf && (await orNothing(shelf.delete(address)))),
  }
}
