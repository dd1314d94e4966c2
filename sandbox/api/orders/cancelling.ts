import {
  cancelList,
  cancelNewDoor,
  cancelOnline,
  cancelPrivate,
  cancelReasonList,
  cancelSites,
  getRefund,
  userCancel,
} from '../../../src/api/order'
import { answer, refuse } from '../../answer'
import { cancel, reasonsFor, rulesFor } from '../../world/orders/cancelling'
import { orderOf } from '../../world/orders/orders'
import { amountOf, refundOf, refundStates } from '../../world/orders/refunds'
import { billOf, paymentOf } from '../../world/pay/payments'
import { orderOfKind, textOf } from './detail'

function reasonSet(type: string, pattern: number) {
  const kind = ([1, 2, 4, 7] as const).find((one) => one === Number(type)) ?? refuse('订单类型有误')
  return {
    explain: rulesFor(kind, pattern),
    reason: reasonsFor(kind, pattern).map((name) => ({ name })),
  }
}

answer(cancelList, ({ query }) => reasonSet(query.type, Number(query.pattern)))
answer(cancelReasonList, ({ query }) => reasonSet(query.type, 2))

for (const [endpoint, kind] of [
  [cancelNewDoor, 1],
  [userCancel, 1],
  [cancelOnline, 2],
  [cancelPrivate, 4],
  [cancelSites, 7],
] as const) {
  answer(endpoint, ({ user, body }) => {
    const order = orderOfKind(kind, user.id, body.orderNumber)
    const wish = { reason: body.cancelReason ?? '', asksAgain: body.isTimeValidate === false }
    return cancel(order, wish) ? null : { isAlert: true }
  })
}

answer(getRefund, ({ user, query }) => {
  const order = orderOf(user.id, query.orderNumber)
  const refund = refundOf(order) ?? refuse('该订单没有退款记录')
  const { state, times, parts, reason } = refund
  const platform = paymentOf(billOf(user.id, order.number))?.method === 'alipay' ? '支付宝' : '微信'
  const price = amountOf(refund).toFixed(2)
  const step = (remark: string, detailRemark: string, at?: number) => ({
    remark,
    detailRemark,
    date: textOf(at),
  })
  const end =
    state === 'failed'
      ? [
          step('渠道受理', `${platform}已收到退款请求`, times.underWay),
          step('退款失败', `${platform}账户状态异常，退款未能到账`, times.failed),
        ]
      : [step('退款到账', `${price}元退回你的${platform}账户`, times.done)]
  return {
    refundStatus: refundStates.indexOf(state),
    cancelList: [
      step('发起退款', `订单已取消${reason ? `（${reason}）` : ''}，退款申请已提交`, times.begun),
      step('退款处理', `平台审核通过，交由${platform}处理`, times.underWay),
      ...end,
    ],
    price,
    priceDetail: parts.map(({ title, value }) => ({ title, value: value.toFixed(2) })),
    platform,
  }
})
