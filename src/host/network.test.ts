// @vitest-environment happy-dom
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { device } from './device'
import { ignoreFailure } from './failure'
import { followLine, nextTry } from './line'
import { request } from './network'

vi.mock('virtual:pages', () => ({ default: {} }))

/** What becomes of a call: an answer, a dead line, silence until its time-out, or for ever. */
let line: 'answers' | 'breaks off' | 'stops' | 'dead' | 'silent' | 'swallows' = 'answers'
const fetches = vi.fn(async (_url: unknown, { signal }: RequestInit = {}) => {
  if (line === 'answers') return new Response('{}')
  if (line === 'breaks off')
    return new Response(new ReadableStream({ pull: (reply) => reply.error(new TypeError()) }))
  if (line === 'stops') return new Response(new ReadableStream())
  if (line === 'swallows')
    return new Promise<Response>((_, reject) => {
      signal!.addEventListener('abort', () => reject(signal!.reason))
    })
  throw line === 'dead' ? new TypeError('Failed to fetch') : new DOMException('', 'TimeoutError')
})
const returns = vi.fn()
const call = (url = '/orders') => request({ url }).catch(ignoreFailure)

// One clock for all: the line's memory of the last test ends with its time.
beforeAll(() => void vi.useFakeTimers())
afterAll(() => void vi.useRealTimers())
beforeEach(async () => {
  vi.stubGlobal('fetch', fetches)
  vi.spyOn(AbortSignal, 'timeout').mockImplementation((ms) => {
    const limit = new AbortController()
    setTimeout(() => limit.abort(), ms)
    return limit.signal
  })
  line = 'answers'
  await vi.advanceTimersByTimeAsync(60_000)
  vi.clearAllMocks()
})

it('learns that the line is back from any call, or by a small question of its own', async () => {
  const stop = followLine(returns)
  await call()
  expect(returns).not.toHaveBeenCalled()

  line = 'dead'
  await call()
  line = 'answers'
  await call('/profile')
  expect(returns).toHaveBeenCalledTimes(1)
  await call()

  line = 'dead'
  await call()
  await vi.advanceTimersByTimeAsync(5000)
  line = 'answers'
  await vi.advanceTimersByTimeAsync(5000)
  expect(returns).toHaveBeenCalledTimes(2)
  const asked = fetches.mock.calls.length
  await vi.advanceTimersByTimeAsync(60_000)
  expect(fetches).toHaveBeenCalledTimes(asked)
  stop()
})

it('asks again and again for what fails on a good line, but never without a pause', async () => {
  const stop = followLine(() => {
    returns()
    line = 'dead'
    void call('/weather')
    line = 'answers'
    void call('/profile')
  })
  line = 'dead'
  await call('/weather')
  line = 'answers'
  await vi.advanceTimersByTimeAsync(62_000)
  expect(returns).toHaveBeenCalledTimes(8)
  stop()
})

it('waits until the phone is online again, whatever still arrives from before', async () => {
  const stop = followLine(returns)
  const early = call()
  device.online = false
  await early
  expect(returns).not.toHaveBeenCalled()
  device.online = true
  expect(returns).toHaveBeenCalledTimes(1)
  stop()
})

it('goes on with the next try as soon as the phone is online again', async () => {
  const goesOn = vi.fn()
  const onItsWay = call()
  device.online = false
  void nextTry(60_000).then(goesOn)
  await onItsWay
  await vi.advanceTimersByTimeAsync(30_000)
  expect(goesOn).not.toHaveBeenCalled()
  device.online = true
  await vi.advanceTimersByTimeAsync(0)
  expect(goesOn).toHaveBeenCalledTimes(1)
})

it('gives a call up on a silent line, but not what may have been done', async () => {
  const stop = followLine(returns)
  const ends = vi.fn()
  line = 'swallows'
  for (const isPatient of [false, true])
    void request({ url: '/orders', isPatient }).catch(() => ends(isPatient))
  await vi.advanceTimersByTimeAsync(11_000)
  expect(ends.mock.calls).toEqual([[false]])
  line = 'answers'
  await vi.advanceTimersByTimeAsync(8000)
  expect(returns).toHaveBeenCalledTimes(1)
  stop()
})

it('waits for a call on a line that is only busy', async () => {
  const ends = vi.fn()
  line = 'swallows'
  void request({ url: '/orders' }).catch(ends)
  for (let time = 0; time < 5; time++) {
    await vi.advanceTimersByTimeAsync(4000)
    line = 'answers'
    await call('/profile')
    line = 'swallows'
  }
  expect(ends).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(11_000)
  expect(ends).toHaveBeenCalled()
  line = 'answers'
  await vi.advanceTimersByTimeAsync(8000)
})

it('sends what may be sent again once more as soon as a silent line is back', async () => {
  line = 'swallows'
  const reply = request({ url: '/pay', method: 'POST', isPatient: true, mayRepeat: true })
  await vi.advanceTimersByTimeAsync(20_000)
  const paid = () => fetches.mock.calls.filter(([url]) => url === '/pay').length
  expect(paid()).toBe(1)
  line = 'answers'
  await vi.advanceTimersByTimeAsync(8000)
  expect(await reply).toMatchObject({ statusCode: 200 })
  expect(paid()).toBe(2)
})

it.each(['swallows', 'stops'] as const)('sends a read once more where a line %s', async (fate) => {
  line = fate
  const reply = request({ url: '/orders', mayRepeat: true })
  await vi.advanceTimersByTimeAsync(4000)
  line = 'answers'
  await vi.advanceTimersByTimeAsync(1000)
  expect(await reply).toMatchObject({ statusCode: 200 })
})

it('sends a file once more when a silent line is back, and not beside itself on a slow one', async () => {
  const file = { url: '/storage', method: 'POST', data: new Blob(['file']) } as const
  const sent = () => fetches.mock.calls.filter(([url]) => url === '/storage').length
  line = 'swallows'
  const reply = request({ ...file, timeout: 300_000, isPatient: true, mayRepeat: true })
  line = 'answers'
  await vi.advanceTimersByTimeAsync(20_000)
  expect(sent()).toBe(1)
  line = 'silent'
  await vi.advanceTimersByTimeAsync(10_000)
  line = 'answers'
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await reply).toMatchObject({ statusCode: 200 })
  expect(sent()).toBe(2)
})

it('asks ever less often while there is no answer', async () => {
  line = 'dead'
  await call()
  await vi.advanceTimersByTimeAsync(300_000)
  expect(fetches.mock.calls.length).toBeLessThan(16)
})

it('has what is missing asked for again where a reply breaks off', async () => {
  const stop = followLine(returns)
  line = 'breaks off'
  await call()
  await vi.advanceTimersByTimeAsync(5000)
  expect(returns).toHaveBeenCalledTimes(1)
  stop()
})
