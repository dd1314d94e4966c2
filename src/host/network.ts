import { app } from '@/app.config'
import { followClock } from './clock'
import { failAs, Failure, failureIn, ignoreFailure } from './failure'
import { parseJson } from './json'
import { isHeard, isOnline, longest, nextTry, noteAnswer, noteLoss } from './line'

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
  /** It may be sent again: it reads, stores a file under its name, or has a key for the backend. */
  mayRepeat?: boolean
  /** A silent line doesn't end it. It waits for another one, until its time-out. */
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

/** What a gateway says of a service that is away. It tells nothing of the line. */
const isAway = (status: number) => status >= 502 && status <= 504

/**
 * A line may also be silent: it takes what is sent, and brings nothing, or not all of it. So a call
 * that waits long asks a small question. Without an answer to that the line is lost, and the call is
 * given up or, where it is patient, waits for the line. Then it is sent again, if it may be.
 */
function throughSilence<Answer>(
  { isPatient, mayRepeat, data }: Request,
  send: () => Promise<Answer>,
  giveUp: () => void,
) {
  if (isPatient && !mayRepeat) return send()
  let doubt: ReturnType<typeof setTimeout>
  let isOver = false
  const later = new Promise<Answer>((resolve) => {
    const sendAgain = () => void (mayRepeat && send().then(resolve, ignoreFailure))
    const look = () => void (doubt = setTimeout(ask, longest))
    async function ask() {
      const isLost = !(await isHeard())
      if (isOver) return
      if (isLost && !isPatient) return giveUp()
      // A file takes its time.
      if (!isLost) return data instanceof Blob ? look() : sendAgain()
      noteLoss()
      await nextTry(app.timeout)
      if (isOver) return
      sendAgain()
      look()
    }
    look()
  })
  return Promise.race([send(), later]).finally(() => {
    isOver = true
    clearTimeout(doubt)
  })
}

/** Settles with any reply, whatever its status. Fails with `noAnswer` when none arrives. */
export async function request(call: Request): Promise<Reply> {
  const { url, method = 'GET', header, params, data, timeout = app.timeout } = call
  if (!isOnline.value) throw new Failure('noAnswer', 'request:fail', { isUnsent: true })
  const line = new AbortController()
  const giveUp = () => line.abort()
  AbortSignal.timeout(timeout).addEventListener('abort', giveUp)
  /** The line may be lost in the middle of a reply, too. */
  const send = async () => {
    const response = await fetch(withQuery(url, params), {
      method,
      headers: Object.fromEntries(
        Object.entries(header ?? {}).map(([name, value]) => [name, headerValue(value)]),
      ),
      body: method === 'GET' || data === undefined ? undefined : bodyOf(data),
      signal: line.signal,
      cache: 'no-store',
    }).catch(failAs('noAnswer'))
    if (!isAway(response.status)) noteAnswer()
    return { response, text: await response.text().catch(failAs('noAnswer')) }
  }
  try {
    const { response, text } = await throughSilence(call, send, giveUp)
    followClock(response.headers)
    const parsed = parseJson(text)
    return {
      statusCode: response.status,
      header: Object.fromEntries(response.headers),
      data: parsed === undefined ? text : parsed,
    }
  } catch (error) {
    // Also where it breaks off in its middle.
    if (failureIn(error)) noteLoss()
    throw error
  } finally {
    giveUp()
  }
}

const bodyOf = (data: unknown) => (data instanceof Blob ? data : JSON.stringify(data))
