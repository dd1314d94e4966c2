export {}

declare module '@/host/storage' {
  interface Stored {
    /** What the goods detail hands to the settlement: a `ChosenGoods` as JSON text. */
    orderGoodsList: string
    /**
     * The exchange whose payment has no known end, and whose it is. `wish`: what, how many and where
     * to; empty after a sign-out.
     */
    exchangeToPay: { userId: string; orderNo: string; wish: string }
  }
}
