import type { ShownCircle } from './circles/circle'

/** A circle, and its group in the chat. */
interface CircleQuery {
  id: string
  groupChat?: string
}

declare module '@/host/pages' {
  interface Queries {
    'subPackages/community/partnerMes': { id: string; cityCode?: string }
    /** `type`: edits the circle of the page below. `img`: a stored picture as a new one's cover. */
    'subPackages/community/release_img_p': { type?: 1; img?: string }
    'subPackages/community/partnerMement': CircleQuery
    /** `type` 1 removes members, 2 hands the circle over. */
    'subPackages/community/groupMembers': CircleQuery & { type: 1 | 2 }
    /** A new activity of the circle `daziId`, or the activity `id` with its `content`. */
    'subPackages/community/addActivity': { daziId?: string; id?: string; content?: string }
  }

  interface Published {
    'subPackages/community/partnerMes': {
      form: ShownCircle | undefined
      /** Shows an activity's new text. */
      changeActivity: (id: string, content: string) => void
    }
  }
}
