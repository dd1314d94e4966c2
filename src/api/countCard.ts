import { get, post } from './endpoint'
import type { Numeric, PageQuery, PageResult } from './model'

/** A prepaid card of the user for a number of lessons of one course in one city. */
export interface CountCard {
  id: string
  cardNo: string
  /** 1 in use, 2 used up, 3 expired. */
  cardStatus: number
  /** The name of the card's kind. */
  typeName: string
  measuredName: string
  /** Lessons that the card was sold with. */
  measuredCount: number
  /** Lessons left. */
  measuredRemainderCount: number
  /** Of one lesson, in fen. */
  measuredUnitPrice: Numeric
  /** The id of the course that it is good for. */
  courseType: string
  courseTypeName: string
  /** The kind of the course, 1: at the user's door. */
  type: number
  cityName: string
  validityStartDate: string
  validityEndDate: string
  /** The terms. */
  remark: string
  /** How it was bought, told with a single card. */
  payTypeName?: string
  /** In fen. */
  payPrice?: Numeric
  payTime?: string
  orderNo?: string
  /** A place. */
  label?: string
}

/** A card on sale. */
export interface CountCardProduct {
  id: string
  name: string
  /** The name of the card's kind. */
  typeName: string
  cityName: string
  /** The id of the course that it is good for. */
  courseType: string
  courseTypeName: string
  /** The kind of the course, 1: at the user's door. */
  type: number
  measuredPrice: Numeric
  /** Lessons on the card. */
  measuredCount: number
  /** Days from the purchase. */
  validityDay: number
  /** The terms. */
  remark: string
}

/** Lessons taken from a card or given back to it. */
export interface CountCardUseRecord {
  courseTypeName: string
  /** 2: given back. */
  transactionType: number
  useMeasuredCount: number
  /** Set: the count stands out in red. */
  type?: Numeric | null
  orderNo: string
  showTime: string
}

/** The cards on sale in a city, or those good for one course. */
export const getList = get<
  PageQuery & { cityCode: string; courseType?: string },
  PageResult<CountCardProduct>
>('/qen-user/api/measured/shopCards')

/** Orders a card and answers the order number. */
export const createOrder = post<{ measuredId: string; payAmount: Numeric }, string>(
  '/qen-user/api/measuredOrder/createOrder',
)
