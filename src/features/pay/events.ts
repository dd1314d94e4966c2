declare module '@/common/events' {
  interface AppEvents {
    /** The checkout has seen that this was paid. */
    'order:paid': [orderNumber: string]
  }
}

export {}
