export {}

declare module '@/host/pages' {
  interface Queries {
    /** A workout's summary. `type`: its sport, from 1. `fromType` 1: it was opened from a post. */
    'subPackages/sport/endInfo': { id: string; type: number; fromType?: 1 }
  }
}
