import type { EvaluationKind } from '@/api/booking'
import type { CancelPattern, OrderKind, RefundRecord } from '@/api/order'

declare module '@/host/pages' {
  interface Queries {
    'subPackages/order/cancelOrder': {
      orderNumber: string
      type: OrderKind
      pattern: CancelPattern
    }
    'subPackages/order/calloff': { orderNumber: string; type: OrderKind }
    'subPackages/order/progressDetail': { info: RefundRecord }
    'subPackages/order/evaluate': { orderNumber: string; type: EvaluationKind }
    /** The order kind `gym` shows the coach's evaluation and the gym's. */
    'subPackages/order/viewEvaluate': { orderNumber: string; type: EvaluationKind }
    'subPackages/order/reward': {
      orderNumber: string
      coachId: string
      coachName?: string
      coachAvatar?: string
      type: OrderKind
    }
  }
}
