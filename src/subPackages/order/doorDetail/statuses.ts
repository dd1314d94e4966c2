import type { DoorOrderDetail } from '@/api/order'
import {
  alike,
  isFarOff,
  payHint,
  takesComplaints,
  type StatusTable,
} from '@/features/orders/detail/statuses'

const aroundLesson = ['toPolice', 'toIM', 'toPhone'] as const
const inClass = ['toPolice', 'lookHeahlt', 'toReport'] as const

export const DoorOrderStatus: StatusTable<DoorOrderDetail> = {
  0: { banner: 'clock', phase: 'pay', hint: payHint },
  9: {
    banner: 'clock',
    phase: 'wait',
    hint: '8分钟内教练未接单，订单将自动取消。',
    actions: ['toIM', 'toPhone', 'toCancel'],
  },
  10: {
    banner: 'coach',
    hint: '教练已经接单，请您耐心等待哦!',
    actions: [...aroundLesson, ['toCancel', isFarOff]],
  },
  15: { isUnderWay: true, actions: [...aroundLesson] },
  1: { banner: 'booked', phase: 'start', actions: [...aroundLesson, ['toCancel', isFarOff]] },
  2: { banner: 'clock', phase: 'lesson', actions: [...inClass, 'endLesson'] },
  21: { banner: 'clock', text: '上课中', phase: 'timeUp', actions: [...inClass] },
  ...alike([3, 4, 19], { banner: 'done', actions: ['lookHeahlt', 'toReport', 'toReward'] }),
  // Refunds
  16: { banner: 'done', actions: ['toReport'] },
  8: { banner: 'done', actions: [['toReport', takesComplaints]] },
  // Cancelled or closed
  20: { banner: 'closed', actions: ['lookHeahlt'] },
  ...alike([5, 6, 7], { banner: 'closed', actions: ['toReport'] }),
  18: { actions: ['toReport'] },
}
