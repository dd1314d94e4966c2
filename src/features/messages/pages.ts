import type { CourseInfo } from '@/api/booking'
import type { ConversationType } from '@/host/im/message'

declare module '@/host/pages' {
  interface Queries {
    'subPackages/im/imContent': {
      userId: string
      name?: string
      avatar?: string
      /** "10" another user, "20" a group, none a coach. */
      type?: string | number
      phone?: string
      conversationType?: ConversationType
      memberCount?: string | number
      /** Where the chat was begun. */
      source?: string | number
    }
    /** `type`: as the chat has it; 100 for a drift note's, which names the other side. */
    'subPackages/im/getSet': {
      conversationType: ConversationType
      targetId: string
      type?: string | number
      partnerId?: string
    }
  }

  interface Published {
    /** The course for the order page above. */
    'subPackages/im/imContent': { readonly info: Partial<CourseInfo> }
  }
}
