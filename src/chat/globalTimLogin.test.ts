// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { setStored, storedKeys } from '@/host/storage'
import { directRequest } from '@/config/request'
import { Failure } from '@/host/failure'
import { kickOutNotice } from './kickOutNotice'
import { loginTim } from './globalTimLogin'

const { handlers, rooms } = vi.hoisted(() => {
  const handlers: Record<string, (event: { data: object }) => void> = {}
  const rooms = {
    login: vi.fn(),
    logout: vi.fn(async () => undefined),
    on: vi.fn((event: string, handler: () => void) => void (handlers[event] = handler)),
  }
  return { handlers, rooms }
})
vi.mock('@/common/globalData', () => ({ globalData: { _tim: rooms } }))
vi.mock('@/common/recording', () => ({ endRecordings: vi.fn(), getSoundList: vi.fn() }))
vi.mock('@/config/request', () => ({ directRequest: vi.fn() }))
vi.mock('./kickOutNotice', () => ({ kickOutNotice: vi.fn() }))

const reply = (statusCode: number, data: object = {}) => ({ statusCode, data, header: {} })

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  setActivePinia(createPinia())
  // A login's reply, before the profile was read
  setStored('userInfo', { user_id: '7' })
  setStored('token', 'x')
})

it('tries a failing login again with a new signature, a few times only', async () => {
  vi.mocked(directRequest).mockImplementation(async () => reply(200, { code: '200', data: 'sig' }))
  rooms.login.mockRejectedValue(new Failure('refused', 'busy'))
  loginTim()
  loginTim()
  await vi.advanceTimersByTimeAsync(600_000)
  const attempts = rooms.login.mock.calls.length
  expect(attempts).toBeGreaterThan(2)
  expect(attempts).toBeLessThan(20)
  expect(directRequest).toHaveBeenCalledTimes(attempts)
  expect(rooms.login).toHaveBeenLastCalledWith({ userID: '7', userSig: 'sig' })
  expect(new Set(rooms.on.mock.calls.map(([event]) => event)).size).toBe(rooms.on.mock.calls.length)
})

it('signs out once for throw-outs that come together, and only with the backend', async () => {
  const throwOut = () => handlers.KICKED_OUT({ data: { type: 'multipleAccount' } })
  vi.mocked(directRequest).mockResolvedValue(reply(401))
  loginTim()
  await vi.advanceTimersByTimeAsync(0)
  vi.mocked(directRequest).mockClear()
  throwOut()
  await vi.advanceTimersByTimeAsync(500)
  throwOut()
  await vi.advanceTimersByTimeAsync(1000)
  expect(directRequest).toHaveBeenCalledTimes(1)
  expect(storedKeys()).toContain('token')

  vi.mocked(directRequest).mockResolvedValue(reply(200))
  throwOut()
  await vi.advanceTimersByTimeAsync(0)
  expect(kickOutNotice).toHaveBeenCalledTimes(1)
  expect(storedKeys()).not.toContain('token')
})
