import type { VoucherState } from './voucher/voucherState'

declare module '@/host/pages' {
  interface Queries {
    /** The state and the colour of the code are those that the order's page showed. */
    'subPackages/order/vouchers': { orderNumber: string; codeTxt?: VoucherState; codebacg?: string }
    /** A lesson package as its list showed it. `rema`: lessons left, `num`: lessons bought. */
    'subPackages/Private/Records': {
      id: string
      name: string
      rema: number
      num: number
      status: number
      sourceType: number
    }
  }
}
