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

/** What a gateway says of a service that is away. It tells nothing of the line. */
const isAway = (status: number) => status >= 502 && status <= 504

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
      const isLost = !(await isHeard())
      if (isLost && !call.isPatient) return giveUp()
      if (isLost) {
        noteLoss()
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
    const response = await throughSilence(call, send, giveUp)
    if (!isAway(response.status)) noteAnswer()
    followClock(response.headers)
    const text = await response.text().catch(failAs('noAnswer'))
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
