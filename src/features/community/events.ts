declare module '@/common/events' {
  interface AppEvents {
    /** The user follows somebody now, or no longer. */
    'follow:changed': [personId: string, follows: boolean]
    /** The user deleted a post: lists that hold it drop it. */
    'post:removed': [postId: string]
  }
}

export {}
