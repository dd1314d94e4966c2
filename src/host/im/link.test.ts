// @vitest-environment phone
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { SocketHandlers } from '../socket'
import { openLink } from './link'

/** A line on which the service hears everything, and answers only what it is told to. */
const line = vi.hoisted(() => ({
  handlers: undefined as unknown as SocketHandlers,
  sent: [] as { id: number; ask: string }[],
  unsent: 0,
}))
vi.mock('../socket', async (original) => ({
  ...(await original<object>()),
  openSocket: (_path: string, handlers: SocketHandlers) => {
    line.handlers = handlers
    return {
      send: (frame: never) => line.sent.push(frame) > 0,
      unsent: () => line.unsent,
      drop: () => handlers.lost?.(),
      close: () => {},
    }
  },
}))
const answer = (question: string) =>
  line.handlers.received({ id: line.sent.find(({ ask }) => ask === question)!.id, code: 0 })

const handlers = { greeted: () => {}, ended: () => {}, told: () => {} }

beforeEach(() => {
  vi.useFakeTimers()
  Object.assign(line, { sent: [], unsent: 0 })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it('ends a question that is never answered, before and after the greeting', async () => {
  const link = openLink('im/messages', {}, handlers)
  const early = link.ask('getConversations')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await early).toEqual({ code: 30001 })

  line.handlers.opened()
  answer('greet')
  await vi.advanceTimersByTimeAsync(0)
  const late = link.ask('getMessages')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await late).toEqual({ code: 30001 })
})

it('lets a file take its time while it moves, and ends one that stands still', async () => {
  const link = openLink('im/messages', {}, handlers)
  line.handlers.opened()
  answer('greet')
  await vi.advanceTimersByTimeAsync(0)
  const ended = vi.fn()
  line.unsent = 1000
  void link.ask('store', {}, new ArrayBuffer(1000)).then(ended)
  for (; line.unsent; line.unsent -= 100) await vi.advanceTimersByTimeAsync(20_000)
  expect(ended).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(90_000)
  expect(ended).toHaveBeenCalledWith({ code: 30001 })
})

it('is there on a full phone too', async () => {
  const setItem = () => {
    throw new DOMException('No room', 'QuotaExceededError')
  }
  vi.stubGlobal('localStorage', Object.freeze({ getItem: () => null, setItem }))
  vi.resetModules()
  await expect(import('./link')).resolves.toHaveProperty('openLink')
})
