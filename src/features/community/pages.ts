import type { ReportTargetType } from '@/api/community'

declare module '@/host/pages' {
  interface Queries {
    /** `searchType` 1 looks for coaches. */
    'subPackages/community/search': { searchType?: number }
    /** A post. `msgId`: the notice that led here, which is read by that. */
    'subPackages/community/trends_img': { id: string; msgId?: string }
    /** Reports what has this id. */
    'subPackages/community/reportSq': { id: string; type: ReportTargetType }
  }

  interface Published {
    'pages/community/index': {
      /** Asks for what the minors prompt held back. */
      permissionMethods: () => unknown
      /** Turns to the feed that `linkcommunity` names. */
      followLink: () => void
    }
  }
}
