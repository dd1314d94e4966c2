declare module '@/common/events' {
  interface AppEvents {
    /** The user has confirmed that the parcel of a store order arrived. */
    'parcel:received': [orderNo: string]
  }
}

export {}
