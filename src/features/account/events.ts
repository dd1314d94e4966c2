declare module '@/common/events' {
  interface AppEvents {
    /** The address list closed: what is shown of an address may have changed. */
    'address:refresh': []
  }
}

export {}
