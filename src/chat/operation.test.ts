// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { createEngine } from '@/host/im/engine'
import { notices } from '@/host/overlays'
import { changeConversationTopStatus, connect, getMessages } from './connect'
import { holder } from './engine'
import { moreOperations } from './moreOperations'

const perform = vi.fn(() => 0 as const)

beforeEach(() => {
  vi.clearAllMocks()
  vi.spyOn(console, 'debug').mockReturnValue()
  vi.spyOn(console, 'error').mockReturnValue()
  notices.toast = ''
  holder.RCIMIWEngineInstance = { perform } as never
})

const chat = { type: '1', targetId: '12' }
const page = { sentTime: 1_700_000_000_000, order: 0, policy: '2', count: '20' }

it('hands the engine numbers, lists and maps in its own order', () => {
  getMessages({ ...page, ...chat })
  moreOperations.searchConversations({
    keyword: '跑',
    messageTypes: '2',
    conversationTypes: '1,2',
    channelId: '',
  })
  moreOperations.addChatRoomEntries({
    targetId: 'r',
    keys: 'a,b',
    values: '1',
    deleteWhenLeft: true,
    overwrite: false,
  })
  moreOperations.changeNotificationQuietHours({ startTime: '22:00', spanMinutes: '60', level: 1 })
  expect(perform.mock.calls.map((call: unknown[]) => call.slice(0, -1))).toEqual([
    ['getMessages', 1, '12', undefined, 1_700_000_000_000, 0, 2, 20],
    ['searchConversations', [1, 2], '', [2], '跑'],
    ['addChatRoomEntries', 'r', { a: '1', b: undefined }, true, false],
    ['changeNotificationQuietHours', '22:00', 60, 1],
  ])
})

it.each([
  ['an empty field names itself', () => connect({ token: '', timeout: '' }), 'token 为空'],
  [
    'before the engine stands nothing is said',
    () => {
      holder.RCIMIWEngineInstance = undefined
      connect({ token: '', timeout: '100' })
    },
    '',
  ],
])('asks nothing of the engine: %s', (_, call, text) => {
  call()
  expect(notices.toast).toBe(text)
  expect(perform).not.toHaveBeenCalled()
})

it('reports a missing field as a mistake, and throws nothing at its caller', () => {
  const report = vi.spyOn(globalThis, 'reportError').mockReturnValueOnce()
  connect({ timeout: '100' } as never)
  expect(report).toHaveBeenCalledExactlyOnceWith(expect.any(TypeError))
  expect(notices.toast).toBe('')
  expect(perform).not.toHaveBeenCalled()
})

it('refuses what has the wrong type, and what the engine cannot do, without a callback', async () => {
  holder.RCIMIWEngineInstance = await createEngine('sorveklocalim', {} as never)
  const called = vi.fn()
  changeConversationTopStatus({ ...chat, top: 'true' as never }, called)
  getMessages({ ...chat, ...page, targetId: 12 as never }, called, called)
  moreOperations.getBlacklist({}, called, called)
  const codes = vi.mocked(console.debug).mock.calls.map(([line]) => String(line).at(-1))
  expect(codes).toEqual(['1', '1', '3'])
  // Nobody is connected: a question that is well put is answered with a failure.
  getMessages({ ...chat, ...page }, called, ({ code }) => called(code))
  await vi.waitFor(() => expect(called).toHaveBeenCalledTimes(1))
  expect(called).not.toHaveBeenCalledWith(0)
})
