/** A course in the list of the planning page. */
export interface PlanningEntry {
  datasetId: string
  name: string
  /** "HH:MM", once it is chosen. */
  time?: string
}

declare module '@/host/pages' {
  interface Queries {
    /** `linked`: the schedule entry that it was opened from. `type`: that entry is still to be trained. */
    'subPackages/train/courseDetail': { id: string; linked?: string; type?: 1 }
    'subPackages/train/courseVideo': { id: string; linked?: string }
    /** `timeAll`: the seconds trained. `count`, `groups`: the actions of all loops, and the whole groups. */
    'subPackages/train/courseEnd': {
      id: string
      timeAll: number
      count: number
      groups: number
      linked?: string
    }
    'subPackages/train/follow': { id: string }
    'subPackages/train/joinSchedule': { id: string }
    /** `actIndex`: the entry of the planning page below that is to be replaced. */
    'subPackages/train/addCourse': { type: 'plan'; actIndex?: number }
    /** Without an id: a new course. */
    'subPackages/train/add': { type?: 'edit'; id?: string }
  }
  interface Published {
    'subPackages/train/planCourse': { readonly list: PlanningEntry[] }
  }
}
