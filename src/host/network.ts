import { ref, toRef, watch, type Ref } from 'vue'
import { app } from '@/app.config'
import { settings } from '@/settings'
import { backing } from './backing'
import { followClock } from './clock'
import { addControls, device } from './device'
import { failAs, Failure, ignoreFailure, onFailure } from './failure'
import { parseJson } from './json'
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

/** Since when there is no answer. */
let lostAt: number | undefined
/** What had no answer, and whether it had none again once the line was back: that isn't to blame. */
const unheard = new Map<string, boolean>()
const followers = new Set<(lostAt: number) => void>()

/** Ms between two small questions after a loss, and for which each may take. */
const [pause, longest] = [2000, 5000]

function lineIsBack() {
  // An answer may still arrive from before the phone went offline.
  if (lostAt === undefined || !isOnline.value) return
  const since = lostAt
  lostAt = undefined
  followers.forEach((follow) => follow(since))
}

function lineIsLost() {
  lostAt ??= performance.now()
}

watch(isOnline, (online) => (online ? lineIsBack() : lineIsLost()), {
  // The app may start without a network.
  immediate: true,
  flush: 'sync',
})

/** A call was answered, or a socket opened. */
export function noteAnswer(url: string) {
  // Where the line came back only for a moment, nobody else may tell that it is there now.
  if (unheard.get(url)) lineIsLost()
  unheard.delete(url)
  lineIsBack()
}

/** A call had no answer, or a socket was lost. */
export function noteLoss(url: string) {
  const isAgain = unheard.has(url) && lostAt === undefined
  unheard.set(url, isAgain)
  if (isAgain || lostAt !== undefined) return
  lineIsLost()
  void askUntilAnswered()
}

/** Nobody should have to tap something to learn that there is a line again. */
async function askUntilAnswered() {
  const backend = new URL('/', new URL(settings.baseURL, location.href))
  const loss = lostAt
  for (;;) {
    await wait(pause)
    if (lostAt !== loss) return
    if (!isOnline.value || appState.value !== 'front') continue
    const signal = AbortSignal.timeout(longest)
    await fetch(backend, { method: 'HEAD', mode: 'no-cors', cache: 'no-store', signal })
      .then(lineIsBack, failAs('noAnswer'))
      .catch(ignoreFailure)
  }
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

export interface Request {
  url: string
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  header?: Record<string, string | number>
  /** The query. Null and undefined values are left out, empty text is sent. */
  params?: object
  /** The body: a blob as it is, anything else as JSON. */
  data?: unknown
  /** Ms until it is given up. */
  timeout?: number
}

export interface Reply {
  statusCode: number
  header: Record<string, string>
  /** Parsed where it is JSON, else text. */
  data: unknown
}

export function withQuery(url: string, params: object = {}) {
  const query = new URLSearchParams()
  for (const [key, value] of Object.entries(params)) {
    if (value !== null && value !== undefined) query.append(key, String(value))
  }
  const text = query.toString()
  return text ? `${url}${url.includes('?') ? '&' : '?'}${text}` : url
}

/** Headers travel in ASCII; a phone's name may not be. */
const headerValue = (value: string | number) =>
  String(value).replace(/[^ -~]+/g, (text) => encodeURIComponent(text))

/** Settles with any reply, whatever its status. Fails with `noAnswer` when none arrives. */
export async function request({
  url,
  method = 'GET',
  header,
  params,
  data,
  timeout = app.timeout,
}: Request): Promise<Reply> {
  if (!isOnline.value) throw new Failure('noAnswer', 'request:fail', { isUnsent: true })
  const answer = fetch(withQuery(url, params), {
    method,
    headers: Object.fromEntries(
      Object.entries(header ?? {}).map(([name, value]) => [name, headerValue(value)]),
    ),
    body: method === 'GET' || data === undefined ? undefined : bodyOf(data),
    signal: AbortSignal.timeout(timeout),
    cache: 'no-store',
  }).catch(failAs('noAnswer'))
  answer.then(
    () => noteAnswer(url),
    onFailure(() => noteLoss(url)),
  )
  const response = await answer
  followClock(response.headers)
  const text = await response.text().catch(failAs('noAnswer'))
  const parsed = parseJson(text)
  return {
    statusCode: response.status,
    header: Object.fromEntries(response.headers),
    data: parsed === undefined ? text : parsed,
  }
}

const bodyOf = (data: unknown) => (data instanceof Blob ? data : JSON.stringify(data))
