export {}

declare module '@/host/storage' {
  interface Stored {
    /** What the goods detail hands to the settlement: a `ChosenGoods` as JSON text. */
    orderGoodsList: string
  }
}
