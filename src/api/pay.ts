import type { CourseKind } from './booking'
import { get, post } from './endpoint'
import type { Numeric } from './model'

/**
 * What the checkout collects for: a lesson, 7 a gym order paid from its own page, 10 a deposit,
 * "count" a count card, "euro" coins; the rest are memberships.
 */
export type PayKind =
  CourseKind | 7 | 10 | 'count' | 'euro' | 'sorvek_user' | 'dong_dong' | 'pair_link'

/** What the checkout has to collect. */
export interface PayInfo {
  /** The number of the order being paid. */
  outTradeNo: string
  /** The deadline, "2026-01-31 08:30:00". A tip has none. */
  lastTime?: string | null
  /** What is paid, in words. */
  subject?: string | null
  /** In yuan. 0: nothing to pay, the order only needs to be confirmed. */
  totalFee: Numeric
}

export interface MobilePayRequest extends PayInfo {
  paid: 0
  /** "1" Alipay, "2" WeChat Pay, 200 when nothing is due. */
  payType: '1' | '2' | 200
  payWay: 2
}

/** What WeChat Pay needs to open. */
export interface WechatPayOrder {
  appid: string
  nonceStr: string
  package: string
  partnerId: string
  prepayId: string
  timeStamp: Numeric
  sign: string
}

/** A payment as the pay result shows it. */
export interface PayResult {
  /** In yuan. */
  payAmount: Numeric
  createTime: string
  payTypeName: string
}

/** Asks what is due for an order of any kind. */
export const toPay = post<{ orderNumber: string }, PayInfo>('/qen-pay/api/apy/toPay')

/**
 * Starts the payment with a provider. Alipay is opened with the answered text, WeChat Pay with the
 * record. The header `os` names the phone's system.
 */
export const mobilePay = post<MobilePayRequest, WechatPayOrder | string>(
  '/qen-pay/api/apy/mobilePay',
)

/** Whether the provider has reported the payment. The doubled prefix belongs to the address. */
export const mobilePayOrder = get<{ orderNumber: string }, boolean>(
  '/qen-pay/qen-pay/api/apy/mobilePayOrder',
)

/** Refused when the order can no longer be paid. */
export const payOrderCheck = get<{ orderNo: string }, void>('/qen-coach/v2/api/coach/order/check')
