import type { PayInfo } from '@/api/pay'
import type { Checkout } from './useCreateThenPay'

declare module '@/host/pages' {
  interface Queries {
    'subPackages/pay/pay': Checkout & {
      payInfo: PayInfo
      orderNumber?: string
    }
    /** The checkout passes on what it was told. */
    'subPackages/pay/paySuccess': {
      orderNumber: string
      type?: string
      orderMode?: string
      pageType?: string
      route?: string
    }
  }
}
