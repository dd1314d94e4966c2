declare module '@/host/storage' {
  interface Stored {
    /** The figure of today that a notification wants the home tab to show. */
    linkmenu: string
  }
}

export {}
