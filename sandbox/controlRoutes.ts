import type { HttpBindings } from '@hono/node-server'
import { Hono, type Context } from 'hono'
import type { Offers, Outcome } from '../src/host/frame/control'
import { refuse, Refusal } from './answer'
import type { Control } from './controls'
import { accountByToken } from './world/account/accounts'

type Served = { Bindings: Partial<HttpBindings> | undefined }

/**
 * Whoever holds the other side's hand reads SMS codes and bans accounts. The peer keeps the network
 * out, the origin other sites in this machine's browser, and the host a site whose name was pointed
 * at this machine.
 */
function isFromHere({ env, req }: Context<Served>) {
  const peer = env?.incoming?.socket.remoteAddress ?? ''
  const host = req.header('host') ?? ''
  const origin = req.header('origin')
  return (
    /^(::1$|(::ffff:)?127\.)/.test(peer) &&
    /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/.test(host) &&
    (origin === undefined || origin === `http://${host}` || origin === `https://${host}`)
  )
}

/** What the phone frame lists and calls, from the modules of hands by their paths. */
export function controlRoutes(modules: Record<string, { controls?: Control[] }>) {
  const areas = new Map<string, Control[]>()
  for (const [path, { controls = [] }] of Object.entries(modules)) {
    const [area] = path.split(/[/\\]/)
    areas.set(area, [...(areas.get(area) ?? []), ...controls])
  }

  return new Hono<Served>()
    .use((context, next) =>
      isFromHere(context) ? next() : Promise.resolve(context.body(null, 403)),
    )
    .get('/', (context) => context.json<Offers>(Object.fromEntries(areas)))
    .post('/:area/:label', async (context) => {
      const { area, label } = context.req.param()
      const control = areas.get(area)?.find((one) => one.label === label)
      if (!control) return context.notFound()
      const value = await context.req.text()
      if (control.options && !control.options.includes(value)) return context.body(null, 400)
      const framed = {
        get user() {
          return accountByToken(context.req.header('token') ?? '') ?? refuse('请先在手机上登录')
        },
      }
      try {
        const result = await control.run(framed, value)
        return context.json<Outcome>({ done: true, text: typeof result === 'string' ? result : '' })
      } catch (refusal) {
        if (!(refusal instanceof Refusal)) throw refusal
        return context.json<Outcome>({ done: false, text: refusal.message })
      }
    })
}
