import type { MoveType } from '@/api/sport'
import type { MusicChoice } from './musicChoice'

/** The music of each sport, {} for none. */
type StoredMusic = Record<`SportsMusic${MoveType | 0}`, MusicChoice | Record<never, never>>

declare module '@/host/storage' {
  interface Stored extends StoredMusic {
    /** The figure of today that a notification wants the home tab to show. */
    linkmenu: string
  }
}
