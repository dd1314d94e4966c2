import { beforeEach, expect, test } from 'vitest'
import { addressFor } from '../../../src/api/address'
import { cancel, deliver, ship } from '../../control/rewards/storeOrders'
import { demoUser, register } from '../account/accounts'
import { addressesOfType } from '../account/addresses'
import { noticesOf } from '../messages/notices'
import { advance, resetWorld } from '../state'
import { bookEnergy, energyOf, ledgerOf } from './energy'
import { payWithEnergy, placeStoreOrder } from './exchange'
import { firstSpecs, goodsOf, type GoodsKey } from './goods'
import { parcelOf } from './parcels'
import { moveTo, stockOf, storeOrdersOf } from './storeOrders'

const me = demoUser.id
beforeEach(resetWorld)

function order(key: GoodsKey, goodsNum: number | string, changes = {}, userId = me) {
  const goods = goodsOf(key)
  const asked = { goodsId: goods.id, goodsNum, goodsSpecValue: JSON.stringify(firstSpecs(goods)) }
  return placeStoreOrder(
    userId,
    { ...asked, ...changes },
    addressesOfType(me, addressFor.parcels)[0].id,
  )
}

test('an order is listed once it is paid, paid once, and refunded once', () => {
  const before = energyOf(me)
  const placed = order('roller', '2', { price: 1 })
  expect(storeOrdersOf(me)).not.toContain(placed)

  for (let times = 0; times < 2; times++) {
    expect(payWithEnergy(me, placed.number)).toEqual({ successPay: true, payIntegral: 3760 })
  }
  expect(ledgerOf(me)[0]).toMatchObject({ change: -3760, orderNo: placed.number })
  expect([energyOf(me), stockOf(placed.goods)]).toEqual([before - 3760, 1])

  cancel()
  expect(() => payWithEnergy(me, placed.number)).toThrow('订单已取消')
  expect(() => moveTo(placed, 'cancelled')).toThrow()
  expect([energyOf(me), stockOf(placed.goods)]).toEqual([before, 3])
})

test('stock and energy count at the payment, not at the order', () => {
  const [first, second, cheap] = [order('roller', 2), order('roller', 2), order('socks', 1)]
  payWithEnergy(me, first.number)
  expect(payWithEnergy(me, second.number).failReason).toBe('库存不足，仅剩1件')

  bookEnergy(me, { change: 299 - energyOf(me), reason: '调整' })
  expect(payWithEnergy(me, cheap.number).failReason).toBe('能量不足，还差1能量')
  bookEnergy(me, { change: 1, reason: '调整' })
  expect(payWithEnergy(me, cheap.number).successPay).toBe(true)
  expect(energyOf(me)).toBe(0)
})

test.each([
  [{ goodsNum: '-1' }, '兑换数量不正确'],
  [{ goodsNum: '0.5' }, '兑换数量不正确'],
  [{ goodsId: '7' }, '商品不存在'],
  [{ goodsSpecValue: '[]' }, '请重新选择商品规格'],
  [{ goodsSpecValue: '[{"ruleName":"颜色","ruleValue":"纯金"}]' }, '请重新选择商品规格'],
])('%o is refused', (changes, message) => {
  expect(() => order('rope', 1, changes)).toThrow(message)
})

test('nobody orders to the address of another, or pays their order', () => {
  const other = register('13900001111').account.id
  expect(() => order('rope', 1, {}, other)).toThrow('收货地址不存在')
  expect(() => payWithEnergy(other, order('rope', 1).number)).toThrow('订单不存在')
})

test('a parcel moves with the clock, and no further once it is delivered', () => {
  const placed = order('rope', 1)
  const stages = () => parcelOf(placed).expressList.map(({ actionName }) => actionName)
  payWithEnergy(me, placed.number)
  expect(() => moveTo(placed, 'received')).toThrow()

  ship()
  expect(noticesOf(me)[0]).toMatchObject({ type: 19, serviceTag: placed.number })
  advance(3_600_000)
  deliver()
  advance(86_400_000)
  expect(stages()).toEqual(['已送达', '已揽件', '已发货'])
  expect(placed.stage).toBe('shipped')
})
