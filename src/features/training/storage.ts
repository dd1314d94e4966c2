import type { MusicChoice } from '@/features/sport/musicChoice'

declare module '@/host/storage' {
  interface Stored {
    /** The music last chosen for a course. */
    SportsMusic: MusicChoice
  }
}
