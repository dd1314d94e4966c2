// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { setClient } from '@/api/endpoint'
import { withdraw, withdrawList } from '@/api/wallet'
import { Failure } from '@/host/failure'
import { payOut } from './payOut'

const wish = { accountNo: '2088', accountType: 1, withdrawAmount: '30', password: '246810' }
const noAnswer = new Failure('noAnswer', 'lost')

let paid = 0
const answer = vi.fn<() => Promise<void>>()
setClient(({ path }) => {
  if (path === withdrawList.path) return Promise.resolve({ total: paid })
  expect(path).toBe(withdraw.path)
  return answer()
})
beforeEach(() => answer.mockReset().mockImplementation(async () => void paid++))

it('pays no second time where the first one only came late', async () => {
  answer.mockRejectedValueOnce(noAnswer)
  await expect(payOut(wish, paid)).rejects.toBe(noAnswer)
  paid++
  expect(await payOut(wish, paid)).toBe(false)
  expect(await payOut(wish, paid)).toBe(true)
  expect(answer).toHaveBeenCalledTimes(2)
})

it('pays once for several that waited for one that failed', async () => {
  answer.mockRejectedValueOnce(noAnswer)
  const first = payOut(wish, paid).catch(() => 'failed')
  expect(await Promise.all([first, payOut(wish, paid), payOut(wish, paid)])).toEqual([
    'failed',
    true,
    false,
  ])
  expect(answer).toHaveBeenCalledTimes(2)
})
