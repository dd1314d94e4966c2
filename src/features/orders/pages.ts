import type { CourseInfo } from '@/api/booking'
import type { ReminderType, SiteKind } from '@/api/order'

interface OfOrder {
  orderNumber: string
}

interface BooksAgain {
  /** The course for the order page above. */
  readonly infoCourse: Partial<CourseInfo>
}

declare module '@/host/pages' {
  interface Queries {
    'subPackages/order/doorDetail': OfOrder
    'subPackages/order/onlineDetail': OfOrder
    'subPackages/order/siteDetail': OfOrder
    'subPackages/order/PrivateDetail': OfOrder
    /** With a free coach it shows these times in place of the booked ones. */
    'subPackages/order/suggestIndex': OfOrder & {
      orderType?: SiteKind
      realityStartTime?: string | null
      realityEndTime?: string | null
    }
    'subPackages/order/classroom': OfOrder
    'subPackages/order/refundDetail': OfOrder & { type?: number }
    /** `route`: the order's own page, "doorDetail" or "siteDetail". */
    'subPackages/order/tipShowView': OfOrder & { type: ReminderType; route?: string }
  }

  interface Published {
    'subPackages/order/doorDetail': BooksAgain
    'subPackages/order/siteDetail': BooksAgain
  }
}
