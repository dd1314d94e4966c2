declare module '@/host/storage' {
  interface Stored {
    /** The microphone may record lessons at home. */
    isVideo: boolean
  }
}

export {}
