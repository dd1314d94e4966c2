// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'

const wish = { accountNo: '2088', accountType: 1, withdrawAmount: '30', password: '246810' }

/** What the backend has paid, by the keys of the calls. */
const paid = new Map<string, string>()
/** Calls that may still arrive. */
const late: (() => void)[] = []
let line: 'good' | 'slow' | 'dead' | 'silent'

async function openApp() {
  vi.resetModules()
  const { setClient } = await import('@/api/endpoint')
  const { withdraw, withdrawList } = await import('@/api/wallet')
  const { Failure } = await import('@/host/failure')
  setClient(async ({ path, key = '', body }) => {
    if (path === withdrawList.path) return { total: paid.size }
    expect(path).toBe(withdraw.path)
    const { withdrawAmount, password } = body as typeof wish
    if (password !== wish.password) throw new Failure('refused', '提现密码错误')
    const arrive = () => void (paid.has(key) || paid.set(key, withdrawAmount))
    if (line === 'slow') await new Promise((resolve) => setTimeout(resolve, 50))
    if (line === 'good' || line === 'slow') return arrive()
    late.push(arrive)
    if (line === 'dead') throw new Failure('noAnswer', 'lost')
    return new Promise(() => undefined)
  })
  return (await import('./payOut')).payOut
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] })
  localStorage.clear()
  paid.clear()
  late.length = 0
})

interface Case {
  isClosed?: boolean
  minutes?: number
  /** The first call arrives before the second one is sent. */
  isFirst?: boolean
  hasErred?: boolean
  withdrawAmount?: string
}

it.each<[string, Case, boolean, string[]]>([
  ['once where the first call comes after all', {}, true, ['30']],
  ['once where it has come meanwhile', { isFirst: true }, false, ['30']],
  ['once where the app was closed', { isClosed: true }, true, ['30']],
  ['once where it has come to a closed app', { isClosed: true, isFirst: true }, false, ['30']],
  ['once after a wrong password', { hasErred: true }, true, ['30']],
  ['only the sum that was asked for last', { withdrawAmount: '50' }, true, ['50']],
  ['only that after a wrong password, too', { withdrawAmount: '50', hasErred: true }, true, ['50']],
  [
    'only that also where the app was closed',
    { withdrawAmount: '50', isClosed: true },
    true,
    ['50'],
  ],
  [
    'the same again the next day',
    { isClosed: true, isFirst: true, minutes: 1440 },
    true,
    ['30', '30'],
  ],
])('pays %s', async (_, { minutes = 8, ...how }, isPaid, sums) => {
  let payOut = await openApp()
  line = how.isClosed ? 'silent' : 'dead'
  const first = payOut(wish, 0).catch(() => undefined)
  if (how.isClosed) {
    await vi.waitFor(() => expect(late).toHaveLength(1))
    payOut = await openApp()
  } else await first
  line = 'good'
  vi.setSystemTime(Date.now() + minutes * 60_000)
  if (how.isFirst) late[0]()
  if (how.hasErred)
    await expect(payOut({ ...wish, password: '111111' }, paid.size)).rejects.toThrow('密码错误')
  const { withdrawAmount = '30' } = how
  expect(await payOut({ ...wish, withdrawAmount }, paid.size)).toBe(isPaid)
  late[0]()
  expect([...paid.values()]).toEqual(sums)

  // Whoever has heard of it wants another one.
  expect(await payOut(wish, paid.size)).toBe(true)
  expect(paid.size).toBe(sums.length + 1)
})

it('pays once for several that waited for one that failed', async () => {
  const payOut = await openApp()
  line = 'dead'
  const first = payOut(wish, 0).catch(() => (line = 'good'))
  expect(await Promise.all([first, payOut(wish, 0), payOut(wish, 0)])).toEqual([
    'good',
    true,
    false,
  ])
  expect(paid.size).toBe(1)
})

it('pays whoever signs in next, though one of the user before was lost', async () => {
  const payOut = await openApp()
  line = 'dead'
  const first = payOut(wish, 0).catch(() => (line = 'good'))
  const signIn = (id: string) => localStorage.setItem('app:userInfo', JSON.stringify({ id }))
  signIn('next')
  await first
  late[0]()
  expect(await payOut(wish, paid.size)).toBe(true)
})

it('pays once for two tabs, and only one of them says that it is this one', async () => {
  const tabs = [await openApp(), await openApp()]
  line = 'slow'
  const ends = await Promise.all(tabs.map((payOut) => payOut(wish, 0)))
  expect(ends.sort()).toEqual([false, true])
  expect(paid.size).toBe(1)
})
