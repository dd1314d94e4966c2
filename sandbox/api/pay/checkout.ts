import type { Contract, EndpointInfo } from '../../../src/api/endpoint'
import { queryPayInfo } from '../../../src/api/booking'
import { mobilePay, mobilePayOrder, payOrderCheck, toPay } from '../../../src/api/pay'
import { answer, refuse } from '../../answer'
import {
  billInWallet,
  billOf,
  checkPayable,
  confirmFree,
  methodNames,
  payInWallet,
  paymentOf,
  toWallet,
} from '../../world/pay/payments'
import { timeText } from '../../world/state'
import { toFen } from '../../world/wallet/money'

answer(toPay, ({ user, body: { orderNumber } }) => {
  const bill = billOf(user.id, orderNumber)
  return {
    outTradeNo: bill.number,
    lastTime: Number.isFinite(bill.payUntil) ? timeText(bill.payUntil) : null,
    subject: bill.subject,
    totalFee: bill.amount.toFixed(2),
  }
})

answer(payOrderCheck, ({ user, query: { orderNo } }) => checkPayable(billOf(user.id, orderNo)))

answer(mobilePay, ({ user, body: { outTradeNo, payType, totalFee } }) => {
  const bill = billOf(user.id, outTradeNo)
  if (toFen(totalFee) !== toFen(bill.amount)) refuse('支付金额有误，请重新下单')
  if (Number(payType) === 200) {
    confirmFree(bill)
    return ''
  }
  if (payType === '1') {
    return new URLSearchParams({
      subject: bill.subject,
      total_amount: bill.amount.toFixed(2),
      sign: toWallet(bill, 'alipay'),
    }).toString()
  }
  if (payType !== '2') refuse('暂不支持该支付方式')
  const prepayId = toWallet(bill, 'wechat')
  return {
    appid: 'wx0000000000000000',
    nonceStr: prepayId.slice(0, 16),
    package: 'Sign=WXPay',
    partnerId: '1900000109',
    prepayId,
    timeStamp: Math.floor(Date.now() / 1000),
    sign: prepayId.slice(16),
  }
})

answer(mobilePayOrder, ({ user, query }) => !!paymentOf(billOf(user.id, query.orderNumber)))

answer(queryPayInfo, ({ user, query }) => {
  const bill = billOf(user.id, query.orderNumber)
  const payment = paymentOf(bill) ?? refuse('订单尚未支付')
  return {
    payAmount: bill.amount.toFixed(2),
    createTime: timeText(payment.at),
    payTypeName: methodNames[payment.method],
  }
})

/**
 * The wallets' own service, which the phone's wallet asks: what there is to pay, and to pay it.
 * `secret` is the `sign` of an Alipay order or the `prepayId` of a WeChat order.
 */
export const ofWallets = <Reply, Input = { secret: string }>(
  method: 'GET' | 'POST',
  path: string,
) =>
  ({ method, path: `/qen-wallet/${path}`, writes: method === 'POST' }) as EndpointInfo &
    Contract<Input, Input, Reply>

answer(
  ofWallets<{ subject: string; amount: string }>('GET', 'bill'),
  ({ query: { secret } }) => {
    const { subject, amount } = billInWallet(secret) ?? refuse('支付订单无效')
    return { subject, amount: amount.toFixed(2) }
  },
  { open: true },
)
answer(
  ofWallets<{ paid: boolean }>('POST', 'pay'),
  ({ body: { secret } }) => ({ paid: payInWallet(secret) }),
  { open: true },
)
