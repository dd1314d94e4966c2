import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { register, userWith } from '../account/accounts'
import { acceptInvitation } from '../account/invitations'
import { billOf, payInWallet, toWallet } from '../pay/payments'
import { advance, resetWorld, timeText } from '../state'
import { endOfRight, orderRight } from './rights'

const day = 86_400_000

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 2, 1, 12) })
  resetWorld()
})
afterEach(() => void vi.useRealTimers())

function buy(userId: string) {
  const bill = billOf(userId, orderRight(userId, 'sorvek_user', 19.9))
  payInWallet(toWallet(bill, 'wechat'))
}

it('lets a bought month outlast the three days that an invitation gives both sides', () => {
  const { account: friend } = register('13900001111')
  acceptInvitation(friend, userWith())
  buy(friend.id)
  const flags = () => [friend.sorvekUserRight, userWith().sorvekUserRight]
  expect(flags()).toEqual([true, true])
  advance(33 * day)
  expect(flags()).toEqual([true, false])
  advance(2 * day)
  expect(flags()).toEqual([false, false])
})

it('adds a month to what is left, and begins anew once that is over', () => {
  const user = userWith()
  const end = () => timeText(endOfRight(user, 'sorvek_user'))
  buy(user.id)
  buy(user.id)
  vi.advanceTimersByTime(60 * day)
  expect([user.sorvekUserRight, end()]).toEqual([true, '2026-05-01 12:00:00'])
  vi.advanceTimersByTime(10 * day)
  expect(user.sorvekUserRight).toBe(false)
  buy(user.id)
  expect(end()).toBe('2026-06-10 12:00:00')
})

it('sells at no price but its own', () => {
  expect(() => orderRight(userWith().id, 'pair_link', 12.9)).toThrow('特权价格已更新')
})
