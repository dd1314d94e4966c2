import { orderKind, type OrderKind } from '../../../src/api/order'
import { refuse } from '../../answer'
import { now } from '../state'
import { happen, timeOf, type Order } from './orders'
import { cancelWithRefund } from './refunds'
import { canHappen } from './stages'

const minute = 60_000

const ofKind: Record<OrderKind, string[]> = {
  [orderKind.door]: ['地址填写错误', '家里临时不方便'],
  [orderKind.online]: ['网络或设备出了问题'],
  [orderKind.gym]: ['上课地点太远'],
  [orderKind.package]: ['想换一个课包'],
}

/** `pattern`: 1 a published order, 2 a booked one, 3 a free coach, 4 a lesson of a package. */
export const reasonsFor = (kind: OrderKind, pattern: number) => [
  '计划有变，时间不合适',
  '身体不适，无法上课',
  pattern === 1 ? '等了太久，没有教练接单' : '想换一位教练',
  ...ofKind[kind],
  '其他原因',
]

export function rulesFor(kind: OrderKind, pattern: number) {
  const paidBack = '取消后费用全额原路退回，已使用的优惠券和次卡同时退还。'
  // A free coach's lesson, published or not, has no booked time.
  const isUntimed = kind === orderKind.gym && (pattern === 1 || pattern === 3)
  const when = isUntimed ? '开始上课前都可以取消。' : '教练接单后，距离上课30分钟以上可以取消。'
  const rules =
    kind === orderKind.package
      ? [
          '未支付的课包可以随时取消。',
          '已生效的课包请在“上课记录”中申请退款，剩余课时费用原路退回。',
        ]
      : [
          when,
          '支付超过5分钟后，教练可能已在为你准备，取消时需要再次确认。',
          pattern === 4 ? '取消后本节课时退回课包，可以重新预约。' : paidBack,
        ]
  return ['取消规则', ...rules.map((rule, index) => `${index + 1}. ${rule}`)].join('\n')
}

/** The coach is on the way. At a gym that holds only once the coach is ready. */
const isTooLate = ({ kind, stage, startsAt }: Order) =>
  (stage === 'ready' || (stage === 'accepted' && kind !== orderKind.gym)) &&
  startsAt !== undefined &&
  startsAt - now() <= 30 * minute

/**
 * Gives up an unpaid order or cancels a paid one. False, and nothing has changed: the payment is
 * more than five minutes old, and the user wants to be asked again then.
 */
export function cancel(order: Order, { reason = '', asksAgain = false }) {
  if (order.stage === 'unpaid') {
    happen(order, 'giveUp', 'user')
    return true
  }
  if (!canHappen(order, 'cancel', 'user')) refuse('订单状态已变化，请刷新后重试')
  if (order.kind === orderKind.package) refuse('已生效的课包请在“上课记录”中申请退款')
  if (isTooLate(order)) refuse('距离上课不足30分钟，无法取消')
  if (reason.length > 50) refuse('取消原因不能超过50字')
  if (asksAgain && now() - timeOf(order, 'paid')! > 5 * minute) return false
  cancelWithRefund(order, { reason })
  return true
}
