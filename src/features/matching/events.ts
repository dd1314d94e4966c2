declare module '@/common/events' {
  interface AppEvents {
    /** The user has decided on somebody outside the deck, which may still hold their card. */
    'partner:decided': [userId: string]
  }
}

export {}
