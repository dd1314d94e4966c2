import type { Verdict } from './swipe'

declare module '@/host/storage' {
  interface Stored {
    /** What the user chose on the profile of the deck's top card, which is thrown that way. */
    matchType: Verdict | 'blocked' | ''
  }
}
