import {
  mobilePay,
  payOrderCheck,
  type MobilePayRequest,
  type PayInfo,
  type WechatPayOrder,
} from '@/api/pay'
import { dayjs } from '@/common/beijing'
import { isNumeric, isText, optional, recordOf } from '@/common/query'
import { isIos, systemName } from '@/host/system'
import { requestPayment, useAlipaySandbox, type PaymentReport } from '@/host/wallet'
import { settings } from '@/settings'

/** "1" Alipay, "2" WeChat Pay. */
export type PayMethod = Exclude<MobilePayRequest['payType'], 200>

const hasPayFields = recordOf<PayInfo>({
  outTradeNo: isText,
  lastTime: optional(isText),
  subject: optional(isText),
  totalFee: isNumeric,
})

/** Only an order with a number, an amount and, if any, a readable deadline can be paid. */
export const isPayInfo = (value: unknown): value is PayInfo =>
  hasPayFields(value) &&
  value.outTradeNo !== '' &&
  Number(value.totalFee) >= 0 &&
  (!value.lastTime || dayjs(value.lastTime).isValid())

/** Whether there is anything to charge. */
export const isDue = ({ totalFee }: PayInfo) => Number(totalFee) > 0

const wechatOrder = (order: WechatPayOrder) => ({
  appid: order.appid,
  noncestr: order.nonceStr,
  package: order.package,
  partnerid: order.partnerId,
  prepayid: order.prepayId,
  timestamp: order.timeStamp,
  sign: order.sign,
})

/** The test environments pay with play money. */
const isTest = () => settings.env === 1 || settings.env === 4

/**
 * Pays an order in the user's wallet. Answers what the wallet reports, or "free" when there was
 * nothing to charge: then the order is settled at once. Rejects when the backend refuses. Nothing
 * is paid, and no wallet opens, once `isWanted` denies it: the user may have left meanwhile.
 */
export async function payOrder(
  info: PayInfo,
  method: PayMethod,
  isWanted: () => boolean,
): Promise<PaymentReport | 'free'> {
  const { outTradeNo, lastTime, subject, totalFee } = info
  await payOrderCheck({ params: { orderNo: outTradeNo } })
  if (!isWanted()) return 'failed'
  const order = await mobilePay(
    {
      outTradeNo,
      lastTime,
      subject,
      totalFee,
      paid: 0,
      payType: isDue(info) ? method : 200,
      payWay: 2,
    },
    { header: { os: systemName() } },
  )
  if (!isDue(info)) return 'free'
  if (!isWanted()) return 'failed'
  if (!isIos() && isTest()) useAlipaySandbox()
  return requestPayment(
    method === '2'
      ? { provider: 'wxpay', orderInfo: wechatOrder(order as WechatPayOrder) }
      : { provider: 'alipay', orderInfo: order as string },
  )
}
