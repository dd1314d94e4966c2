import { ref, toRef, watch, type Ref } from 'vue'
import { settings } from '@/settings'
import { backing } from './backing'
import { freeConnections } from './connections'
import { addControls, device } from './device'
import { failAs, onFailure } from './failure'
import { appState } from './lifecycle'
import { wait } from './wait'

declare module './device' {
  interface Device {
    /** False: nothing that the app sends arrives. */
    online: boolean
  }
}

addControls({ online: true })

/** False: the phone knows that it has no network. */
export const isOnline = backing<() => Readonly<Ref<boolean>>>({
  simulated: () => toRef(() => device.online),
  real() {
    const online = ref(navigator.onLine)
    addEventListener('online', () => (online.value = true))
    addEventListener('offline', () => (online.value = false))
    return online
  },
})()

// Whether the phone is heard. In a lift it goes on saying that it is online, so its calls tell.

/** Since a call had no answer. */
let lostAt: number | undefined
let answeredAt = 0
const followers = new Set<(lostAt: number) => void>()
/** When they were last told. */
let backAt = -Infinity
/** Ms that they then rest. A call may fail on a good line too, and grows that from the one to the other. */
const rests = [2000, 10_000]
let rest = rests[0]
const restLeft = () => Math.max(0, backAt + rest - performance.now())

/** Ms between two small questions after a loss: the first pause, and the longest that it grows to. */
const pauses = [2000, 30_000]
/** Ms for which an answer is awaited before the line is in doubt, and then for the small question. */
export const longest = 5000

function lineIsBack() {
  // An answer may still arrive from before the phone went offline.
  if (lostAt === undefined || !isOnline.value) return
  const silentSince = Math.max(lostAt, answeredAt)
  const [shortest, longestRest] = rests
  const wasCalm = performance.now() - backAt > 2 * longestRest
  rest = wasCalm ? shortest : Math.min(rest * 2, longestRest)
  lostAt = undefined
  backAt = performance.now()
  followers.forEach((follow) => follow(silentSince))
}

function lineIsLost() {
  lostAt ??= performance.now()
}

function followNetwork(online: boolean) {
  if (!online) return lineIsLost()
  backAt = -Infinity
  lineIsBack()
}
// The app may start without a network.
watch(isOnline, followNetwork, { immediate: true, flush: 'sync' })

// Pictures and code that come tell of the line as well.
new PerformanceObserver((loaded) => {
  const files = loaded.getEntries() as PerformanceResourceTiming[]
  if (files.some(({ transferSize }) => transferSize)) answeredAt = performance.now()
}).observe({ type: 'resource' })

/** A call was answered, or a socket opened. */
export function noteAnswer() {
  if (!restLeft()) lineIsBack()
  answeredAt = performance.now()
}

/** A call had no answer, or a socket was lost. */
export function noteLoss() {
  if (lostAt !== undefined) return
  lineIsLost()
  void askUntilAnswered()
}

/** Nobody should have to tap something to learn that there is a line again. */
async function askUntilAnswered() {
  const loss = lostAt
  for (let [pause, longestPause] = pauses; ;) {
    await wait(Math.max(pause, restLeft()))
    if (lostAt !== loss) return
    if (!isOnline.value || appState.value !== 'front') continue
    if (await isHeard()) return lineIsBack()
    pause = Math.min(pause * 2, longestPause)
  }
}

let question: Promise<boolean> | undefined

/** Whether a small question is answered. */
export function isHeard() {
  question ??= askBackend().finally(() => (question = undefined))
  return question
}

async function askBackend(): Promise<boolean> {
  const askedAt = performance.now()
  const backend = new URL('/', new URL(settings.baseURL, location.href))
  const signal = AbortSignal.timeout(longest)
  const isAnswered = await fetch(backend, {
    method: 'HEAD',
    mode: 'no-cors',
    cache: 'no-store',
    signal,
  })
    .then(() => true, failAs('noAnswer'))
    .catch(onFailure(() => false))
  if (isAnswered) return true
  // A slow line that is busy isn't silent: something else was answered meanwhile.
  if (answeredAt > askedAt) return askBackend()
  if (signal.aborted) freeConnections()
  return false
}

/**
 * `run` learns whenever the phone is heard again, and since when it wasn't: it is online once more, or
 * a call was answered after one that wasn't. Answers how to stop that. A page has `onLineBack`.
 */
export function followLine(run: (lostAt: number) => void) {
  followers.add(run)
  return () => void followers.delete(run)
}

/** Until the next try of something: so many ms, or less where the line is back before. */
export const nextTry = (ms: number) =>
  new Promise<void>((resolve) => {
    const stop = followLine(goOn)
    const timer = setTimeout(goOn, ms)
    function goOn() {
      clearTimeout(timer)
      stop()
      resolve()
    }
  })
