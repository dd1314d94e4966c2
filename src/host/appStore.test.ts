// @vitest-environment phone
import { expect, it, vi } from 'vitest'
import { sandboxWire } from '../../sandbox/wire'
import { finishPurchase, paymentChannels, unfinishedPurchases } from './appStore'
import { device } from './device'
import { clearStorage } from './storage'

vi.stubGlobal('fetch', sandboxWire)

it("keeps a purchase for its buyer alone, also when the app's storage is emptied", async () => {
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
