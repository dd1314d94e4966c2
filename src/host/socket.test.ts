// @vitest-environment happy-dom
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { device } from './device'
import { ignoreFailure } from './failure'
import { request } from './network'
import { openSocket, type Socket } from './socket'

vi.mock('virtual:pages', () => ({ default: {} }))

/** What a call or a new socket meets. */
let isDead = false
const sockets: FakeSocket[] = []

class FakeSocket {
  static OPEN = 1
  readyState = 0
  bufferedAmount = 0
  onopen = () => {}
  onclose = () => {}
  onmessage: (event: { data: string }) => void = () => {}
  constructor() {
    sockets.push(this)
    setTimeout(() => {
      if (isDead) return this.close()
      this.readyState = 1
      this.onopen()
    })
  }
  close() {
    if (this.readyState !== 3) setTimeout(this.onclose)
    this.readyState = 3
  }
}

const call = () => request({ url: '/orders' }).catch(ignoreFailure)
const handlers = { opened: vi.fn(), received: vi.fn(), lost: vi.fn() }
let socket: Socket

beforeAll(() => void vi.useFakeTimers())
afterAll(() => void vi.useRealTimers())
beforeEach(async () => {
  vi.stubGlobal('WebSocket', FakeSocket)
  vi.stubGlobal('fetch', async () => {
    if (isDead) throw new TypeError('Failed to fetch')
    return new Response('{}')
  })
  isDead = false
  sockets.length = 0
  socket = openSocket('im/messages', handlers)
  await vi.advanceTimersByTimeAsync(10)
  vi.clearAllMocks()
})
afterEach(async () => {
  socket.close()
  isDead = false
  await vi.advanceTimersByTimeAsync(60_000)
})

it('opens again as soon as a call is answered, however long the line was dead', async () => {
  isDead = true
  sockets[0].close()
  await vi.advanceTimersByTimeAsync(100_000)
  isDead = false
  await call()
  await vi.advanceTimersByTimeAsync(10)
  expect(handlers.opened).toHaveBeenCalledOnce()
})

it('opens with the network where the app has started without one', async () => {
  device.online = false
  await vi.advanceTimersByTimeAsync(0)
  expect(handlers.lost).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(60_000)
  device.online = true
  await vi.advanceTimersByTimeAsync(10)
  expect(handlers.opened).toHaveBeenCalledOnce()
})

it.each<[string, (open: FakeSocket) => unknown, seconds: number, times: number]>([
  ['has been silent since the line was lost', () => undefined, 20, 1],
  ['has only been silent for a moment', () => undefined, 1, 0],
  ['has spoken since', (open) => open.onmessage({ data: '{}' }), 20, 0],
  ['still sends a file', (open) => (open.bufferedAmount = 1000), 20, 0],
])(
  'opens anew only what was silent for long: a socket that %s',
  async (_, happens, seconds, times) => {
    isDead = true
    await call()
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    happens(sockets[0])
    isDead = false
    await call()
    await vi.advanceTimersByTimeAsync(10)
    expect(handlers.lost).toHaveBeenCalledTimes(times)
    expect(handlers.opened).toHaveBeenCalledTimes(times)
  },
)
