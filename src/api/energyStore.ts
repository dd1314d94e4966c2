/** The store where energy buys things: its goods, the exchange and the orders. */
import type { Address } from './address'
import { get, post, postOnce } from './endpoint'
import type { Numeric, PageQuery, PageResult } from './model'

export interface EnergyGoods {
  id: string
  storeName: string
  /** One line under the name. */
  storeInfo?: string
  /** In energy. */
  price: number
  /** How often it was exchanged, ever and this month. */
  sale: number
  monthSales?: number
  image: string
  /** More pictures, joined by ",". */
  sliderImage?: string
  /** HTML whose markup is escaped. */
  description?: string
  /** What can be chosen: a list of `GoodsRule` as JSON text. */
  ruleValue?: string
  /** It can be exchanged now. */
  canExchangeGoods?: boolean
}

/** A choice, such as the colour. */
export interface GoodsRule {
  ruleName: string
  list: string[]
}

/** What was chosen. */
export interface GoodsSpec {
  ruleName: string
  ruleValue: string
}

interface GoodsLine {
  goodsId: string
  /** In energy. */
  price: number
  /** A list of `GoodsSpec` as JSON text. */
  goodsSpecValue: string
}

/** What the user is about to exchange. */
export interface ChosenGoods extends GoodsLine {
  goodsName: string
  goodsNum: number
  image: string
  /** Where it goes to; empty when no address was picked with the goods. */
  addForm: Partial<Address>
}

export interface EnergySettlement {
  orderGoodsList: Omit<ChosenGoods, 'addForm'>[]
  totalNum: number
  /** In yuan; 0: free. */
  postage: Numeric
}

/** How the payment with energy went. */
export interface EnergyPayResult {
  successPay: boolean
  payIntegral?: number | null
  failReason?: string | null
}

export interface EnergyOrder {
  orderNo: string
  /** "待发货", "待收货", "已完成" or "已取消". */
  orderStatusDesc: string
  createTime: string
  totalNum: number
  /** In energy. */
  totalPrice: number
  /** In yuan, as "0.00". */
  totalPostage: Numeric
  realName: string
  userPhone: string
  addressProvince: string
  addressCity: string
  addressDistrict: string
  addressDetail: string
  /** Of the parcel. */
  packageExpressId?: string
  goodsList: {
    goodsName: string
    goodsImage: string
    goodsNum: number
    /** A list of `GoodsSpec` as JSON text. */
    goodsSpecValue: string
    /** Of one, in energy. */
    retailPrice: number
  }[]
}

/** The way of a parcel, its latest step first. */
export interface EnergyExpress {
  deliveryName: string
  deliveryNo: string
  expressList: { actionName: string; acceptStation: string; acceptTime: string }[]
}

/** What energy buys. */
export const integralProductPage = get<PageQuery, PageResult<EnergyGoods>>(
  '/qen-shop/api/storeProduct/integralProduct/page',
)

/** One of the goods. `liveId`: the live class that led to it, or empty. `source` 3: the store. */
export const getStoreProductMes = get<{ id: string; liveId: string; source: 3 }, EnergyGoods>(
  '/qen-shop/v1/api/storeProduct/detail',
)

/** The user's energy account. */
export const getMyCreditMineApi = get<object, void>('/qen-user/app/credit/mine')

/** Refuses what the user may not exchange, or can't afford. */
export const getStoreProductCanConversionApi = get<{ goodsId: string; goodsNum: number }, void>(
  '/qen-shop/api/storeProduct/canConversion',
)

/** Where parcels can go (1). */
export { getList as getAddressListApi } from './address'

/** What an exchange costs with its postage. */
export const getSettlementInfoApi = post<{ orderGoodsList: ChosenGoods[] }, EnergySettlement>(
  '/qen-shop/api/storeOrder/getSettlementInfo',
  { reads: true },
)

/** Orders the goods. The next call pays for them: an order without it takes nothing. */
export const createOrderApi = post<
  {
    orderGoodsList: (GoodsLine & { goodsNum: string })[]
    orderType: 3
    type: 2
    postage: number
    addressId: string
  },
  { orderNo: string }
>('/qen-shop/v1/api/storeOrder/createOrder')

/** Pays an order with the user's energy. */
export const ensurePayApi = postOnce<{ orderNo: string }, EnergyPayResult>(
  '/qen-shop/api/storeOrder/ensurePay',
)

/** The user's orders: 0 all, 1 to be sent, 2 on their way, 3 received. */
export const getOrderList = get<PageQuery & { status: 0 | 1 | 2 | 3 }, PageResult<EnergyOrder>>(
  '/qen-shop/api/storeOrder/integralOrder/list',
)

/** One order. */
export const getOrderDetailApi = get<{ orderNo: string }, EnergyOrder>(
  '/qen-shop/api/storeOrder/detail',
)

/** Where a parcel is. */
export const getOrderExpressApi = post<{ orderExpressId: string }, EnergyExpress>(
  '/qen-shop/api/orderExpress/query',
  { reads: true },
)

/** Confirms that a parcel has arrived. */
export const clickConfirmReceiveOrderApi = postOnce<{ orderNo: string }, void>(
  '/qen-shop/api/storeOrder/confirmReceiveOrder',
)
