import type { LiveCourseItem } from '@/api/live'
import type { ReportTargetType } from '@/api/community'

declare module '@/host/pages' {
  interface Queries {
    /** The stream's address is handed over in `globalData.liveUrl`. */
    'subPackages/live/living/living': LiveCourseItem
    'subPackages/live/make/make': LiveCourseItem
    'subPackages/live/playback/playback': LiveCourseItem
    /** `orderNumber`: the order or the class that is reported. */
    'subPackages/live/report/report': { type: ReportTargetType; orderNumber: string }
  }
}
