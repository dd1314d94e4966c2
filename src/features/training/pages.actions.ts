import type { ActionCard } from '@/api/action'
import type { CourseGroup } from '@/api/trainingCourse'

/** An action's video, and what explains it: addresses joined by ",". */
interface ActionVideoQuery {
  src: string
  name?: string
  explainAudio?: string
}

declare module '@/host/pages' {
  interface Queries {
    'subPackages/action/detail': { id: string }
    'subPackages/action/videoPlay': ActionVideoQuery
    'subPackages/action/video': ActionVideoQuery
    /** The group of the editor below that gets the actions, and the one of its actions to replace. */
    'subPackages/train/action': { index: number; actIndex?: number }
  }
  interface Published {
    'subPackages/action/detail': {
      readonly isCollection: boolean
      readonly toggleCollection: () => Promise<boolean>
    }
    'subPackages/train/action': {
      /** Chooses an action of the library, or takes it out of the choice again. */
      readonly selectAct: (action: ActionCard) => void
      /** Asks for the library's list, unless it stands. */
      readonly getList: () => void
    }
    /** The picker writes into the items of a group. */
    'subPackages/train/add': { readonly form: { group: CourseGroup[] } }
  }
}
