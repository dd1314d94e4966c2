export {}

declare module '@/host/storage' {
  interface Stored {
    /**
     * What was ordered, the latest first, until the user has read that it is paid. `thing`: whose and
     * what, `wish`: also when, with which coupon, and all else that was chosen.
     */
    ordersToPay: { thing: string; wish: string; orderNumber: string; at: number }[]
  }
}
