// @vitest-environment phone
import { expect, it, vi } from 'vitest'
import { sandboxWire } from '../../sandbox/wire'
import { finishPurchase, paymentChannels, unfinishedPurchases } from './appStore'
import { device } from './device'
import { clearStorage } from './storage'

vi.stubGlobal('fetch', sandboxWire)

it.each([
  ['also when the app’s storage is emptied', false],
  ['also on a full phone', true],
])('keeps a purchase for its buyer alone, %s', async (_, isFull) => {
  const setItem = () => {
    throw new DOMException('No room', 'QuotaExceededError')
  }
  if (isFull) vi.stubGlobal('localStorage', { getItem: () => null, setItem })
  Object.assign(device, { platform: 'ios', appStore: 'pay' })
  const productid = 'sorvek.coins.42'
  const [store] = await paymentChannels()
  await store.prepare([productid])
  const order = { productid, username: '苏小满', optimize: true, userId: '1' } as const
  const purchase = (await store.requestPayment(order))!

  await clearStorage()
  expect(unfinishedPurchases('2')).toEqual([])
  expect(unfinishedPurchases('1')).toMatchObject([purchase])
  finishPurchase(purchase)
  expect(unfinishedPurchases('1')).toEqual([])
})
