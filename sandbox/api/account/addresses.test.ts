import { beforeEach, expect, it } from 'vitest'
import { addressFor, submit, type Address } from '../../../src/api/address'
import { callAs, once } from '../../asApp'
import { reset } from '../../control'
import { demoUser } from '../../world/account/accounts'
import { addressesOfType } from '../../world/account/addresses'

beforeEach(() => {
  reset()
  callAs()
})

const island = {
  district: '崇明区',
  name: '上海市  崇明区',
  fullAddressName: '上海市  崇明区 东滩',
}

it.each<[string, Partial<Address>, boolean]>([
  ['its own district', {}, true],
  ['another district', { ...island, cityCode: '310151' }, false],
  ['another district by its words alone', island, false],
])('takes a door for lessons with a place in %s: %s', async (_, change, isTaken) => {
  const [home] = addressesOfType(demoUser.id, addressFor.coach)
  const saved = submit({ ...home, ...change }, once)
  await (isTaken
    ? expect(saved).resolves.toEqual({ id: home.id })
    : expect(saved).rejects.toThrow('位置'))
})
