declare module '@/host/storage' {
  interface Stored {
    /** The feed that a notification wants the community tab to show. */
    linkcommunity: string
  }
}

export {}
