import { ref, toRef, watch, type Ref } from 'vue'
import { app } from '@/app.config'
import { settings } from '@/settings'
import { backing } from './backing'
import { followClock } from './clock'
import { freeConnections } from './connections'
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
/** What had no answer, and since when it had none again though the line was back: that isn't to blame. */
const unheard = new Map<string, number>()
const followers = new Set<(lostAt: number) => void>()
/** When they were last told. */
let toldAt = 0

/** Ms between two small questions after a loss, and for which each may take. */
const [pause, longest] = [2000, 5000]

function lineIsBack() {
  // An answer may still arrive from before the phone went offline.
  if (lostAt === undefined || !isOnline.value) return
  const since = lostAt
  lostAt = undefined
  toldAt = performance.now()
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

let answeredAt = 0

/** A call was answered, or a socket opened. */
export function noteAnswer(url: string) {
  answeredAt = performance.now()
  // Where the line came back only for a moment, nobody else may tell that it is there now.
  const lostAgainAt = unheard.get(url) ?? 0
  if (lostAgainAt > toldAt) lostAt ??= lostAgainAt
  unheard.delete(url)
  if (away.has(url)) {
    away.clear()
    // No socket has to open anew for that.
    lostAt ??= 0
  }
  lineIsBack()
}

/** A call had no answer, or a socket was lost. */
export function noteLoss(url: string) {
  const isAgain = unheard.has(url) && lostAt === undefined
  unheard.set(url, isAgain ? performance.now() : 0)
  if (isAgain || lostAt !== undefined) return
  lineIsLost()
  void askUntilAnswered()
}

const canAsk = () => isOnline.value && appState.value === 'front'

/** Nobody should have to tap something to learn that there is a line again. */
async function askUntilAnswered() {
  const loss = lostAt
  for (;;) {
    await wait(pause)
    if (lostAt !== loss) return
    if (!canAsk()) continue
    if (await isHeard()) lineIsBack()
  }
}

let question: Promise<boolean> | undefined

/** Whether a small question is answered. */
function isHeard() {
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

/** What a gateway says of a service that is away, as while that starts anew. */
const isAway = (status: number) => status >= 502 && status <= 504
/** What was asked of such a service. */
const away = new Set<string>()
/** Ms between two tries to reach it. */
const pausesWhileAway = [2000, 4000, 8000, 15_000, 30_000, 30_000, 30_000, 30_000]

async function askWhileAway(read: Request) {
  if (away.has(read.url)) return
  away.add(read.url)
  for (const ms of pausesWhileAway) {
    await wait(ms)
    if (!away.has(read.url)) return
    if (canAsk()) await request(read).catch(ignoreFailure)
  }
  away.delete(read.url)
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
  /** It changes nothing, and may be asked again by itself. */
  reads?: boolean
  /** Only its time-out ends it, however silent the line is: it may arrive all the same. */
  isPatient?: boolean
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

/** The backend gives a call and its repetition one answer. */
const hasKey = ({ header = {} }: Request) => 'Idempotency-Key' in header

/**
 * A line may also be silent: it takes what is sent, and brings nothing. So a call that waits long is
 * given up where a small question isn't answered either. What is patient waits on, and is sent once
 * more as soon as the line is back, as is a read where the silence has just ended.
 */
function throughSilence(call: Request, send: () => Promise<Response>, giveUp: () => void) {
  if (call.isPatient && !hasKey(call)) return send()
  let doubt: ReturnType<typeof setTimeout>
  const second = new Promise<Response>((resolve) => {
    doubt = setTimeout(async () => {
      const isLost = lostAt !== undefined || !(await isHeard())
      if (isLost && !call.isPatient) return giveUp()
      if (isLost) {
        noteLoss(call.url)
        await nextTry(app.timeout)
      }
      if (call.reads || hasKey(call)) send().then(resolve, ignoreFailure)
    }, longest)
  })
  return Promise.race([send(), second]).finally(() => clearTimeout(doubt))
}

/** Settles with any reply, whatever its status. Fails with `noAnswer` when none arrives. */
export async function request(call: Request): Promise<Reply> {
  const { url, method = 'GET', header, params, data, timeout = app.timeout } = call
  if (!isOnline.value) throw new Failure('noAnswer', 'request:fail', { isUnsent: true })
  const line = new AbortController()
  const giveUp = () => line.abort()
  AbortSignal.timeout(timeout).addEventListener('abort', giveUp)
  const send = () =>
    fetch(withQuery(url, params), {
      method,
      headers: Object.fromEntries(
        Object.entries(header ?? {}).map(([name, value]) => [name, headerValue(value)]),
      ),
      body: method === 'GET' || data === undefined ? undefined : bodyOf(data),
      signal: line.signal,
      cache: 'no-store',
    }).catch(failAs('noAnswer'))
  try {
    const answer = throughSilence(call, send, giveUp)
    answer.catch(onFailure(() => noteLoss(url)))
    const response = await answer
    if (!isAway(response.status)) noteAnswer(url)
    else if (call.reads) void askWhileAway(call)
    followClock(response.headers)
    const text = await response.text().catch(failAs('noAnswer'))
    const parsed = parseJson(text)
    return {
      statusCode: response.status,
      header: Object.fromEntries(response.headers),
      data: parsed === undefined ? text : parsed,
    }
  } finally {
    giveUp()
  }
}

const bodyOf = (data: unknown) => (data instanceof Blob ? data : JSON.stringify(data))
