import type { OnlineOrderDetail } from '@/api/order'
import { alike, isFarOff, type StatusTable } from '@/features/orders/detail/statuses'

/** The lesson and the order around it, as one record in the words of the other kinds. */
export const recordOf = (
  orderNumber: string,
  { personalOnlineLiveVo: lesson, ...order }: OnlineOrderDetail,
) => ({
  ...lesson,
  ...order,
  orderNumber,
  status: order.orderStateNum,
  statusName: order.orderState,
  coachId: lesson.coachUserId,
})

export type OnlineOrder = ReturnType<typeof recordOf>

const withCoach = ['toIM', 'toPhone'] as const

export const OnlineOrderStatus: StatusTable<OnlineOrder> = {
  20: { banner: 'clock', phase: 'pay' },
  21: { banner: 'clock', phase: 'wait', actions: ['toCancel'] },
  24: { banner: 'assigned', actions: [...withCoach, ['toCancel', isFarOff]] },
  26: { banner: 'clock', phase: 'paused', actions: [...withCoach, 'toClassroom'] },
  27: { banner: 'clock', phase: 'lesson', actions: [...withCoach, 'toClassroom'] },
  ...alike([25, 33, 37], { banner: 'done', actions: ['toReport', 'toReward'] }),
  ...alike([34, 35], { banner: 'done', actions: ['toReport'] }),
  29: { banner: 'done' },
  ...alike([31, 38], { banner: 'closed', actions: ['toReport'] }),
  ...alike([30, 32], { banner: 'closed' }),
}
