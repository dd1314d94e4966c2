import type { MoveType } from '@/api/sport'

declare module '@/host/pages' {
  interface Queries {
    /** A workout's summary. `type`: its sport, from 1. `fromType` 1: it can't be shared. */
    'subPackages/sport/endInfo': { id: string; type: number; fromType?: 1 }
    /** The replay of a record. */
    'subPackages/sport/animation': { id: string }
    /** Posts the workout that is stored under `shareAdd`. */
    'subPackages/sport/Dynamic': { type: MoveType }
    /** The shared page; it shows the sample record, whichever is named. */
    'subPackages/sport/shareVue': { recordId?: string }
  }
  interface Published {
    'subPackages/sport/endInfo': { shareShow: boolean }
  }
}
