declare module '@/host/storage' {
  interface Stored {
    /** "1": the card shop was last opened from an order. */
    isbuy: string
  }
}

export {}
