import type { MoveType, ProjectTypeParent } from '@/api/sport'

declare module '@/host/pages' {
  interface Queries {
    /**
     * The goal of the next workout; with `type`, a distance for the list of targets below; with
     * `projectTypeParent` (1 run, 2 hike, 3 ride), that sport's daily distance, saved at once.
     */
    'subPackages/sport/targetTab': { type?: 1; projectTypeParent?: number }
    /** The workouts of a family: with `day` those of the date `data`, else of all time. */
    'subPackages/sport/sportData': { type?: ProjectTypeParent; day?: 'now'; data?: string }
    /** `type`: the tab; 0 all sports, 1 to 3 the outdoor sports, 4 steps. */
    'subPackages/sport/ranking': { type: 0 | MoveType }
  }
}
