// @vitest-environment phone
import { promiseTimeout } from '@vueuse/core'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { noConnection, type LinkHandlers, type Reply } from './link'
import { messageKind, type ImMessage } from './message'
import { openSession, type Session } from './session'

/** A service that is told everything, and hears nothing while there is no connection. */
const service = vi.hoisted(() => ({
  isThere: false,
  handlers: undefined as unknown as LinkHandlers,
  heard: [] as string[],
}))
vi.mock('./link', async (original) => ({
  ...(await original<typeof import('./link')>()),
  openLink: (_path: string, _greeting: object, handlers: LinkHandlers) => {
    service.handlers = handlers
    return {
      async ask(question: string, { message }: { message?: ImMessage }): Promise<Reply> {
        if (!service.isThere) return { code: noConnection }
        if (!message) return { code: 0, t: '/storage/file' }
        service.heard.push(`${question} ${message.text}`)
        return { code: 0, t: { ...message, sentStatus: question === 'send' ? 2 : 1 } }
      },
      close: () => {},
    }
  },
}))

const connect = () => {
  service.isThere = true
  service.handlers.greeted('7')
  return vi.advanceTimersByTimeAsync(0)
}

let session: Session
const told = vi.fn()
const states: number[] = []
const write = (text: string) =>
  session.send({ messageType: messageKind.text, text } as ImMessage, undefined, ({ message }) =>
    states.push(message.sentStatus),
  )

const open = (token: string) =>
  openSession({ appKey: '', token, timeout: 100, customKinds: new Set(), enablePush: false }, told)

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  Object.assign(service, { isThere: false, heard: [] })
  states.length = 0
  session = open('a')
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it('counts a message as failed that has waited too long, and sends it no more', async () => {
  await write('快到了')
  await vi.advanceTimersByTimeAsync(9 * 60_000)
  await write('你在吗')
  expect(states).toEqual([])
  await vi.advanceTimersByTimeAsync(60_000)
  expect(states).toEqual([1])
  // A chat that was opened meanwhile hears it too.
  const message = expect.objectContaining({ text: '快到了', sentStatus: 1 }) as ImMessage
  expect(told).toHaveBeenCalledWith('onMessageReceived', { message, offline: true })
  await connect()
  expect(service.heard).toEqual(['keep 快到了', 'send 你在吗'])
  expect(states).toEqual([1, 1, 2])
  await connect()
  expect(service.heard).toHaveLength(2)
})

it('marks what still waits when the login ends', async () => {
  await write('在吗')
  session.close()
  await vi.advanceTimersByTimeAsync(0)
  expect(states).toEqual([1])
  expect(vi.getTimerCount()).toBe(0)
})

it('sends after a new start of the app what was written before, once and to nobody else', async () => {
  for (const text of ['在吗', '我到了']) await write(text)
  await vi.advanceTimersByTimeAsync(5 * 60_000)
  await write('在楼下')
  open('a')
  await vi.advanceTimersByTimeAsync(5 * 60_000)
  await connect()
  expect(service.heard).toEqual(['keep 在吗', 'keep 我到了', 'send 在楼下'])
  open('a')
  await connect()
  expect(service.heard).toHaveLength(3)

  service.isThere = false
  await write('明天见')
  open('b')
  await connect()
  expect(service.heard).toHaveLength(3)
})

it('forgets with the login what still waits', async () => {
  await write('在吗')
  session.close()
  open('a')
  await connect()
  expect(service.heard).toEqual([])
})

it('sends also what a full phone has no room for', async () => {
  const setItem = () => {
    throw new DOMException('No room', 'QuotaExceededError')
  }
  const full = { getItem: () => null, setItem, removeItem: () => undefined }
  vi.stubGlobal('localStorage', Object.freeze(full))
  await connect()
  await write('在吗')
  expect(service.heard).toEqual(['send 在吗'])
})

it('sends photos in the order in which they were picked, however long each takes to read', async () => {
  vi.stubGlobal('fetch', async (size: string) => {
    await promiseTimeout(Number(size))
    return { blob: async () => ({ type: '', arrayBuffer: async () => new ArrayBuffer() }) }
  })
  await connect()
  for (const size of ['300', '20'])
    void session.send({ messageType: messageKind.picture, text: size, local: size } as ImMessage)
  await vi.advanceTimersByTimeAsync(1000)
  expect(service.heard).toEqual(['send 300', 'send 20'])
})
