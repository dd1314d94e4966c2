declare module '@/common/events' {
  interface AppEvents {
    /** The chats are connected, for the first time or again after a loss. */
    'chats:connected': []
  }
}

export {}
