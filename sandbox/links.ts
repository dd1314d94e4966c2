import type { Route } from '../src/app.config'
import { buildRoute } from '../src/host/address'
import type { PlainRoute, Queries } from '../src/host/pages'
import { choice, type Control } from './controls'
import type { Account } from './world/account/accounts'

/** A page, with its query where it is about something of the user's. */
type Link =
  | PlainRoute
  | { [To in keyof Queries & Route]: [To, (user: Account) => Queries[To]] }[keyof Queries & Route]

/** An area's pages that no menu leads to, by their names. The chosen one opens on the framed phone. */
export const links = (pages: Record<string, Link>): Control => ({
  // The app follows links only for somebody who is signed in, so every one asks for the user.
  ...choice('无入口页面', pages, ({ user }, link) => {
    const address = typeof link === 'string' ? buildRoute(link) : buildRoute(link[0], link[1](user))
    return `sorvek:/${address}`
  }),
  handsTo: '打开链接',
  isList: true,
})
