import { minutesUntil } from './figures'

/** What the bar at the bottom can offer, in the order in which it stands there. */
export const entries = {
  toPolice: { text: '紧急求助', icon: 'jjqz' },
  toIM: { text: '联系教练', icon: 'sx1' },
  toPhone: { text: '电话联系', icon: 'zdxy' },
  toService: { text: '联系客服', icon: 'contact' },
  lookHeahlt: { text: '查看健康筛查', icon: 'edit' },
  toCancel: { text: '取消订单', icon: 'cancel' },
  toReport: { text: '投诉举报', icon: 'tsjb' },
  toXLMsg: { text: '查看训练记录', icon: 'xljl' },
  toReward: { text: '服务打赏', icon: 'ds' },
  endLesson: { text: '提前下课', icon: 'success' },
  toClassroom: { text: '去上课', icon: 'sk' },
}

export type Action = keyof typeof entries

/** The picture before the status. An order that is under way mostly has one of its own. */
export const banners = {
  clock: { icon: 'model/time.png', isUnderWay: true },
  coach: { icon: 'coach/people1.png', isUnderWay: true },
  assigned: { icon: 'coach/time2.png', isUnderWay: true },
  booked: { icon: 'order/ydd.png', isUnderWay: true },
  done: { icon: 'order/success.png', isUnderWay: false },
  closed: { icon: 'order/cancel.png', isUnderWay: false },
}

/** What a detail page shows in one status. */
export interface StatusRow<Order> {
  banner?: keyof typeof banners
  /** The status is in red. The banner tells, unless this does. */
  isUnderWay?: true
  /** In place of the backend's name for the status. */
  text?: string
  /** What is going on: it decides the clock, the main button and, for `pay`, the bar. */
  phase?: 'pay' | 'wait' | 'start' | 'paused' | 'lesson' | 'timeUp'
  hint?: string | ((order: Order) => string | undefined)
  /** Beside the customer service and the training record, which need no status. */
  actions?: (Action | [Action, offeredIf: (order: Order) => boolean])[]
}

/** What a detail shows for each status of its order: banner, hint, clock and actions. */
export type StatusTable<Order> = Partial<Record<number, StatusRow<Order>>>

/** The same row for several statuses. */
export const alike = <Order>(statuses: number[], row: StatusRow<Order>): StatusTable<Order> =>
  Object.fromEntries(statuses.map((status) => [status, row]))

export const payHint = '请在倒计时内完成支付，超时预约将自动取消。'

/** A lesson can be cancelled until half an hour before it starts. */
export const isFarOff = ({ startTime }: { startTime: string | null }) =>
  minutesUntil(startTime) > 30

export const takesComplaints = (order: { afterSalesStatus: number | null }) =>
  order.afterSalesStatus !== 3

export interface WithStatus {
  status: number
  statusName: string
  showTrainButton?: boolean
}

/** What the table says about an order. A status that it doesn't know has no picture. */
export function viewOf<Order extends WithStatus>(table: StatusTable<Order>, order: Order) {
  const row = table[order.status] ?? {}
  const { text = order.statusName, phase, hint, actions = [] } = row
  const banner = row.banner && banners[row.banner]
  const offered = new Set<Action>(['toService'])
  if (order.showTrainButton) offered.add('toXLMsg')
  for (const action of actions) {
    if (typeof action === 'string') offered.add(action)
    else if (action[1](order)) offered.add(action[0])
  }
  return {
    banner: { icon: banner?.icon, isUnderWay: row.isUnderWay ?? banner?.isUnderWay, text },
    phase,
    hint: typeof hint === 'function' ? hint(order) : hint,
    actions:
      phase === 'pay' ? [] : (Object.keys(entries) as Action[]).filter((one) => offered.has(one)),
  }
}

export type StatusView = ReturnType<typeof viewOf>
