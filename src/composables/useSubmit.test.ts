import { expect, it, vi } from 'vitest'
import { Failure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { useSubmit } from './useSubmit'

vi.mock('@/host/overlays', () => ({ toast: vi.fn() }))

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
