declare module '@/host/storage' {
  interface Stored {
    /** The two base addresses of static pictures. */
    imgUrl: string
    imgUrlAPP: string
    /** The update that was put off. */
    versionName: string
    /** A notification was tapped just now: the launch leaves its page in sight. */
    pushClick: 1
    /** A link is being followed. */
    schemeOpenApp: boolean
    /** The new user's guidance is over. */
    hiddenNewGuidance: boolean
    /** The user was led to the settings to turn locating on. */
    capsOffGps: boolean
    /** What a web page may fill, as a CSS length. */
    windowHeight: string
  }
}

export {}
