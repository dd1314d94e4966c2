import { beforeEach, expect, test } from 'vitest'
import { givePrize, handlePrize } from '../../control/rewards/prizes'
import { demoUser, register } from '../account/accounts'
import { addressesOfType } from '../account/addresses'
import { advance, resetWorld } from '../state'
import { claimPrize, stageOf } from './prizes'
import type { Win } from './wins'

const me = demoUser.id
const claim = ({ id }: Win, userId = me, type: 0 | 1 = 1) =>
  claimPrize(userId, id, addressesOfType(me, type)[0].id)
beforeEach(resetWorld)

test('only what nobody has acted on expires', () => {
  const prizes = (['mat', 'watch', 'lesson', 'gymMonth'] as const).map((name) => givePrize(name))
  claim(prizes[0])
  handlePrize('redeemed')
  advance(29 * 86_400_000)
  expect(prizes.map(stageOf)).toEqual(['claimed', 'open', 'open', 'redeemed'])

  advance(2 * 86_400_000)
  expect(prizes.map(stageOf)).toEqual(['claimed', 'expired', 'expired', 'redeemed'])
  expect(() => claim(prizes[1])).toThrow('奖品已过期')
})

test('a thing is claimed once, by its winner, to an address for parcels', () => {
  const won = givePrize('mat')
  const others = givePrize('mat', register('13900001111').account.phone)
  expect(() => claim(others)).toThrow('奖品不存在')
  expect(() => claim(others, others.userId)).toThrow('收货地址不存在')
  expect(() => claim(won, me, 0)).toThrow('收货地址不存在')
  expect(() => claim(givePrize('gymMonth'))).toThrow('无需领取')
  expect(() => handlePrize('shipped')).toThrow()

  claim(won)
  expect(() => claim(won)).toThrow('已领取')
  handlePrize('shipped')
  handlePrize('received')
  expect(stageOf(won)).toBe('received')
})
