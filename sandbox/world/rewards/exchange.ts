/** Energy for goods: what may be exchanged, at the store's own prices. */
import type { EnergyPayResult, GoodsSpec } from '../../../src/api/energyStore'
import { refuse } from '../../answer'
import { parcelAddressOf } from '../account/addresses'
import { energyOf } from './energy'
import { goodsById, rulesOf, type Goods } from './goods'
import { costOf, keepStoreOrder, moveTo, stockOf, storeOrderOf } from './storeOrders'

interface Asked {
  goodsId: string
  goodsNum: number | string
}

export function amountIn({ goodsId, goodsNum }: Asked) {
  const count = Number(goodsNum)
  if (!Number.isSafeInteger(count) || count < 1) refuse('兑换数量不正确')
  return { goods: goodsById(goodsId), count }
}

/** Exactly one offered value of each of the goods' choices, in their order. */
export function specsIn(goods: Goods, text: string): GoodsSpec[] {
  const offered = rulesOf(goods).reduce<GoodsSpec[][]>(
    (sofar, { ruleName, list }) =>
      sofar.flatMap((specs) => list.map((ruleValue) => [...specs, { ruleName, ruleValue }])),
    [[]],
  )
  return offered.find((specs) => JSON.stringify(specs) === text) ?? refuse('请重新选择商品规格')
}

/** Why the user can't have it now. */
export function obstacleTo(userId: string, amount: { goods: Goods; count: number }) {
  const left = stockOf(amount.goods)
  if (left < amount.count) return left > 0 ? `库存不足，仅剩${left}件` : '商品已兑完'
  const lacking = costOf(amount) - energyOf(userId)
  return lacking > 0 ? `能量不足，还差${lacking}能量` : undefined
}

/** Reserves nothing: the payment decides. */
export function placeStoreOrder(
  userId: string,
  asked: Asked & { goodsSpecValue: string },
  addressId: string,
) {
  const { goods, count } = amountIn(asked)
  const specs = specsIn(goods, asked.goodsSpecValue)
  const address = { ...parcelAddressOf(userId, addressId) }
  return keepStoreOrder({ userId, goods, count, specs, address })
}

/** Pays once, however often it is asked. */
export function payWithEnergy(userId: string, number: string): EnergyPayResult {
  const order = storeOrderOf(userId, number)
  if (order.stage === 'cancelled') refuse('订单已取消')
  if (order.stage === 'unpaid') {
    const failReason = obstacleTo(userId, order)
    if (failReason) return { successPay: false, payIntegral: 0, failReason }
    moveTo(order, 'paid')
  }
  return { successPay: true, payIntegral: costOf(order) }
}
