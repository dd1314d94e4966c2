export {}

declare module '@/host/storage' {
  interface Stored {
    /**
     * What was ordered last, until the user has heard that it is paid. `thing`: whose and what, `wish`:
     * also when, with which coupon, and all else that was chosen.
     */
    orderToPay: { thing: string; wish: string; orderNumber: string; at: number }
  }
}
