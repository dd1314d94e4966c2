/**
 * One endpoint, declared once: its method, its path and the types of both ends.
 * The app calls it as a function; the sandbox answers the same constant.
 */
export interface RequestOptions<Query = object> {
  /** The query of the call. Null and undefined values are left out, empty text is sent. */
  params?: Query
  /** Headers of this call alone. They win over the defaults. */
  header?: Record<string, string | number>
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
}

/** Carries the types of both ends to whoever answers the endpoint. Never set. */
export interface Contract<Query, Body, Reply> {
  readonly contract?: { query: Query; body: Body; reply: Reply }
}

export interface Call extends EndpointInfo, RequestOptions {
  body?: unknown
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

export function post<Body = object, Reply = unknown, Query = object>(
  path: string,
): PostEndpoint<Body, Reply, Query> {
  const info: EndpointInfo = { method: 'POST', path, writes: true }
  const call = (body?: Body, options?: RequestOptions<Query>) =>
    client({ ...options, ...info, body } as Call)
  return Object.assign(call, info) as unknown as PostEndpoint<Body, Reply, Query>
}
