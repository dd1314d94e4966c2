import type { MoveType } from '@/api/sport'

declare module '@/host/pages' {
  interface Queries {
    /** `type` 1: before a workout; 2: during one, which is then told of the choice. */
    'subPackages/sport/setMusic': { type?: 1 | 2; moveType?: MoveType }
    /** `type`: the outdoor sport. */
    'subPackages/sport/sportsHomepage': { type?: 1 | 2 | 3 }
  }
  interface Published {
    /** Tracking on the test track, which none of the page's controls starts. */
    'subPackages/sport/sportsHomepage': {
      readonly onStart: () => Promise<void>
      readonly onStop: () => void
    }
  }
}
