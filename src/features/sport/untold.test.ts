// @vitest-environment phone
import { expect, it } from 'vitest'
import { setStored } from '@/host/storage'
import { kmLeft, replace, store, wayOf } from './untold'

it('counts no way of an earlier workout towards the one that is open', () => {
  setStored('token', 'mine')
  const begunAt = Date.now()
  const points = [31, 31.01].map((latitude) => ({ latitude, longitude: 121, at: begunAt }))
  store([{ begunAt, until: begunAt, points, sid: '1', tid: '2', trid: '3' }])
  expect(kmLeft()).toBeCloseTo(1.1, 1)
  replace({ begunAt }, wayOf)
  expect(kmLeft()).toBe(0)
})
