import type { orderKind, SingleLessonDetail } from '@/api/order'
import type { Checkout } from '@/features/pay/useCreateThenPay'
import type { Queries } from '@/host/pages'
import type { StatusTable } from './statuses'

/** All in which the details of door lessons and of gym lessons differ, but for their blocks. */
export interface LessonKind<Order extends SingleLessonDetail> {
  title: string
  /** For the screening, the cancellation, the evaluation and the tip. */
  type: typeof orderKind.door | typeof orderKind.gym
  /** Under which a complaint is filed. */
  reportType: 1 | 6
  statuses: StatusTable<Order>
  checkout: Checkout
  /** What the training record is told beside the order's number. */
  record?: (order: Order) => Partial<Queries['subPackages/order/suggestIndex']>
  paidAt: (order: Order) => string | null
  /** Whether a waiting order shows the clock and "更换教练". Without it, every one does. */
  showsWait?: (order: Order) => boolean
}
