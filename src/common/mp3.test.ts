// @vitest-environment phone
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { device } from '@/host/device'
import { removeStored, setStored } from '@/host/storage'
import * as control from '../../sandbox/control'
import * as lessons from '../../sandbox/control/orders/lessons'
import { sandboxWire } from '../../sandbox/wire'
import { accountByPhone, signIn } from '../../sandbox/world/account/accounts'
import { goOut, listenOrderMethods } from './mp3'

const user = () => accountByPhone('13800138000')!
const minutes = (count: number) => vi.advanceTimersByTimeAsync(count * 60_000)

/** The sounds heard so far, each with its minute on the phone's clock. */
const heard = () =>
  device.log.map(({ detail, at }) => [
    /userOrder(\d)/.exec(String(detail))?.[1] === '1' ? 'half' : 'ten left',
    new Date(at).getMinutes(),
  ])

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-01-31T08:00+08:00') })
  vi.stubGlobal('fetch', sandboxWire)
  control.reset()
  setStored('userInfo', user())
  setStored('token', signIn(user()))
  device.log.length = 0
})
afterEach(goOut)

it.each([
  [
    'of 50 minutes',
    50,
    0,
    [
      ['half', 25],
      ['ten left', 40],
    ],
  ],
  ['whose two marks are one', 20, 0, [['half', 10]]],
  ['that was half over when the app started', 50, 30, [['ten left', 40]]],
])('tells the time of a lesson %s', async (_, length, late, sounds) => {
  lessons.start({ minutes: length })
  await minutes(late)
  listenOrderMethods()
  await minutes(55 - late)
  expect(heard()).toEqual(sounds)
})

it('counts on while the latest order is of a kind that is not counted', async () => {
  lessons.start({ minutes: 50 })
  listenOrderMethods()
  await minutes(20)
  vi.stubGlobal('fetch', async () =>
    Response.json({ data: { orderNumber: 'SMDD1', duration: 30 } }),
  )
  await minutes(10)
  expect(heard()).toEqual([['half', 25]])
})

it('falls silent when the user signs out or the lesson ends early', async () => {
  const order = lessons.start({ minutes: 30 })
  listenOrderMethods()
  await minutes(14)
  removeStored('userInfo')
  await minutes(2)
  setStored('userInfo', user())
  lessons.end(order)
  await minutes(10)
  expect(heard()).toEqual([])
})
