export {}

declare module '@/host/storage' {
  interface Stored {
    /** What was ordered last, until the user has heard that it is paid. `wish`: whose and what. */
    orderToPay: { wish: string; orderNumber: string; at: number }
  }
}
