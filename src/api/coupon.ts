/** The user's coupons. */
import { get, post } from './endpoint'
import type { Numeric, PageQuery, PageResult } from './model'

export interface CouponInfo {
  id: string
  /** 1 an amount off, 2 a discount, 3 a trial price; others are worth nothing. */
  basicCouponType: Numeric
  /** Yuan off; tenths of the price still to pay, 8.5 for 85 %; or the price to pay in yuan. */
  couponPrice: Numeric
  /** What must be spent for an amount off, in yuan. 0: any sum. */
  useMinPrice: Numeric
  couponTitle: string
  /** Its terms. */
  couponDescription: string
  /** Its validity in words. */
  dateDescription: string
  /** Where it applies; may be empty. */
  cityName: string
  /** Its kind in words. */
  couponTypeTrans: string
  /** Among the user's coupons. */
  canUse?: boolean
  todayExpire?: boolean
  /** Among the old ones: 1 used, others expired. */
  useStatus?: number
  /** In a popup: a few words under the amount off. */
  moneyDescription?: string
}

/** How many coupons for courses the user has. */
export const getTotal = get<object, { courseCount: number }>(
  '/qen-user/api/user/coupon/userCouponListCount',
)

/** The user's coupons; 3: those for courses. */
export const getList = get<PageQuery & { couponType: 3 }, PageResult<CouponInfo>>(
  '/qen-user/api/user/coupon/userCouponList',
)

/** The user's old coupons: 1 used, 2 expired. */
export const getHis = get<PageQuery & { type: 1 | 2 }, PageResult<CouponInfo>>(
  '/qen-user/api/user/coupon/userCouponHistoryRecord',
)

/** A key that opens a coupon page of the web site as the signed-in user. */
export const shortKey = post<object, string>('/qen-basic-resource/v2/activity/short-key')

/** What a coupon activity gives away. */
export const couponDetails = get<object, void>('/qen-basic-resource/v2/grab-coupon/activity/one')
