import type { PlaysMusic } from './musicChoice'

declare module '@/host/pages' {
  interface Queries {
    /** The countdown. `type` 4 leads to the treadmill, anything else outdoors. */
    'subPackages/sport/backwards': { type?: number }
    /** With `run` they go on with the open workout, else they start one. */
    'subPackages/sport/RealTime': { run?: 'Resume' }
    'subPackages/sport/RealTreadmill': { run?: 'Resume' }
  }
  interface Published {
    'subPackages/sport/RealTime': PlaysMusic
    'subPackages/sport/RealTreadmill': PlaysMusic
  }
}
