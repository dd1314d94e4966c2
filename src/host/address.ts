import { pages, type PageConfig, type Route } from '@/app.config'

/** What an address carries to its page, always as text. */
export type Query = Record<string, string | undefined>

/** A page's address: "/" + route, and its query, each value encoded once, records as JSON. */
export function buildRoute(route: Route, query: object = {}): string {
  const values = Object.entries(query)
    .filter(([, value]) => value !== null && value !== undefined)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(textOf(value))}`)
  return values.length ? `/${route}?${values.join('&')}` : `/${route}`
}

const textOf = (value: unknown) =>
  typeof value === 'object' ? JSON.stringify(value) : String(value)

/** Links made elsewhere may carry raw text with a lone "%". */
function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch (error) {
    if (error instanceof URIError) return text
    throw error
  }
}

const byRoute = new Map(pages.map((page) => [page.route as string, page]))

export const pageAt = (route: string) => byRoute.get(route.replace(/^\//, ''))

/** What an address leads to. */
export interface Target {
  config: PageConfig
  query: Query
}

/** The only place where a query is decoded. Undefined for a route that the app doesn't have. */
export function parseAddress(address: string): Target | undefined {
  const [route, ...rest] = address.split('?')
  const config = pageAt(route)
  if (!config) return undefined
  const query: Query = {}
  for (const pair of rest.join('?').split('&').filter(Boolean)) {
    const [key, ...value] = pair.split('=')
    query[decode(key)] = decode(value.join('='))
  }
  return { config, query }
}

/** In Latin letters or digits these look like an id. */
const words = /(name|phone|title|content)$/i

/** A colon is that of a time of day: browsers go to the local network for `http:3232235777`. */
const isPlain = (value = '') => /^([\w-]{0,64}|\d+[.:]\d+)$/.test(value)

/**
 * Anybody can write a link. So it may say which thing it means, by ids, numbers and short codes, but
 * not what that is called or tells: its page asks the backend.
 */
export function withoutWords(address: string) {
  const target = parseAddress(address)
  if (!target) return address
  const plain = Object.entries(target.query).filter(
    ([key, value]) => isPlain(value) && !words.test(key),
  )
  return buildRoute(target.config.route, Object.fromEntries(plain))
}
