import type { ReportTargetType } from '@/api/community'
import type { ScreeningQuestion } from './screening/questions'

interface OfOrder {
  orderNumber: string
}

declare module '@/host/pages' {
  interface Queries {
    /** `type`: the order's kind. 7 is a gym or free-coach lesson, any other one at the door. */
    'subPackages/order/evaluation': OfOrder & { type: number }
    'subPackages/order/lookResult/evaluation': OfOrder
    'subPackages/order/lookResult/evaluation1': OfOrder
    /** Over the training records it takes the order, over a chat the card's profile. */
    'subPackages/order/getPersonInfo': { orderNumber?: string; preClassFitnessId?: string }
    'subPackages/order/bodyMsg': { orderNo: string }
    /** `type`: 1 a door order, 2 an online one, 6 any other. */
    'subPackages/order/report': OfOrder & { type: ReportTargetType }
  }

  interface Published {
    'subPackages/order/evaluation': {
      readonly questionnaireList: ScreeningQuestion[]
      readonly type: string
      readonly orderNumber: string
    }
  }
}
