import { afterEach, expect, it, vi } from 'vitest'
import { submit } from '../../src/api/address'
import { post } from '../../src/api/endpoint'
import { answer, answered } from '../answer'
import { reset } from '../control'
import { web } from '../server'
import { signIn, userWith } from '../world/account/accounts'
import { inputOf } from './inputs'
import { longestText, type Shape } from './shape'

afterEach(() => vi.restoreAllMocks())

async function send(method: string, path: string, query: unknown, body?: string) {
  const given = Object.entries(query ?? {}).filter(([, value]) => value != null)
  const search = new URLSearchParams(given.map(([name, value]) => [name, String(value)]))
  return web.request(`${path}?${search}`, {
    method,
    headers: { 'bv-Auth': `bearer ${signIn(userWith())}` },
    body: method === 'POST' ? body : undefined,
  })
}

/** A value that fits a shape and means nothing; each turn picks others. */
function nonsense(shape: Shape, turn: number): unknown {
  const oneOf = <T>(values: T[]) => values[turn % values.length]
  switch (shape.is) {
    case 'string':
      return oneOf(['1', '', 'constructor', '__proto__', '-1', '[null]', '(%\\'])
    case 'number':
      return oneOf([1, 0, -1, 0.5, 1e21])
    case 'boolean':
      return oneOf([true, false])
    case 'exactly':
      return shape.value
    case 'either':
      return nonsense(oneOf(shape.of), turn)
    case 'list':
      return turn % 2 ? [] : [nonsense(shape.of, turn)]
    case 'object':
      return Object.fromEntries(
        Object.entries(shape.fields).map(([name, field]) => [name, nonsense(field, turn)]),
      )
    default:
      return shape.is === 'missing' ? undefined : null
  }
}

const junk = [undefined, null, 7, 'toString', true, [], [null], { length: 1 }]
const withOneFieldSpoilt = (sound: unknown) =>
  Object.keys(sound ?? {}).flatMap((name) =>
    junk.map((value) => ({ ...(sound as object), [name]: value })),
  )

it.each(answered())('%s %s outlives whatever it is sent', async (method, path) => {
  const mistakes = vi.spyOn(console, 'error').mockReturnValue()
  const input = inputOf(method, path)
  const fitting = Array.from({ length: 14 }, (_, turn) => ({
    query: nonsense(input.query, turn),
    body: JSON.stringify(nonsense(input.body, turn)),
  }))
  const [{ query, body }] = fitting
  const bodies = [...junk, ...withOneFieldSpoilt(nonsense(input.body, 0))]
  const spoilt = [
    ...[{}, ...withOneFieldSpoilt(query)].map((one) => ({ query: one, body })),
    ...['{', ...bodies.map((one) => JSON.stringify(one))].map((one) => ({ query, body: one })),
  ]
  for (const call of [...fitting, ...spoilt]) {
    reset()
    const { status } = await send(method, path, call.query, call.body)
    const told = `${JSON.stringify(call)} ${mistakes.mock.lastCall?.[0]?.stack ?? ''}`
    expect(fitting.includes(call) ? [200] : [200, 400], told).toContain(status)
  }
})

it('names the field that is not what the endpoint declares', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const address = nonsense(inputOf(submit.method, submit.path).body, 0) as object
  const reply = await send('POST', submit.path, {}, JSON.stringify({ ...address, type: 2 }))
  expect(reply.status).toBe(400)
  expect(await reply.json()).toMatchObject({ success: false, malformed: 'body.type' })
})

it('takes no text without end, also in a field that the endpoint doesn’t declare', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const address = nonsense(inputOf(submit.method, submit.path).body, 0) as object
  const more = [{ list: ['x'.repeat(longestText + 1)] }]
  const reply = await send('POST', submit.path, {}, JSON.stringify({ ...address, more }))
  expect(await reply.json()).toMatchObject({ malformed: 'body.more.0.list.0' })
})

it('lets a mistake in an answer be a 500', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const broken = post<{ names?: string[] }>('/qen-test/broken')
  answer(broken, ({ body }) => body.names!.length)
  expect((await send('POST', broken.path, {}, '{}')).status).toBe(500)
})
