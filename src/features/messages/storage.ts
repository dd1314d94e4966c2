declare module '@/host/storage' {
  interface Stored {
    /** What the chat engine connects with. */
    rongCloudToken: string
    /** What the chats of live rooms sign in with. */
    userSig: string
  }
}

export {}
