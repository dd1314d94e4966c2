// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Call } from '@/api/endpoint'
import { device } from '@/host/device'
import { Failure } from '@/host/failure'
import { notices, toast } from '@/host/overlays'
import { clearStorage, setStored } from '@/host/storage'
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

type End = 'lost' | 'refused' | 'answered' | 'repeated' | 'under way'

/** Whether the records say that the wish was done. */
let isThere = false

/** Sends a wish, and answers the keys that it went under. */
async function keysOf(end: End, wish: Partial<Call> = {}) {
  const sent = vi.fn(async ({ onRepeated }: Call) => {
    if (end === 'under way') return new Promise(() => undefined)
    if (end === 'lost' || end === 'refused') throw { lost, refused }[end]
    if (end === 'repeated') onRepeated?.()
  })
  const ended = sendOnce(sent)({ ...call, ...wish, whatBecame: async () => isThere })
  void ended.catch(() => undefined)
  await vi.advanceTimersByTimeAsync(5000)
  return sent.mock.calls.map(([{ key }]) => key)
}
const pass = (minutes: number) => vi.advanceTimersByTimeAsync(minutes * 60_000)

it('sends what failed without an answer under the same key, and all else under its own', async () => {
  const [first] = await keysOf('lost')
  const others = [{ body: { amount: 40 } }, { params: { giftId: '2' } }, { isWanted: false }]
  for (const other of others) expect(await keysOf('lost', other)).not.toEqual([first])
  await pass(8)
  expect(await keysOf('lost')).toEqual([first])
  await pass(8)
  // That says nothing of the first call, which may still arrive.
  expect(await keysOf('refused')).toEqual([first])
  expect(await keysOf('answered')).toEqual([first])

  // Whoever wants the same again now wants a second one, also beside it.
  const keys = [first, ...(await keysOf('under way')), ...(await keysOf('refused'))]
  isThere = true
  keys.push(...(await keysOf('lost')), ...(await keysOf('answered')))
  isThere = false
  keys.push(...(await keysOf('lost')))
  await pass(11)
  keys.push(...(await keysOf('lost')))
  setStored('token', 'another')
  keys.push(...(await keysOf('lost')))
  expect(new Set(keys).size).toBe(8)
})

it.each([
  ['what still stands', true, 1],
  ['what was undone since', false, 2],
])('takes the repeated answer to its first call for %s', async (_, stands, calls) => {
  const [first] = await keysOf('lost')
  isThere = stands
  const keys = await keysOf('repeated')
  isThere = false
  expect([keys[0], new Set(keys).size]).toEqual([first, calls])
})

it('answers for itself where the records may tell of another wish that was given up', async () => {
  await keysOf('lost', { body: { day: 'Monday' } })
  const sent = vi.fn(async (_: Call) => 'order 8').mockRejectedValueOnce(lost)
  const wish = { ...call, body: { day: 'Tuesday' }, whatBecame: async () => 'order 7' }
  expect(await sendOnce(sent)(wish)).toBe('order 8')
  const [first, second] = sent.mock.calls.map(([{ key }]) => key)
  expect(second).toBe(first)
})
