import { failAs, ignoreFailure } from './failure'

/** A file that waits on the phone, with a few words on what it is. */
export interface KeptFile<About> {
  about: About
  read: () => Promise<Blob>
  forget: () => Promise<void>
}

type Words = Record<string, string>

/** A browser has it where it has a microphone: over HTTPS. */
const openShelf = async () =>
  'caches' in globalThis
    ? caches.open('kept').catch(failAs('unavailable')).catch(ignoreFailure)
    : undefined

/** What earlier runs of the app have left, the oldest first. */
export async function keptFiles<About extends Words>(): Promise<KeptFile<About>[]> {
  const shelf = await openShelf()
  const requests = (await shelf?.keys()) ?? []
  return requests.map((request) => ({
    about: Object.fromEntries(new URL(request.url).searchParams) as About,
    read: async () => (await shelf!.match(request))!.blob(),
    forget: async () => void (await shelf!.delete(request)),
  }))
}

/** The file outlives the app, unless the phone is full. Each needs an `about` of its own. */
export async function keepForLater<About extends Words>(
  file: Blob,
  about: About,
): Promise<KeptFile<About>> {
  const shelf = await openShelf()
  const address = `/?${new URLSearchParams(about)}`
  await shelf?.put(address, new Response(file)).catch(failAs('unavailable')).catch(ignoreFailure)
  return {
    about,
    read: async () => file,
    forget: async () => void (await shelf?.delete(address)),
  }
}
