import type { Verdict } from './swipe'

declare module '@/host/storage' {
  interface Stored {
    /** What the user chose on a candidate's profile: the deck throws its top card that way. */
    matchType: Verdict | ''
  }
}
