declare module '@/common/events' {
  interface AppEvents {
    /** The user follows somebody's drift-note home now, or no longer. */
    'home:followed': [uid: string, follows: boolean]
  }
}

export {}
