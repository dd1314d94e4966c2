declare module '@/common/events' {
  interface AppEvents {
    /** The user follows somebody now, or no longer. */
    'follow:changed': [personId: string, follows: boolean]
  }
}

export {}
