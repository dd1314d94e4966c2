export {}

declare module '@/host/storage' {
  interface Stored {
    /** What the goods detail hands to the settlement: a `ChosenGoods` as JSON text. */
    orderGoodsList: string
    /** The exchange whose payment has no known end. `wish`: what, how many and where to. */
    exchangeToPay: { orderNo: string; wish: string }
  }
}
