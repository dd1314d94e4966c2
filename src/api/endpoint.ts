/**
 * One endpoint, declared once: its method, its path and the types of both ends.
 * The app calls it as a function; the sandbox answers the same constant.
 */
export interface RequestOptions<Query = object> {
  /** The query of the call. Null and undefined values are left out, empty text is sent. */
  params?: Query
  /**
   * Headers of this call alone. They win over the defaults. A backend at another address refuses
   * any that it doesn't expect: the README lists them.
   */
  header?: Partial<Record<'accessToken' | 'appRole' | 'os' | 'wxMini', string | number>>
  /** By which the backend knows a change again. Without one, each call has its own. */
  key?: string
  custom?: {
    /** Also send the store's user token in the header `token`. */
    auth?: boolean
    /** False: no toast for a refusal. */
    toast?: boolean
    /** With `toast` false: reject instead of leaving the call pending. */
    catch?: boolean
  }
}

export interface EndpointInfo {
  method: 'GET' | 'POST'
  path: string
  /** The call changes something at the backend: it is never cached, prefetched or repeated. */
  writes: boolean
  /** A second call would do it again, or be refused: whoever sends it says how to find out. */
  once?: boolean
}

/** Carries the types of both ends to whoever answers the endpoint. Never set. */
export interface Contract<Query, Body, Reply> {
  readonly contract?: { query: Query; body: Body; reply: Reply }
}

/**
 * No answer is not a refusal: the backend may have done it. So whoever sends what must not happen
 * twice says how its records tell: the reply as it would have been (`true` where it says nothing),
 * or something false while it wasn't done, or no longer stands. That may also be asked some minutes later,
 * once the page has closed.
 */
export interface Once<Reply> {
  whatBecame: () => Promise<([Reply] extends [void] ? true : Reply) | false | undefined>
  /**
   * Another phone may have been faster, or the backend itself. So a refusal asks the records too, and
   * is told only where it wasn't done.
   */
  orByOthers?: boolean
  /** Of a call that does or undoes: which of the two is wanted. Each is a wish of its own. */
  isWanted?: boolean
}

export interface Call extends EndpointInfo, RequestOptions, Partial<Once<unknown>> {
  body?: unknown
  /** Called where the backend has done it before, under the same key, and repeats its answer. */
  onRepeated?: () => void
}

/** The input may be left out where all of its fields may. */
export type GetEndpoint<Query, Reply, Answer = Reply> = EndpointInfo &
  Contract<Query, undefined, Reply> &
  (object extends Query
    ? (options?: RequestOptions<Query>) => Promise<Answer>
    : (options: RequestOptions<Query> & { params: Query }) => Promise<Answer>)

export type PostEndpoint<Body, Reply, Query = object> = EndpointInfo &
  Contract<Query, Body, Reply> &
  (object extends Body
    ? (body?: Body, options?: RequestOptions<Query>) => Promise<Reply>
    : (body: Body, options?: RequestOptions<Query>) => Promise<Reply>)

/** Its second call would spend, begin, end or toggle again. */
export type OnceEndpoint<Body, Reply, Query = object> = EndpointInfo &
  Contract<Query, Body, Reply> &
  ((body: Body, options: RequestOptions<Query> & Once<Reply>) => Promise<Reply>)

export type OnceGetEndpoint<Query, Reply> = EndpointInfo &
  Contract<Query, undefined, Reply> &
  ((
    options: RequestOptions<Query> &
      Once<Reply> &
      (object extends Query ? object : { params: Query }),
  ) => Promise<Reply>)

type Client = (call: Call) => Promise<unknown>

let client: Client = () => Promise.reject(new Error('The backend client is not set up yet'))

/** Set once at start-up. Keeps this catalogue free of anything that a browser has to offer. */
export function setClient(send: Client) {
  client = send
}

/** A read. It answers `false` while the user is being signed out: an expired login. */
export function get<Query = object, Reply = unknown>(
  path: string,
): GetEndpoint<Query, Reply, Reply | false>
/** One of the few GETs that change something: like a POST, it is done or it fails. */
export function get<Query = object, Reply = unknown>(
  path: string,
  options: { writes: true },
): GetEndpoint<Query, Reply>
export function get<Query, Reply>(
  path: string,
  { writes = false } = {},
): GetEndpoint<Query, Reply> {
  const info: EndpointInfo = { method: 'GET', path, writes }
  const call = (options?: RequestOptions<Query>) => client({ ...options, ...info } as Call)
  return Object.assign(call, info) as unknown as GetEndpoint<Query, Reply>
}

/** A GET for what spends, begins, ends, toggles or adds: see `Once`. */
export const getOnce = <Query = object, Reply = unknown>(path: string) =>
  Object.assign(get(path, { writes: true }), { once: true }) as unknown as OnceGetEndpoint<
    Query,
    Reply
  >

/**
 * For what may be sent again without harm: the second time it changes nothing, and isn't refused. One
 * that only `reads` is asked again by itself, like a GET.
 */
export function post<Body = object, Reply = unknown, Query = object>(
  path: string,
  { reads = false } = {},
): PostEndpoint<Body, Reply, Query> {
  const info: EndpointInfo = { method: 'POST', path, writes: !reads }
  const call = (body?: Body, options?: RequestOptions<Query>) =>
    client({ ...options, ...info, body } as Call)
  return Object.assign(call, info) as unknown as PostEndpoint<Body, Reply, Query>
}

/** For what spends, begins, ends, toggles or adds: see `Once`. */
export const postOnce = <Body = object, Reply = unknown, Query = object>(path: string) =>
  Object.assign(post(path), { once: true }) as unknown as OnceEndpoint<Body, Reply, Query>
