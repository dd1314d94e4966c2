import type { PayInfo } from '@/api/pay'
import type { Checkout } from './useCreateThenPay'

declare module '@/host/pages' {
  interface Queries {
    /** `pageType` "reward": a tip for a coach. */
    'subPackages/pay/pay': Checkout & {
      payInfo: PayInfo
      orderNumber?: string
      pageType?: 'reward'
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
