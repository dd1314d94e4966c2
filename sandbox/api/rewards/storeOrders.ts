import {
  clickConfirmReceiveOrderApi,
  createOrderApi,
  ensurePayApi,
  getOrderDetailApi,
  getOrderExpressApi,
  getOrderList,
  getSettlementInfoApi,
  type EnergyOrder,
} from '../../../src/api/energyStore'
import { answer, page, refuse } from '../../answer'
import { amountIn, payWithEnergy, placeStoreOrder, specsIn } from '../../world/rewards/exchange'
import { pictureAs } from '../../world/rewards/goods'
import { parcelOf } from '../../world/rewards/parcels'
import {
  costOf,
  moveTo,
  storeOrderOf,
  storeOrdersOf,
  type StoreOrder,
  type StoreStage,
} from '../../world/rewards/storeOrders'
import { timeText } from '../../world/state'

const statusTexts: Record<StoreStage, string> = {
  unpaid: '待支付',
  paid: '待发货',
  shipped: '待收货',
  received: '已完成',
  cancelled: '已取消',
}
/** By the list's `status`; 0 asks for all. */
const askedStages: Record<string, StoreStage> = { 1: 'paid', 2: 'shipped', 3: 'received' }

function placeAndDetail({ name, fullAddressName, detail }: StoreOrder['address']) {
  const place = fullAddressName.slice(name.length).trim()
  return detail.startsWith(place) ? detail : place + detail
}

function energyOrder(order: StoreOrder): EnergyOrder {
  const { goods, specs, count, address, times } = order
  return {
    orderNo: order.number,
    orderStatusDesc: statusTexts[order.stage],
    createTime: timeText(times.unpaid),
    totalNum: count,
    totalPrice: costOf(order),
    totalPostage: '0.00',
    realName: address.realName ?? '',
    userPhone: address.phone ?? '',
    addressProvince: address.province,
    addressCity: address.city,
    addressDistrict: address.district,
    addressDetail: placeAndDetail(address),
    packageExpressId: times.shipped ? order.parcelId : undefined,
    goodsList: [
      {
        goodsName: goods.name,
        goodsImage: pictureAs(goods, specs),
        goodsNum: count,
        goodsSpecValue: JSON.stringify(specs),
        retailPrice: goods.price,
      },
    ],
  }
}

const theOnly = <Line>(lines: Line[]) =>
  lines.length === 1 ? lines[0] : refuse('每次只能兑换一种商品')

answer(getSettlementInfoApi, ({ body }) => {
  const asked = theOnly(body.orderGoodsList)
  const { goods, count } = amountIn(asked)
  const line = {
    goodsId: goods.id,
    goodsName: goods.name,
    goodsNum: count,
    goodsSpecValue: asked.goodsSpecValue,
    image: pictureAs(goods, specsIn(goods, asked.goodsSpecValue)),
    price: goods.price,
  }
  return { orderGoodsList: [line], totalNum: count, postage: 0 }
})

answer(createOrderApi, ({ body, user }) => ({
  orderNo: placeStoreOrder(user.id, theOnly(body.orderGoodsList), body.addressId).number,
}))

answer(ensurePayApi, ({ body, user }) => payWithEnergy(user.id, body.orderNo))

answer(getOrderList, ({ query, user }) => {
  const stage = askedStages[query.status]
  const orders = storeOrdersOf(user.id).filter((order) => !stage || order.stage === stage)
  return page(orders.map(energyOrder), query)
})

answer(getOrderDetailApi, ({ query, user }) => energyOrder(storeOrderOf(user.id, query.orderNo)))

answer(getOrderExpressApi, ({ body, user }) =>
  parcelOf(
    storeOrdersOf(user.id).find(
      ({ parcelId, times }) => times.shipped && parcelId === body.orderExpressId,
    ) ?? refuse('暂无物流信息'),
  ),
)

answer(clickConfirmReceiveOrderApi, ({ body, user }) =>
  moveTo(storeOrderOf(user.id, body.orderNo), 'received'),
)
