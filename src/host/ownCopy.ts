/**
 * The app's own copy on the phone: from the first visit on it starts, and opens any page, without a
 * network. `ownCopy/worker.ts` stores it and serves it.
 */
import { failAs, failureIn, ignoreFailure } from './failure'
import type { AppFiles } from './ownCopy/appFiles'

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

/** Undefined where a test's browser blocks workers. */
function keepUpToDate(registration: ServiceWorkerRegistration | undefined) {
  if (!registration) return
  // Tells which version runs, so that the files of older ones can go.
  const script = document.querySelector<HTMLScriptElement>('script[src]')!
  registration.active?.postMessage(new URL(script.src).pathname)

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
