import { orderKind, commentState, siteKind, type OrderKind, type OrderListItem } from '@/api/order'
import { dayjs } from '@/common/beijing'

export interface ListedOrder extends OrderListItem {
  /** Minutes until the lesson, as it was when the order arrived; 0 without a booked time. */
  showTime: number
}

export const listed = (order: OrderListItem): ListedOrder => ({
  ...order,
  showTime: order.startTime ? Math.round(dayjs(order.startTime).diff() / 60_000) : 0,
})

export const actionLabels = {
  cancel: '取消订单',
  detail: '查看详情',
  pay: '付款',
  classroom: '去上课',
  screening: '查看健康筛查',
  start: '开始上课',
  evaluate: '前往评价',
  evaluation: '查看评价',
  record: '训练记录',
  end: '确认下课',
}
export type Action = keyof typeof actionLabels

/** What brings an order on stands out. */
export const mainActions: Action[] = ['pay', 'classroom', 'start', 'evaluate', 'end']

type Rule = (order: ListedOrder) => boolean

const statusIn =
  (...statuses: number[]): Rule =>
  ({ status }) =>
    statuses.includes(status)

/** In the `early` statuses at any time, in the `late` ones only while there is time. */
const cancellable =
  (early: number[], late: number[]): Rule =>
  ({ status, showTime, type, orderType }) => {
    // With a free coach no hour is booked.
    const hasTime = showTime > 30 || (type === orderKind.gym && orderType === siteKind.freeCoach)
    return early.includes(status) || (late.includes(status) && hasTime)
  }

const evaluate: Rule = ({ isComment }) => isComment === commentState.due
const evaluation: Rule = ({ isComment }) => isComment === commentState.given
const record: Rule = ({ showTrainButton }) => showTrainButton

/** The buttons of each kind from left to right, and when they show. */
const buttons: Record<OrderKind, Partial<Record<Action, Rule>>> = {
  [orderKind.door]: {
    cancel: cancellable([0, 9], [1, 10]),
    detail: statusIn(5, 8, 16),
    pay: statusIn(0),
    screening: statusIn(2, 3, 4, 19, 20),
    start: statusIn(1),
    evaluate,
    evaluation,
    record,
    end: statusIn(2),
  },
  [orderKind.online]: {
    cancel: cancellable([20, 21], [24]),
    detail: () => true,
    pay: statusIn(20),
    classroom: statusIn(26, 27),
    evaluate,
    evaluation,
  },
  [orderKind.gym]: {
    cancel: cancellable([0, 2], [1, 3]),
    screening: statusIn(4, 5, 14, 17, 19, 20),
    detail: statusIn(10, 12, 13),
    pay: statusIn(0),
    start: statusIn(3),
    evaluate,
    evaluation,
    record,
    end: statusIn(4),
  },
  [orderKind.package]: {
    cancel: statusIn(0),
    pay: statusIn(0),
    detail: ({ status }) => status !== 0,
  },
}

export function actionsOf(order: ListedOrder) {
  const rules = buttons[order.type] ?? {}
  return (Object.keys(rules) as Action[]).filter((action) => rules[action]?.(order))
}

const deletable: Partial<Record<OrderKind, number[]>> = {
  [orderKind.door]: [3, 4, 5, 6, 8, 19],
  [orderKind.gym]: [5, 6, 7, 9, 10, 12, 13, 14],
  [orderKind.package]: [1, 2, 8],
}
/** A refund under way shares its status with the one that has arrived; only its name tells. */
export const canDelete = ({ type, status, statusName }: OrderListItem) =>
  !!deletable[type]?.includes(status) && statusName !== '退款中'

/** What cost nothing has no refund to show. */
export const hasRefund = ({ status, payType }: OrderListItem) =>
  [8, 13, 16, 29, 31, 35].includes(status) && payType !== 200
