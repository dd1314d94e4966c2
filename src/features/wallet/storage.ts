import type { MinorRefundForm } from '@/api/wallet'

export type Guardian = Pick<
  MinorRefundForm,
  'guardianName' | 'guardianId' | 'guardianPhone' | 'explains'
>

declare module '@/host/storage' {
  interface Stored {
    /** "1": the card shop was last opened from an order. */
    isbuy: string
    /** What a guardian has typed into a minors' refund. The pages that lead to it empty it. */
    refundFormUserInfor: Partial<Guardian>
  }
}
