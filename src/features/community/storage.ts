declare module '@/host/storage' {
  interface Stored {
    /** The feed that a notification wants the community tab to show. */
    linkcommunity: string
    /** An editor has published: the tab loads its feed again. */
    addList: 1 | ''
  }
}

export {}
