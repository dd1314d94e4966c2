import { Hono } from 'hono'
import type { Offers, Outcome } from '../src/host/frame/control'
import { refuse, Refusal } from './answer'
import type { Control } from './controls'
import { isFromHere, type Served } from './here'
import { accountByToken } from './world/account/accounts'

/**
 * What the phone frame lists and calls, from the modules of hands by their paths. It answers this
 * machine only: whoever holds the other side's hand reads SMS codes and bans accounts.
 */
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
