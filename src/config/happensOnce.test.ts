// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Call } from '@/api/endpoint'
import { badLine, chanceOf, ended, minute, oneOf, pass, runsOf } from '../../tools/stories'

vi.mock('virtual:pages', () => ({ default: {} }))

// Users by chance, who ask, ask again and change their minds, on a line that loses calls and answers or
// delivers them minutes later, with a backend that is busy now and then and an app that ends: what was
// done must be what they have read. RUNS=1-3000 looks further.

let chance = chanceOf(1)
/** What the backend has done, by the keys of the calls. */
let done = new Map<string, string>()

async function startApp() {
  vi.resetModules()
  const [{ sendOnce, longestLate }, { Failure }, { setStored }] = await Promise.all([
    import('./sendOnce'),
    import('@/host/failure'),
    import('@/host/storage'),
  ])
  setStored('token', 'mine')
  const call = badLine(chance, Failure)
  const send = sendOnce(async ({ key = '', body, onRepeated }: Call) => {
    const isRepeated = await call(() => done.has(key) || !done.set(key, String(body)))
    if (isRepeated) onRepeated?.()
  })
  return { call, send, longestLate }
}
let app: Awaited<ReturnType<typeof startApp>>

/** How pages tell what became of a call: each notes what there is, and answers how to look. */
const ways = {
  async 'a new record'() {
    const { call } = app
    const known = await call(() => new Set(done.keys()))
    return () => call(() => [...done.keys()].some((key) => !known.has(key)))
  },
  async 'one that fits'(wish: string) {
    const { call } = app
    return () => call(() => [...done.values()].includes(wish))
  },
  async 'a count'() {
    const { call } = app
    const before = await call(() => done.size)
    return () => call(() => done.size > before)
  },
}
type Way = keyof typeof ways

beforeEach(() => {
  vi.useFakeTimers()
  done = new Map()
})
afterEach(() => vi.useRealTimers())

const cases = (Object.keys(ways) as Way[]).flatMap((way) =>
  runsOf('1-40').map((seed) => [way, seed] as const),
)

it.each(cases)('what was done is what was read, told by %s: story %i', async (way, seed) => {
  chance = chanceOf(seed)
  app = await startApp()
  const log: string[] = []
  /** By wish: how often the user has read that it was done, and how often nothing but a failure. */
  const read = new Map<string, number>()
  const unread = new Map<string, number>()
  const count = (counts: typeof read, wish: string) => counts.set(wish, (counts.get(wish) ?? 0) + 1)
  /** When each that has failed was last sent: asked for again soon, it is the same wish. */
  const open = new Map<string, number>()
  function giveUp(wish: string) {
    if (open.delete(wish)) count(unread, wish)
  }

  let serial = 0
  const anyWish = () => (way === 'one that fits' ? `wish ${++serial}` : oneOf(chance, ['A', 'B']))
  for (let wish = anyWish(), taps = chance(2, 8); taps; taps--) {
    let whatBecame: Awaited<ReturnType<(typeof ways)[Way]>> | undefined
    while (!whatBecame) whatBecame = await ended(ways[way](wish)).catch(() => undefined)
    await pass(chance(0, 20_000))
    if (Date.now() - (open.get(wish) ?? 0) > app.longestLate) giveUp(wish)
    const sent = app.send({ method: 'POST', path: 'spend', writes: true, body: wish, whatBecame })
    const heard = sent.then(
      () => 'done',
      (error: Error) => error.message,
    )
    const end = await ended(heard, chance(1, 10) === 1 ? chance(0, 5000) : Infinity)
    log.push(`${wish} ${end ?? 'cut off'}`)
    if (end === 'done') {
      count(read, wish)
      open.delete(wish)
      wish = anyWish()
    } else open.set(wish, Date.now())
    if (!end) {
      for (const wish of open.keys()) giveUp(wish)
      app = await startApp()
      // Until the next tap, all that it had sent has arrived.
      await pass(8 * minute)
    }
    if (chance(1, 3) === 1) wish = anyWish()
    await pass(oneOf(chance, [0, 0, 0, 2, 2, 12]) * minute)
  }
  for (const wish of open.keys()) giveUp(wish)
  await pass(10 * minute)
  for (const wish of new Set([...done.values(), ...read.keys()])) {
    const times = [...done.values()].filter((one) => one === wish).length
    const least = read.get(wish) ?? 0
    expect(times, `${wish}: ${log.join()}`).toBeGreaterThanOrEqual(least)
    expect(times, `${wish}: ${log.join()}`).toBeLessThanOrEqual(least + (unread.get(wish) ?? 0))
  }
})
