import type { Contract, EndpointInfo } from '../src/api/endpoint'
import type { PageResult } from '../src/api/model'
import type { Account } from './world/account/accounts'

/** What a query looks like on its way: text, whatever it was in the app. */
export type Wire<Query> = Query extends unknown
  ? { [Field in keyof Query]: Query[Field] extends string ? Query[Field] : string }
  : never

export interface Incoming<Query = object, Body = unknown> {
  query: Wire<Query>
  body: Body
  /** Who asks, proved by the login token. */
  user: Account
  token: string
  /** It comes from this machine, not over the network. */
  isFromHere: boolean
  /** The address it comes from. */
  machine: string
  header: (name: string) => string | undefined
}

export interface Answer {
  handle: (call: Incoming<never, never>) => unknown
  /** Answered without a login. */
  open: boolean
  /** Answered also while the account is banned. */
  evenBanned: boolean
  /** Asking changes something. */
  writes: boolean
  /** The reply is the whole body instead of the envelope's payload. */
  bare: boolean
}

const answers = new Map<string, Answer>()
/** An endpoint's, whatever its query. */
export const keyOf = (method: string, path: string) => `${method} ${path.split('?')[0]}`

/** Says how the backend answers an endpoint. */
export function answer<Query, Body, Reply>(
  endpoint: EndpointInfo & Contract<Query, Body, Reply>,
  handle: (call: Incoming<Query, Body>) => Reply | Promise<Reply>,
  { open = false, evenBanned = false, bare = false } = {},
) {
  answers.set(keyOf(endpoint.method, endpoint.path), {
    handle: handle as Answer['handle'],
    open,
    evenBanned,
    writes: endpoint.writes,
    bare,
  })
}

export const answerTo = (method: string, path: string) => answers.get(keyOf(method, path))

/** Every endpoint that has an answer. */
export const answered = () =>
  [...answers.keys()].map((key) => key.split(' ') as [method: string, path: string])

/** A refusal that the user reads. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = 400,
  ) {
    super(message)
  }
}

export function refuse(message: string, code?: number): never {
  throw new Refusal(message, code)
}

/** One page of a list. */
export function page<Item>(
  items: Item[],
  { current = '1', size = '10' }: { current?: string | number; size?: string | number },
): PageResult<Item> {
  const length = Math.max(Number(size), 1)
  const start = (Math.max(Number(current), 1) - 1) * length
  return {
    records: items.slice(start, start + length),
    total: items.length,
    pages: Math.ceil(items.length / length),
  }
}
