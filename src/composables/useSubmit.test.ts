// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { Failure } from '@/host/failure'
import { dropStrayTaps } from '@/host/doubleTap'
import { toast, waitingFor } from '@/host/overlays'
import { useRowTap } from './useRowTap'
import { useSubmit } from './useSubmit'

vi.mock('virtual:pages', () => ({ default: {} }))
vi.mock('@/host/overlays', async (original) => ({ ...(await original<object>()), toast: vi.fn() }))

const deadNetwork = '网络异常，请稍后重试'
const ourFault = '操作失败，请稍后重试'

it.each([
  ['no answer', new Failure('noAnswer', ''), [deadNetwork], 0],
  [
    'code that did not arrive',
    new TypeError('Failed to fetch dynamically imported module: /a.js'),
    [deadNetwork],
    0,
  ],
  ['a refusal, which has been shown', new Failure('refused', '库存不足'), [], 0],
  ['an expired login', new Failure('signedOut', ''), [], 0],
  ['a mistake', new TypeError('x is undefined'), [ourFault], 1],
  ['a rejection without a value', undefined, [ourFault], 1],
])('ends after %s', async (_, error, toasts, reports) => {
  const report = vi.spyOn(globalThis, 'reportError').mockReturnValue()
  vi.clearAllMocks()
  const { submit, submitting } = useSubmit(() => Promise.reject(error))
  await submit()
  expect(vi.mocked(toast).mock.calls.flat()).toEqual(toasts)
  expect(report).toHaveBeenCalledTimes(reports)
  expect(submitting.value).toBe(false)
})

it('says at the tapped control that it is under way, or above the page once that has gone', async () => {
  vi.useFakeTimers()
  dropStrayTaps(document.body)
  document.body.innerHTML = '<button><i></i></button>'
  const button = document.querySelector('button')!
  button.getClientRects = () => (button.isConnected ? [new DOMRect()] : []) as never
  const tap = () => button.querySelector('i')!.dispatchEvent(new Event('click', { bubbles: true }))
  const signs = () => [button.getAttribute('aria-busy') === 'true', waitingFor() !== undefined]
  const wait = () => new Promise((resolve) => setTimeout(resolve, 2000))
  const seen: unknown[] = []

  for (const options of [{}, { shown: true }]) {
    const { submit } = useSubmit(wait, options)
    document.body.append(button)
    tap()
    void submit()
    for (const ms of [200, 200]) {
      await vi.advanceTimersByTimeAsync(ms)
      seen.push(signs())
    }
    button.remove()
    await vi.advanceTimersByTimeAsync(400)
    seen.push(signs())
    await vi.runAllTimersAsync()
    seen.push(signs())
  }
  const none = [false, false]
  expect(seen).toEqual([none, [true, false], [false, true], none, none, none, none, none])
  vi.useRealTimers()
})

it('lets rows go side by side, and taps in a row wait', async () => {
  vi.useFakeTimers()
  const sent: string[] = []
  const wait = () => new Promise((resolve) => setTimeout(resolve, 100))
  const like = useSubmit((row: { id: string }) => (sent.push(row.id), wait()), {
    about: ({ id }) => id,
  })
  for (const id of ['a', 'a', 'b']) void like.submit({ id })
  expect(sent).toEqual(['a', 'b'])
  expect(['a', 'b', 'c'].filter((id) => like.isSubmitting({ id }))).toEqual(['a', 'b'])

  const pay = useSubmit(async () => sent.push('paid'), { apart: 1000 })
  for (const ms of [0, 400, 700]) {
    await vi.advanceTimersByTimeAsync(ms)
    await pay.submit()
  }
  expect(sent).toEqual(['a', 'b', 'paid', 'paid'])
  expect(like.submitting.value).toBe(false)
  vi.useRealTimers()
})

it('leads to the row that was tapped last, whichever reply comes first', async () => {
  vi.useFakeTimers()
  const [asked, open]: [string[], string[]] = [[], []]
  const tap = useRowTap(
    async (row: { id: string; ms: number }, { isAwaited }) => {
      asked.push(row.id)
      await new Promise((resolve) => setTimeout(resolve, row.ms))
      if (isAwaited()) open.push(row.id)
    },
    ({ id }) => id,
  )
  const [slow, quick] = [
    { id: 'slow', ms: 200 },
    { id: 'quick', ms: 100 },
  ]
  for (const row of [slow, quick, slow]) void tap(row)
  await vi.runAllTimersAsync()
  expect([asked, open]).toEqual([['slow', 'quick'], ['slow']])
  vi.useRealTimers()
})
