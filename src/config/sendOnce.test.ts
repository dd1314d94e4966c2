// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Call } from '@/api/endpoint'
import { device } from '@/host/device'
import { Failure } from '@/host/failure'
import { notices, toast } from '@/host/overlays'
import { clearStorage, getStored, setStored } from '@/host/storage'
import { sendOnce } from './sendOnce'

vi.mock('virtual:pages', () => ({ default: {} }))

const call = { method: 'POST', path: 'spend', writes: true } as const
const lost = new Failure('noAnswer', 'lost')
const unsent = new Failure('noAnswer', 'request:fail', { isUnsent: true })
const refused = new Failure('refused', '余额不足')
const busy = new Failure('refused', '服务繁忙')

beforeEach(async () => {
  vi.useFakeTimers()
  await clearStorage()
  setStored('token', 'mine')
  notices.toast = ''
})
afterEach(() => vi.useRealTimers())

it.each<[string, unknown, (() => Promise<unknown>)[], unknown, number]>([
  ['it was done', lost, [async () => 'order 7'], 'order 7', 1],
  ['it was done a moment later', lost, [async () => false, async () => true], true, 2],
  ['it was not done', lost, [async () => false], lost, 2],
  ['the records are refused', lost, [() => Promise.reject(refused)], lost, 2],
  ['the line is dead for a while', lost, [() => Promise.reject(lost), async () => true], true, 2],
  [
    'the records are busy for a while',
    lost,
    [() => Promise.reject(busy), async () => true],
    true,
    2,
  ],
  ['it never left the phone', unsent, [async () => true], unsent, 0],
  ['it was refused', refused, [async () => true], refused, 0],
])('ends right when %s', async (_, error, answers, outcome, questions) => {
  const whatBecame = vi.fn(answers.at(-1)!)
  for (const answer of answers.slice(0, -1)) whatBecame.mockImplementationOnce(answer)
  const sent = vi.fn(() => Promise.reject(error))
  const ended = sendOnce(sent)({ ...call, whatBecame }).catch((failure: unknown) => failure)
  await vi.advanceTimersByTimeAsync(5000)
  expect(await ended).toBe(outcome)
  expect(whatBecame).toHaveBeenCalledTimes(questions)
  expect(sent).toHaveBeenCalledOnce()
})

it.each([
  ['by another phone', true, true],
  ['by nobody', false, refused],
])('takes what is refused for done only where it was done %s', async (_, records, outcome) => {
  const sent = sendOnce(() => Promise.reject(refused))
  const ended = sent({ ...call, whatBecame: async () => records, orByOthers: true })
  expect(await ended.catch((failure: unknown) => failure)).toBe(outcome)
})

it('says for as long as it lasts that the result isn’t known, and asks once the line is back', async () => {
  const whatBecame = vi.fn(() => Promise.reject(lost))
  const ended = sendOnce(() => Promise.reject(lost))({ ...call, whatBecame })
  device.online = false
  await vi.advanceTimersByTimeAsync(40_000)
  expect(notices.toast).toBe('网络异常，正在确认结果')
  const asked = whatBecame.mock.calls.length
  whatBecame.mockImplementation(async () => 'order 7' as never)
  device.online = true
  await vi.advanceTimersByTimeAsync(0)
  expect(await ended).toBe('order 7')
  expect(whatBecame).toHaveBeenCalledTimes(asked + 1)
  expect(notices.toast).toBe('')
})

it('says nothing of a refusal that only tells that it was not done', async () => {
  async function whatBecame(): Promise<never> {
    toast(refused.message)
    throw refused
  }
  const ended = sendOnce(() => Promise.reject(lost))({ ...call, whatBecame })
  const failed = expect(ended).rejects.toBe(lost)
  await vi.advanceTimersByTimeAsync(0)
  expect(notices.toast).toBe('')
  await vi.advanceTimersByTimeAsync(5000)
  await failed
})

it('leaves what is newer in sight, and ends with the login', async () => {
  const whatBecame = vi.fn(() => Promise.reject(lost))
  const send = () =>
    sendOnce(() => Promise.reject(lost))({ ...call, whatBecame }).catch(
      (failure: unknown) => failure,
    )
  void send()
  await vi.advanceTimersByTimeAsync(5000)
  toast('已复制')
  await vi.advanceTimersByTimeAsync(1000)
  expect(notices.toast).toBe('已复制')

  const ended = send()
  await vi.advanceTimersByTimeAsync(5000)
  expect(notices.toast).toBe('网络异常，正在确认结果')
  whatBecame.mockClear()
  setStored('token', 'another')
  expect(notices.toast).toBe('')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await ended).toMatchObject({ kind: 'signedOut' })
  expect(whatBecame).not.toHaveBeenCalled()
})

const body = { amount: 30, password: '246810' }
/** Sends a wish, and answers the key that it went under. */
async function keyOf(end: 'lost' | 'refused' | 'answered' | 'under way', wish: object = body) {
  const sent = vi.fn(async (_call: Call) => {
    if (end === 'under way') return new Promise(() => undefined)
    if (end !== 'answered') throw end === 'lost' ? lost : refused
  })
  const ended = sendOnce(sent)({ ...call, body: wish, whatBecame: async () => false })
  void ended.catch(() => undefined)
  await vi.advanceTimersByTimeAsync(5000)
  return sent.mock.lastCall![0].key
}

it('sends a wish under one key until its end is known', async () => {
  const first = await keyOf('lost')
  expect(JSON.stringify(getStored('openWishes'))).not.toContain('246810')
  expect(await keyOf('lost', { ...body, amount: 40 })).not.toBe(first)
  expect(await keyOf('lost')).toBe(first)
  expect(await keyOf('answered')).toBe(first)
  // Whoever wants the same again now wants a second one, also beside it.
  const second = await keyOf('under way')
  expect(second).not.toBe(first)
  expect(await keyOf('refused')).not.toBe(second)
})

it('neither keeps a key for longer than the backend, nor for the next user', async () => {
  const first = await keyOf('lost')
  await vi.advanceTimersByTimeAsync(25 * 3_600_000)
  const second = await keyOf('lost')
  expect(second).not.toBe(first)
  await clearStorage()
  expect(await keyOf('lost')).not.toBe(second)
})
