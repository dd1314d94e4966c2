import type { EnergyOrder, GoodsSpec } from '@/api/energyStore'
import { isText, jsonIn, listOf, recordOf } from '@/common/query'
import { provinceAndCity } from '@/common/regionNames'
import { shortened } from '@/common/shortened'

const isSpecs = listOf(recordOf<GoodsSpec>({ ruleName: isText, ruleValue: isText }))

/** 颜色：活力红，容量：550ml */
export const specLine = (goodsSpecValue: string | undefined) =>
  (jsonIn(goodsSpecValue, isSpecs) ?? [])
    .map(({ ruleName, ruleValue }) => `${ruleName}：${ruleValue}`)
    .join('，')

export const addressOf = (order: EnergyOrder) =>
  [
    ...provinceAndCity(order.addressProvince, order.addressCity),
    order.addressDistrict,
    order.addressDetail,
  ].join('')

/** What an order's list card and detail show of its first goods. */
export function goodsOf({ goodsList: [goods] }: EnergyOrder) {
  return (
    goods && {
      image: goods.goodsImage,
      name: shortened(goods.goodsName, 9),
      specs: specLine(goods.goodsSpecValue),
    }
  )
}
