import type { HttpBindings } from '@hono/node-server'
import type { Context } from 'hono'

export type Served = { Bindings: Partial<HttpBindings> | undefined }

/** Goes with the calls of this very process, which come by no socket. */
export const withinProcess: Served['Bindings'] = {}

/** Whether a browser's page at `origin` is one of this server. What is no browser names none. */
export const isOwnOrigin = (origin: string | undefined, host: string) =>
  origin === undefined || origin === `http://${host}` || origin === `https://${host}`

/** The address that a call comes from; empty for this very process. */
export const machineOf = ({ env }: Context<Served>) => env?.incoming?.socket.remoteAddress ?? ''

/**
 * Whether a call comes from this machine. The peer keeps the network out, the origin other sites
 * in this machine's browser, and the host a site whose name was pointed at this machine.
 */
export function isFromHere(context: Context<Served>) {
  const { env, req } = context
  if (env === withinProcess) return true
  const host = req.header('host') ?? ''
  return (
    /^(::1$|(::ffff:)?127\.)/.test(machineOf(context)) &&
    /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/.test(host) &&
    isOwnOrigin(req.header('origin'), host)
  )
}
