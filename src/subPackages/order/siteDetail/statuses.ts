import { bookingMode, siteKind, type SiteOrderDetail } from '@/api/order'
import {
  alike,
  isFarOff,
  payHint,
  takesComplaints,
  type StatusTable,
} from '@/features/orders/detail/statuses'

/** With a free coach no time is booked that could be too near. */
const canCancel = (order: SiteOrderDetail) =>
  order.orderType === siteKind.freeCoach || isFarOff(order)

/** The user waits for the coach whom they chose, not for any to take the order. */
export const hasChosenCoach = ({ orderMode }: SiteOrderDetail) =>
  orderMode !== bookingMode.published

export const SiteOrderStatus: StatusTable<SiteOrderDetail> = {
  0: { banner: 'clock', phase: 'pay', hint: payHint },
  9: { banner: 'clock' },
  1: {
    banner: 'booked',
    phase: 'wait',
    hint: (order) => (hasChosenCoach(order) ? '若8分钟内教练未接单，订单将自动取消。' : undefined),
    actions: ['toIM', 'toPhone', ['toCancel', canCancel]],
  },
  2: {
    banner: 'coach',
    hint: '教练已经接单，将按时出发，请您耐心等待哦!',
    actions: ['toIM', 'toPhone', 'toCancel'],
  },
  3: {
    banner: 'done',
    isUnderWay: true,
    phase: 'start',
    actions: ['toIM', 'toPhone', ['toCancel', canCancel]],
  },
  10: { banner: 'done', isUnderWay: true, actions: ['toIM', 'toPhone'] },
  4: { banner: 'clock', phase: 'lesson', actions: ['toIM', 'lookHeahlt', 'toReport', 'endLesson'] },
  17: { banner: 'coach', text: '上课中', phase: 'timeUp', actions: ['lookHeahlt', 'toReport'] },
  // Finished
  ...alike([5, 14], { banner: 'done', actions: ['lookHeahlt', 'toReport', 'toReward'] }),
  6: { banner: 'done', actions: ['toReport', 'toReward'] },
  12: { banner: 'done', actions: ['toReport'] },
  19: { banner: 'done', actions: ['lookHeahlt'] },
  // Cancelled, closed or refunded
  13: { banner: 'done', actions: [['toReport', takesComplaints]] },
  20: { banner: 'closed', actions: ['lookHeahlt'] },
  ...alike([7, 8, 15], { banner: 'closed', actions: ['toReport'] }),
  ...alike([16, 18], { actions: ['toReport'] }),
}
