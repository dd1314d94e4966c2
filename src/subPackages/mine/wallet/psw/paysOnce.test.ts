// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { badLine, chanceOf, ended, minute, oneOf, pass, runsOf } from '../../../../../tools/stories'

vi.mock('virtual:pages', () => ({ default: {} }))

// Users by chance, who want one sum or another paid out and mistype their password now and then, on a bad
// line, with an app that ends: what has left is what they have read. RUNS=1-3000 looks further.

const right = '246810'

let chance = chanceOf(1)
/** What the backend has paid, and under which keys. */
let paid: string[] = []
let keys = new Set<string>()

async function startApp() {
  vi.resetModules()
  const { Failure } = await import('@/host/failure')
  const { sendOnce, longestLate } = await import('@/config/sendOnce')
  const { setClient } = await import('@/api/endpoint')
  const { withdrawList } = await import('@/api/wallet')
  const { setStored } = await import('@/host/storage')
  const { countWithdrawals, payOut } = await import('./payOut')
  setStored('token', 'mine')
  const call = badLine(chance, Failure)
  function pay(key: string, wish: { withdrawAmount: string; password: string }) {
    if (keys.has(key)) return 'repeated'
    if (wish.password !== right) return 'wrong'
    keys.add(key)
    paid.push(wish.withdrawAmount)
  }
  setClient(
    sendOnce(async ({ path, key = '', body, onRepeated }) => {
      if (path === withdrawList.path)
        return call(() => ({ total: paid.length, records: [{ withdrawAmount: paid.at(-1) }] }))
      const end = await call(() => pay(key, body as never))
      if (end === 'wrong') throw new Failure('refused', '提现密码错误')
      if (end === 'repeated') onRepeated?.()
    }),
  )
  return { countWithdrawals, payOut, longestLate }
}

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  paid = []
  keys = new Set()
})
afterEach(() => vi.useRealTimers())

it.each(runsOf('1-100'))('what has left is what the user has read: story %i', async (seed) => {
  chance = chanceOf(seed)
  let app = await startApp()
  const log: string[] = []
  /** How many the user knows of. */
  let known = 0
  /** The sums of which they have heard nothing but a failure, and when that was. */
  let open: { sums: string[]; at: number } | undefined

  for (let taps = chance(2, 7), sum = '30'; taps; taps--) {
    let counted: number | undefined
    while (counted === undefined)
      counted = await ended(app.countWithdrawals()).catch(() => undefined)
    await pass(chance(0, 20_000))
    if (open && Date.now() - open.at > app.longestLate) {
      // One of them may have been paid: the user sees that in the records.
      expect(paid.length, log.join()).toBeLessThan(known + 2)
      known = paid.length
      open = undefined
    }
    const password = chance(1, 5) === 1 ? '111111' : right
    const wish = { accountNo: '2088', accountType: 1, withdrawAmount: sum, password }
    const patience = chance(1, 7) === 1 ? chance(0, 5000) : Infinity
    const end = await ended(app.payOut(wish, counted), patience).catch((error: Error) => error)
    const said = end === true ? 'paid' : end === false ? 'the last one was paid' : end?.message
    log.push(`${sum} ${said ?? 'cut off'}`)
    if (typeof end === 'boolean') {
      const left = paid.slice(known)
      expect(left, log.join()).toHaveLength(1)
      expect(end ? [sum] : open?.sums, log.join()).toContain(left[0])
      known = paid.length
      open = undefined
    } else if (end?.message !== '提现密码错误') {
      open = { sums: [...(open?.sums ?? []), sum], at: Date.now() }
    }
    if (!end && patience < Infinity) app = await startApp()
    if (chance(1, 5) < 3) sum = oneOf(chance, ['30', '50'])
    await pass(oneOf(chance, [0, 0, 0, 2, 2, 12]) * minute)
  }
  await pass(10 * minute)
  expect(paid.length, log.join()).toBeLessThanOrEqual(known + (open ? 1 : 0))
})
