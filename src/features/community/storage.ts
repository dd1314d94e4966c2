declare module '@/host/storage' {
  interface Stored {
    /** The feed that a notification wants the community tab to show. */
    linkcommunity: string
    /** Something was published: the community tab shows the square anew. */
    addList: 1 | ''
  }
}

export {}
