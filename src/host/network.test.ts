// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { device } from './device'
import { ignoreFailure } from './failure'
import { followLine, nextTry, request } from './network'

vi.mock('virtual:pages', () => ({ default: {} }))

/** What becomes of a call: an answer, a dead line, or silence until its time-out. */
let line: 'answers' | 'dead' | 'silent' = 'answers'
const fetches = vi.fn(async () => {
  if (line === 'answers') return new Response('{}')
  throw line === 'dead' ? new TypeError('Failed to fetch') : new DOMException('', 'TimeoutError')
})
const returns = vi.fn()
const call = (url = '/orders') => request({ url }).catch(ignoreFailure)

beforeEach(async () => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', fetches)
  line = 'answers'
  await call()
  vi.clearAllMocks()
})
afterEach(() => vi.useRealTimers())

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

it.each(['dead', 'silent'] as const)(
  'takes a service that stays %s for no lost line, until it answers after all',
  async (state) => {
    const stop = followLine(returns)
    for (let time = 0; time < 3; time++) {
      line = state
      await call('/weather')
      line = 'answers'
      await vi.advanceTimersByTimeAsync(5000)
    }
    expect(returns).toHaveBeenCalledTimes(1)
    await call('/weather')
    expect(returns).toHaveBeenCalledTimes(2)
    stop()
  },
)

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
