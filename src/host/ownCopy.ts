/**
 * The app's own copy on the phone: from the first visit on it starts, and opens any page, without a
 * network. `ownCopy/worker.ts` stores it and serves it.
 */
import { failAs, Failure, failureIn, ignoreFailure } from './failure'
import type { AppFiles } from './ownCopy/appFiles'
import { request } from './network'
import { wait } from './wait'

/** An app that runs for days also looks for new versions. */
const looksEvery = 3600_000

/** Where the browser takes no worker, its own cache holds the same files, if only for a while. */
async function fetchAhead() {
  const list = await fetch('/app-files.json')
  for (const file of ((await list.json()) as AppFiles).files) {
    const reply = await fetch(file, { priority: 'low' })
    await reply.blob()
  }
}

const register = async () => navigator.serviceWorker.register('/worker.js')

/** The script with which this version starts. */
const ownScript = () =>
  new URL(document.querySelector<HTMLScriptElement>('script[src]')!.src).pathname

/** Undefined where a test's browser blocks workers. */
function keepUpToDate(registration: ServiceWorkerRegistration | undefined) {
  if (!registration) return
  // Tells which version runs, so that the files of older ones can go.
  registration.active?.postMessage(ownScript())

  async function look() {
    // Where storing was given up, this begins again.
    const latest = await register()
    await latest.update()
  }
  setInterval(() => look().catch(failAs('noAnswer')).catch(ignoreFailure), looksEvery)
}

export async function keepCopy() {
  try {
    keepUpToDate(await register().catch(failAs('unavailable')))
  } catch (error) {
    // Without HTTPS there is no worker, and with a certificate that the phone doesn't trust neither.
    if (failureIn(error)) await fetchAhead().catch(failAs('noAnswer'))
  }
}

/** Ms for which the user waits until a newer version is stored. */
const longest = 30_000

async function storeNewer(registration?: ServiceWorkerRegistration) {
  // Some browsers answer only once a version that is on its way already is stored.
  await registration?.update().catch(failAs('noAnswer')).catch(ignoreFailure)
  const next = registration?.installing
  if (!next) return
  await new Promise<void>((settle) =>
    next.addEventListener('statechange', () => {
      if (['activated', 'redundant'].includes(next.state)) settle()
    }),
  )
}

/**
 * Has a newer version ready now, rather than with one of the next starts. Answers whether there is
 * one; fails with `noAnswer` without a line.
 */
export async function fetchNewer(): Promise<boolean> {
  const { statusCode, data } = await request({ url: '/' })
  if (statusCode !== 200) throw new Failure('noAnswer', `No document: ${statusCode}`)
  if (String(data).includes(ownScript())) return false

  const registration = await navigator.serviceWorker?.getRegistration()
  await Promise.race([storeNewer(registration), wait(longest)])
  // Whatever kept it from being stored: the network has it.
  const start = registration && (await caches.match('/'))
  if ((await start?.text())?.includes(ownScript())) await (await caches.open('app')).delete('/')
  return true
}
