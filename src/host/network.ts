import { useOnline } from '@vueuse/core'
import { toRef, type Ref } from 'vue'
import { app } from '@/app.config'
import { backing } from './backing'
import { followClock } from './clock'
import { addControls, device } from './device'
import { failAs, Failure } from './failure'
import { parseJson } from './json'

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
  real: useOnline,
})()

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
  const response = await fetch(withQuery(url, params), {
    method,
    headers: Object.fromEntries(
      Object.entries(header ?? {}).map(([name, value]) => [name, headerValue(value)]),
    ),
    body: method === 'GET' || data === undefined ? undefined : bodyOf(data),
    signal: AbortSignal.timeout(timeout),
    cache: 'no-store',
  }).catch(failAs('noAnswer'))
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
